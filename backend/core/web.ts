import { existsSync } from 'node:fs';
import path from 'node:path';
import { constants } from 'node:zlib';
import compress from '@fastify/compress';
import cors from '@fastify/cors';
import helmet from '@fastify/helmet';
import staticFiles from '@fastify/static';
import type { FastifyInstance } from 'fastify';
import { HttpError } from './errors';
import { notFound } from './replies';
import type { Settings } from './settings';

const LOCAL_ORIGIN = /^http:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

/** The bundler puts a hash of the content into the name, so such a file never changes. */
const HASHED_NAME = /[.-][0-9a-f]{32}[.@]/;

/** Tells browsers what our pages may load, and which other pages may call us. */
export async function setBrowserRules(app: FastifyInstance, { mode }: Settings) {
  const isProduction = mode === 'production';
  const localServers = isProduction ? [] : ['http://localhost:*', 'http://127.0.0.1:*'];

  await app.register(helmet, {
    strictTransportSecurity: isProduction,
    contentSecurityPolicy: {
      useDefaults: false,
      directives: {
        defaultSrc: ["'self'"],
        // react-native-web writes its style rules into the page while it runs.
        styleSrc: ["'self'", "'unsafe-inline'"],
        imgSrc: ["'self'", 'data:', 'blob:', 'https:'],
        fontSrc: ["'self'", 'data:'],
        connectSrc: ["'self'", 'data:', 'blob:', 'https:', ...localServers],
        frameSrc: ["'self'", 'blob:'],
        objectSrc: ["'none'"],
        baseUri: ["'self'"],
        formAction: ["'self'"],
        frameAncestors: ["'self'"],
      },
    },
  });

  if (isProduction) return;
  // With live reload the app is served from another port.
  await app.register(cors, {
    origin: LOCAL_ORIGIN,
    methods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
    exposedHeaders: ['Retry-After'],
    maxAge: 600,
  });
}

/** Serves the browser build. A path that names no file, such as a referral link, opens the app. */
export async function serveWebBuild(app: FastifyInstance, { webDir }: Settings) {
  await app.register(compress, {
    encodings: ['br', 'gzip'],
    globalDecompression: false,
    brotliOptions: { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } },
  });
  await app.register(staticFiles, {
    root: webDir,
    cacheControl: false,
    preCompressed: true,
    setHeaders(response, file) {
      const isHashed = HASHED_NAME.test(path.basename(file));
      response.setHeader('Cache-Control', isHashed ? 'public, max-age=31536000, immutable' : 'no-cache');
    },
  });

  app.setNotFoundHandler((request, reply) => {
    const wantsPage = request.method === 'GET' && request.headers.accept?.includes('text/html');
    if (!wantsPage) notFound();
    if (!existsSync(path.join(webDir, 'index.html'))) {
      throw new HttpError(404, 'The browser version is not built yet. "npm start" builds it.');
    }
    return reply.sendFile('index.html');
  });
}
