import type { FastifyError, FastifyRequest } from 'fastify';
import { z } from 'zod';
import { signedIn } from '../accounts/signedIn';
import { HttpError } from '../core/errors';
import { parse } from '../core/input';
import { requestLimit } from '../core/limits';
import { ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { migrations } from './migrations';
import { createVaultService } from './service';

const MAX_VAULT_MB = 16;
const PUSH_ROOM = { keys: 48, values: 48 };

const shortText = z.string().max(256);

/** The phone also names itself and its version. Nothing needs that, so it isn't kept. */
const Push = z
  .object({
    encrypted_vault_blob: z.string().min(1),
    encrypted_app_lock_logs: z.string().optional(),
    encryption_algorithm: shortText.optional(),
    initialization_vector: shortText.min(1),
    key_salt: shortText.min(1),
    auth_tag: shortText.optional(),
    checksum: shortText.optional(),
  })
  .transform(({ encryption_algorithm, ...rest }) => ({ ...rest, algorithm: encryption_algorithm }));

/** HTTP wants the value in quotes; the app sends it as it got it. */
const lastSeenBy = (request: FastifyRequest) => request.headers['if-match']?.replaceAll('"', '');

function explainSizeLimit(error: FastifyError): never {
  if (error.statusCode !== 413) throw error;
  throw new HttpError(413, `Your backup is larger than the ${MAX_VAULT_MB} MB an account can hold.`);
}

export const vault: Subject = {
  name: 'vault',
  migrations,
  routes(api, context) {
    const service = createVaultService(context);
    // On request, so that a stranger is turned away before megabytes are read.
    const onRequest = requestLimit(api, context, {
      max: 60,
      minutes: 1,
      per: (request) => signedIn(request).id,
    });
    const upload = {
      onRequest,
      bodyLimit: MAX_VAULT_MB * 2 ** 20,
      config: { jsonRoom: PUSH_ROOM },
      errorHandler: explainSizeLimit,
    };

    api.post('/sync/vault/push', upload, async (request) => {
      const { id, vault_secret } = signedIn(request);
      const synced_at = await service.push(id, parse(Push, request.body), lastSeenBy(request));
      return ok({ message: 'Your backup is saved.', synced_at, vault_secret });
    });

    const download = {
      onRequest,
      config: { replyBytes: (request: FastifyRequest) => service.sizeOf(signedIn(request).id) },
    };
    api.get('/sync/vault/pull', download, async (request) => {
      const { id, vault_secret } = signedIn(request);
      return ok({ vault: await service.pull(id), vault_secret });
    });

    // The app asks for an unencrypted snapshot from before the vault, and makes its first vault
    // only once it has an answer. This server has never taken records in the clear.
    api.get('/sync/pull', { onRequest }, async () => ok({ data: null }));
  },
};
