import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { rmSync } from 'node:fs';
import { get } from 'node:http';
import path from 'node:path';
import { text } from 'node:stream/consumers';
import { lastCodeIn } from '../backend/mail/lastCode';
import { copyEmptyDatabase } from './emptyDatabase';

const PROJECT = path.resolve(__dirname, '..');

export type LiveServerOptions = {
  /** Without a folder the database is one that goes with the server, and a restart empties it. */
  dataDir?: string;
  webDir?: string;
  /** Further settings of the server. */
  env?: Record<string, string>;
};

export type LiveServer = Awaited<ReturnType<typeof startLiveServer>>;

/** Resolves once the server listens; if it ends instead, rejects with what it printed. */
function launch({ dataDir, webDir, env }: LiveServerOptions, port: number) {
  const ownDataDir = dataDir ?? copyEmptyDatabase();
  // The embedded database would be optimised for a life longer than a test's.
  const child = spawn(process.execPath, ['--liftoff-only', '--require', 'tsx/cjs', 'backend/main.ts'], {
    cwd: PROJECT,
    // The server stops when this channel closes, so a killed test leaves none behind.
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
    env: {
      ...process.env,
      NODE_ENV: 'test',
      HOST: '127.0.0.1',
      PORT: String(port),
      DATABASE_URL: '',
      SMTP_URL: '',
      DATA_DIR: ownDataDir,
      WEB_DIR: webDir,
      RATE_LIMIT_FACTOR: '1000',
      ...env,
    },
  });

  if (!dataDir) child.on('close', () => rmSync(ownDataDir, { recursive: true, force: true }));

  return new Promise<{ child: ChildProcess; port: number }>((resolve, reject) => {
    let output = '';
    const read = (chunk: Buffer) => {
      output += chunk;
      const listening = output.match(/http:\/\/localhost:(\d+)\n/);
      if (listening) resolve({ child, port: Number(listening[1]) });
    };
    child.stdout?.on('data', read);
    child.stderr?.on('data', read);
    child.on('error', reject).on('close', () => reject(new Error(output.trim())));
  });
}

/** Not through `fetch`, which a test may have replaced. */
function getText(url: string): Promise<string> {
  return new Promise((resolve, reject) => {
    get(url, { agent: false }, (reply) => resolve(text(reply))).on('error', reject);
  });
}

/** The real server in a process of its own, on a free port. It takes a few seconds to start. */
export async function startLiveServer(options: LiveServerOptions = {}) {
  let running = await launch(options, 0);
  const url = `http://localhost:${running.port}`;
  const apiUrl = `${url}/api/v1`;

  /** "SIGKILL" stops it as a crash would, in the middle of whatever it is doing. */
  async function stop(signal: 'SIGTERM' | 'SIGKILL' = 'SIGTERM') {
    const { child } = running;
    if (child.exitCode !== null || child.signalCode !== null) return;
    child.kill(signal);
    await once(child, 'exit');
  }

  async function lettersTo(address: string): Promise<{ subject: string; body: string }[]> {
    return JSON.parse(await getText(`${apiUrl}/test/outbox?to=${encodeURIComponent(address)}`)).data;
  }

  return {
    url,
    apiUrl,
    stop,
    process: () => running.child,
    lettersTo,
    lastCode: async (address: string) => lastCodeIn(await lettersTo(address)),

    /** Starts it again at the same address, after stopping it if it still runs. */
    async restart() {
      await stop();
      running = await launch(options, running.port);
    },
  };
}
