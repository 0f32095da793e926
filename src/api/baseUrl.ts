import { API_PATH, CONFIGURED_API_BASE_URL, PRODUCTION_API_BASE_URL } from '@/base/config';
import { getPageOrigin } from '@/platform/pageOrigin';

const pageOrigin = getPageOrigin();

/** The server that this build talks to while no override is stored. */
export const DEFAULT_BASE_URL =
  CONFIGURED_API_BASE_URL || (pageOrigin ? pageOrigin + API_PATH : PRODUCTION_API_BASE_URL);

/** The bearer token goes wherever the base URL points, so it has to travel encrypted or stay on this device. */
export function isSafeBaseUrl(url: string): boolean {
  return /^(https:\/\/[^\s/]|http:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?(\/|$))/i.test(url);
}
