import type { RateLimitOptions } from '@fastify/rate-limit';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { MINUTE_MS } from '@/base/dates';
import { HttpError } from './errors';
import type { Context } from './subject';

/** Beyond this many, the count of the caller heard of longest ago is forgotten. */
const CALLERS_REMEMBERED = 100_000;

type Rule = {
  max: number;
  minutes: number;
  /** Whose requests count together: an account, an e-mail address. By default the caller's IP. */
  per?: (request: FastifyRequest) => string | number;
};

/**
 * A hook that refuses with 429 once a caller has used up the rule's requests. Routes that are given
 * the same hook share its count. Use it as `preHandler` if `per` reads the body.
 */
export function requestLimit(api: FastifyInstance, { settings }: Context, rule: Rule) {
  const options: RateLimitOptions = {
    cache: CALLERS_REMEMBERED,
    max: rule.max * settings.rateLimitFactor,
    timeWindow: rule.minutes * MINUTE_MS,
    ...(rule.per && { keyGenerator: rule.per }),
  };
  const count = api.createRateLimit(options);

  return async (request: FastifyRequest) => {
    const usage = await count(request);
    if (usage.isAllowed || !usage.isExceeded) return;
    const retryAfterSeconds = Math.max(1, usage.ttlInSeconds);
    const minutes = Math.ceil(retryAfterSeconds / 60);
    const wait = minutes === 1 ? 'a minute' : `${minutes} minutes`;
    throw new HttpError(429, `Too many requests. Please try again in ${wait}.`, {
      retryAfterSeconds,
    });
  };
}
