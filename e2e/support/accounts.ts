import assert from 'node:assert/strict';
import type { LiveServer } from '@test/liveServer';
import { AUTH_TOKEN_KEY, STORAGE_KEYS } from '@/storage/keys';

export const PASSWORD = ' moon flower ';

async function callServer(server: LiveServer, path: string, body?: object, token = '') {
  const reply = await fetch(`${server.apiUrl}${path}`, {
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    ...(body && { method: 'POST', body: JSON.stringify(body) }),
  });
  assert.ok(reply.ok, `${path} answered ${reply.status}`);
  return reply.json();
}

/** An account made beside the app. */
export async function createAccount(server: LiveServer, name: string, email: string) {
  await callServer(server, '/auth/register', { name, email, password: PASSWORD, password_confirmation: PASSWORD });
  const otp = await server.lastCode(email);
  const { token, user } = await callServer(server, '/auth/verify-otp', { email, otp, password: PASSWORD });
  return {
    token,
    /** Calls the server as its owner. */
    call: async (path: string, body?: object) => (await callServer(server, path, body, token)).data,
    /** What a phone holds that is signed in to it, short of the vault's secret. */
    records: { [`protected:${AUTH_TOKEN_KEY}`]: token, [STORAGE_KEYS.CLOUD_USER]: user },
  };
}
