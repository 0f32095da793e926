import type { FastifyInstance, FastifyRequest } from 'fastify';
import { sum } from '@/base/numbers';
import { serverBusy } from './errors';
import { callerOf } from './limits';

declare module 'fastify' {
  interface FastifyContextConfig {
    /** For a reply that may be large: its size, so that it needn't be read from the database to be refused. */
    replyBytes?: (request: FastifyRequest) => Promise<number>;
  }
}

/** Parsed, checked and handed to the database, a body takes several times its length. */
const ROOM_BYTES = 96 * 2 ** 20;
/** For one account: the largest backup, and one more that broke off without our noticing. */
const SHARE_BYTES = 32 * 2 ** 20;
/** Smaller ones aren't counted, so that she can sign in and log her day however many backups are under way. */
const SMALL_BYTES = 16 * 2 ** 10;

type Body = { request: FastifyRequest; network: string; sender: number | string; bytes: number; isAnswer: boolean };

const bytesOf = (bodies: Body[]) => sum(bodies.map(({ bytes }) => bytes));

/** The bodies of whoever has the most; among equals, of whoever comes first. */
function largestShare(bodies: Body[], by: 'network' | 'sender'): Body[] {
  const shares = new Map<Body['sender'], number>();
  for (const { [by]: owner, bytes } of bodies) shares.set(owner, (shares.get(owner) ?? 0) + bytes);
  const [largest] = [...shares].sort(([, one], [, other]) => other - one);
  return bodies.filter(({ [by]: owner }) => owner === largest?.[0]);
}

/**
 * Bounds what lies in memory while it comes in or goes out. When there is no room left, the network that takes most of it
 * gives way, and there the account that does. So held-back bodies and unread replies shut nobody out, not even their
 * neighbours behind one address, and a slow line costs nobody her backup.
 */
export function boundBodies(api: FastifyInstance) {
  const held = new Map<FastifyRequest, Body>();

  function makeRoomFor(newcomer: Body): boolean {
    // The newcomer stands first, so that among equals whatever is under way goes on.
    const all = [newcomer, ...held.values()];
    if (bytesOf(all.filter(({ sender }) => sender === newcomer.sender)) > SHARE_BYTES) return false;
    if (bytesOf(all) <= ROOM_BYTES) return true;
    const [loser] = largestShare(largestShare(all, 'network'), 'sender');
    if (!loser || loser === newcomer) return false;
    held.delete(loser.request);
    // This ends only what still comes in or goes out: a backup that is being stored is confirmed all the same.
    (loser.isAnswer ? loser.request.socket : loser.request.raw).destroy();
    return makeRoomFor(newcomer);
  }

  function hold(request: FastifyRequest, bytes: number, isAnswer: boolean) {
    if (bytes < SMALL_BYTES) return;
    // After its line has closed, no body comes to an end, and no answer goes out.
    if (request.socket.destroyed) throw serverBusy();
    const network = callerOf(request);
    const newcomer = { request, network, sender: request.account?.id ?? network, bytes, isAnswer };
    if (!makeRoomFor(newcomer)) {
      // What a request has changed can't be refused any more: she only doesn't hear of it.
      if (isAnswer && request.method !== 'GET') request.socket.destroy();
      throw serverBusy();
    }
    held.set(request, newcomer);
  }

  api.addHook('preParsing', async (request) => {
    const { 'content-length': length = 0, 'transfer-encoding': isOfUnknownLength } = request.headers;
    const { bodyLimit, config } = request.routeOptions;
    // Whatever is longer will be refused for that.
    const bodyBytes = isOfUnknownLength ? bodyLimit : Math.min(Number(length), bodyLimit);
    hold(request, Math.max(bodyBytes, (await config.replyBytes?.(request)) ?? 0), false);
  });

  // Only now is the work done, also for whoever has long hung up.
  api.addHook('onSend', async (request, reply, payload) => {
    held.delete(request);
    if (typeof payload !== 'string') return;
    hold(request, payload.length, true);
    if (!held.has(request)) return;
    const { socket } = request;
    const letGo = () => {
      held.delete(request);
      socket.off('close', letGo);
    };
    reply.raw.once('close', letGo);
    // An answer that still waits for an earlier one on its line isn't told when that line closes.
    socket.once('close', letGo);
  });
}
