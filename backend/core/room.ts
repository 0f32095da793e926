import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { sum } from '@/base/numbers';
import { serverBusy } from './errors';
import { callerOf } from './limits';
import type { Context } from './subject';

declare module 'fastify' {
  interface FastifyContextConfig {
    /** For a reply that may be large: its size, so that it needn't be read from the database to be refused. */
    replyBytes?: (request: FastifyRequest) => Promise<number>;
  }
}

/** Parsed, checked and handed to the database, a body takes several times its length. */
const ROOM_BYTES = 96 * 2 ** 20;
/** For one sender: the largest backup, and one more that broke off without our noticing. */
const SHARE_BYTES = 32 * 2 ** 20;
/** Smaller ones aren't counted, so that she can sign in and log her day however many backups are under way. */
const SMALL_BYTES = 16 * 2 ** 10;
const PATIENCE_MS = 10_000;

/**
 * Bounds what lies in memory while it comes in or goes out. When there is no room left, whoever has kept us waiting
 * longest loses the line, or else the newcomer is told to come back: held-back bodies and unread replies shut nobody out.
 */
export function boundBodies(api: FastifyInstance, { now }: Context) {
  const held = new Map<FastifyRequest, { sender: number | string; network: string; bytes: number; since: Date }>();
  const bytesOf = (sender?: number | string) =>
    sum([...held.values()].map((one) => (sender === undefined || one.sender === sender ? one.bytes : 0)));

  const bytesFrom = (network: string) =>
    sum([...held.values()].map((one) => (one.network === network ? one.bytes : 0)));

  function hasRoomFor(bytes: number, sender: number | string, caller: string): boolean {
    if (bytesOf(sender) + bytes > SHARE_BYTES) return false;
    for (const [request, { since, network }] of held) {
      if (bytesOf() + bytes <= ROOM_BYTES) break;
      if (now().getTime() - since.getTime() < PATIENCE_MS && bytesFrom(network) <= bytesFrom(caller) + bytes) continue;
      held.delete(request);
      request.raw.destroy();
    }
    return bytesOf() + bytes <= ROOM_BYTES;
  }

  function hold(request: FastifyRequest, reply: FastifyReply, bytes: number, isRefusable: boolean) {
    held.delete(request);
    if (bytes < SMALL_BYTES) return;
    const sender = request.account?.id ?? callerOf(request);
    if (!hasRoomFor(bytes, sender, callerOf(request)) && isRefusable) throw serverBusy();
    held.set(request, { sender, network: callerOf(request), bytes, since: now() });
    reply.raw.once('close', () => held.delete(request));
  }

  api.addHook('preParsing', async (request, reply) => {
    const { 'content-length': length = 0, 'transfer-encoding': isOfUnknownLength } = request.headers;
    const { bodyLimit, config } = request.routeOptions;
    // Whatever is longer will be refused for that.
    const bodyBytes = isOfUnknownLength ? bodyLimit : Math.min(Number(length), bodyLimit);
    hold(request, reply, Math.max(bodyBytes, (await config.replyBytes?.(request)) ?? 0), true);
  });

  // What a request has changed is done, and can't be refused any more.
  api.addHook('onSend', async (request, reply, payload) => {
    if (typeof payload === 'string') hold(request, reply, payload.length, request.method === 'GET');
  });
}
