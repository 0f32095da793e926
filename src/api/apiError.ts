import { isRecord } from '@/base/guards';
import { inAppLanguage } from '@/i18n/inAppLanguage';

type ApiErrorDetails = Pick<ApiError, 'status' | 'isRateLimited' | 'isNetworkError' | 'originalMessage'>;

/** The failure of a request. Its message is meant to be shown as it is. */
export class ApiError extends Error {
  override name = 'ApiError';
  /** The HTTP status; absent when the server was not reached. */
  status?: number;
  isRateLimited?: boolean;
  isNetworkError?: boolean;
  /** What the transport said about a lost connection. */
  originalMessage?: string;

  constructor(message: string, details: ApiErrorDetails = {}) {
    super(message);
    Object.assign(this, details);
  }
}

const CONNECTION_SIGNS = [
  'unknownhost',
  'no address associated with hostname',
  'network request failed',
  'network error',
  'failed to fetch',
  'fetch failed',
  'enotfound',
  'econnrefused',
  'ehostunreach',
  'timed out',
  'timeout',
];
const GATEWAY_STATUSES = [502, 503, 504];

export function statusOf(failure: unknown): number | undefined {
  return isRecord(failure) && typeof failure.status === 'number' ? failure.status : undefined;
}

/** The failure's own message; empty when it has none. */
export function messageOf(failure: unknown): string {
  return isRecord(failure) && typeof failure.message === 'string' ? failure.message : '';
}

export function isNetworkError(failure: unknown): boolean {
  return isRecord(failure) && failure.isNetworkError === true;
}

export function isSessionRejected(failure: unknown): boolean {
  const status = statusOf(failure);
  return status === 401 || status === 403;
}

export function rateLimitError(message: string): ApiError {
  return new ApiError(message, { status: 429, isRateLimited: true });
}

export function httpError(status: number, body: Record<string, unknown>): ApiError {
  const { errors } = body;
  const fieldErrors = errors && typeof errors === 'object' ? Object.values(errors).flat().join(', ') : '';
  return new ApiError(messageOf(body) || fieldErrors || `HTTP Error ${status}`, { status });
}

export function connectionError(failure: unknown): ApiError {
  const message = inAppLanguage({
    en: 'Unable to connect to ZididevOved server. Please check your internet connection or try again.',
    hi: 'सर्वर से संपर्क नहीं हो सका। अपना इंटरनेट कनेक्शन जाँचें या फिर से कोशिश करें।',
  });
  return new ApiError(message, { isNetworkError: true, originalMessage: messageOf(failure) || String(failure) });
}

/** Transports tell of a lost connection only in words, and each in its own. */
export function readsAsLostConnection(failure: unknown): boolean {
  const status = statusOf(failure);
  // Any other status is our server's own answer, whatever words it uses.
  if (status !== undefined && !GATEWAY_STATUSES.includes(status)) return false;
  const cause = isRecord(failure) ? failure.cause : undefined;
  const words = `${messageOf(failure)} ${messageOf(cause)} ${String(failure)}`.toLowerCase();
  return CONNECTION_SIGNS.some((sign) => words.includes(sign));
}
