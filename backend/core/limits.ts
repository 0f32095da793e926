import { normalizeIP, type RateLimitOptions } from '@fastify/rate-limit';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { MINUTE_MS } from '@/base/dates';
import { HttpError, serverBusy } from './errors';
import type { Context } from './subject';

/** Beyond this many, the count of the caller heard of longest ago is forgotten. */
const CALLERS_REMEMBERED = 100_000;

type Key = (request: FastifyRequest) => string | number;

type Rule = {
  max: number;
  minutes: number;
  /** Whose requests count together: an account, an e-mail address. By default the caller's. */
  per?: Key;
  /** For a caller who may have asked only once. By default it tells how long to wait. */
  message?: string;
};

/** The network that a request comes from. An IPv6 home may have 256 of them, which count as one. */
export function callerOf({ ip }: FastifyRequest): string {
  // Its line has closed already, so nobody waits for an answer.
  if (!ip) throw serverBusy();
  return normalizeIP(ip, 56);
}

/** Whoever uses up the requests for her address uses up his own, and not hers. */
export const perCallerAnd =
  (key: Key): Key =>
  (request) =>
    `${callerOf(request)} ${key(request)}`;

function waitingTime(seconds: number): string {
  const minutes = Math.ceil(seconds / 60);
  if (minutes === 1) return 'a minute';
  return minutes < 120 ? `${minutes} minutes` : `${Math.ceil(minutes / 60)} hours`;
}

/**
 * A hook that refuses with 429 once a caller has used up the rule's requests. Routes that are given
 * the same hook share its count. Use it as `preHandler` if `per` reads the body.
 */
export function requestLimit(api: FastifyInstance, { settings }: Context, rule: Rule) {
  const options: RateLimitOptions = {
    cache: CALLERS_REMEMBERED,
    max: rule.max * settings.rateLimitFactor,
    timeWindow: rule.minutes * MINUTE_MS,
    keyGenerator: rule.per ?? callerOf,
  };
  const count = api.createRateLimit(options);

  return async (request: FastifyRequest) => {
    const usage = await count(request);
    if (usage.isAllowed || !usage.isExceeded) return;
    const retryAfterSeconds = Math.max(1, usage.ttlInSeconds);
    const message = rule.message ?? `Too many requests. Please try again in ${waitingTime(retryAfterSeconds)}.`;
    throw new HttpError(429, message, { retryAfterSeconds });
  };
}
