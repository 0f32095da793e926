import { createTaskQueue } from '@/base/taskQueue';
import { inAppLanguage } from '@/i18n/inAppLanguage';
import { fetchInTime } from '@/platform/fetchInTime';
import { otherTabs } from '@/platform/otherTabs';
import { toRequestBody } from '@/platform/requestBody';
import { StorageService } from '@/storage/storageService';
import { isHindiTypographyActive } from '@/theme/typography';
import { connectionError, httpError, messageOf, rateLimitError, readsAsLostConnection, statusOf } from './apiError';
import { DEFAULT_BASE_URL, isSafeBaseUrl } from './baseUrl';
import { readBody, secondsToBlock, withSuccessFlag } from './reply';
import type { ApiRequestOptions, ApiResponse, RateLimitBucket } from './types';
import { untilServed } from './untilServed';

type Reply = ApiResponse<object>;

type Exchange = {
  url: string;
  init: RequestInit;
  bucket: RateLimitBucket;
  key: string;
  cacheTtlMs: number;
  silent: boolean;
  needsJson: boolean;
  isTransfer: boolean;
};

const BUCKETS: [pathStart: string, bucket: RateLimitBucket][] = [
  ['/partner-sharing', 'partner-sharing'],
  ['/auth', 'auth'],
  ['/sync', 'sync'],
  ['/notifications', 'notifications'],
  ['/broadcasts', 'notifications'],
];

const NO_CONTENT = 204;

const withLeadingSlash = (path: string) => (path.startsWith('/') ? path : `/${path}`);

/** The road of every request: base URL, bearer token, rate-limit blocks, cache and shared GETs. */
export class RequestPipeline {
  private cachedToken: string | null = null;
  private sessionNumber = 0;
  /** A read must not overtake a removal, or it would bring the old token back. */
  private readonly inTokenOrder = createTaskQueue();
  private readonly inFlightGets = new Map<string, Promise<Reply>>();
  private readonly getCache = new Map<string, { expiresAt: number; data: Reply }>();
  private readonly rateLimitedUntil = new Map<RateLimitBucket, number>();

  constructor() {
    otherTabs.listen('token', () => {
      this.cachedToken = null;
      this.leaveSession();
    });
  }

  async getBaseUrl(): Promise<string> {
    const override = (await StorageService.getApiBaseUrl().catch(() => null))?.trim();
    return override && isSafeBaseUrl(override) ? override : DEFAULT_BASE_URL;
  }

  /** Gives false, and changes nothing, for a blank URL or one without https (http serves for localhost). */
  async setBaseUrl(url: string): Promise<boolean> {
    const override = url.trim();
    if (!isSafeBaseUrl(override)) return false;
    await StorageService.saveApiBaseUrl(override);
    return true;
  }

  /** Null when nobody is signed in. */
  async getToken(): Promise<string | null> {
    if (this.cachedToken) return this.cachedToken;
    const isSameSession = this.rememberSession();
    const stored = await this.inTokenOrder(() => StorageService.getAuthToken());
    if (isSameSession()) this.cachedToken = stored || null;
    return this.cachedToken;
  }

  async setToken(token: string | null): Promise<void> {
    this.cachedToken = token || null;
    this.leaveSession();
    await this.inTokenOrder(() => StorageService.saveAuthToken(token)).finally(() => otherTabs.tell('token'));
  }

  /**
   * Call this before a request. The function it gives turns false with the next sign-in, sign-out or change
   * of account: an answer that arrives then belongs to somebody else and must not be stored.
   */
  rememberSession(): () => boolean {
    const remembered = this.sessionNumber;
    return () => this.sessionNumber === remembered;
  }

  async request<Fields extends object = { data?: unknown }>(
    path: string,
    options: ApiRequestOptions = {},
  ): Promise<ApiResponse<Fields>> {
    const baseUrl = await this.getBaseUrl();
    const token = await this.getToken();
    const method = (options.method || 'GET').toUpperCase();
    const { silent = false, cacheTtlMs = 0, bypassCache = false, needsJson = method !== 'GET', ...rest } = options;
    const { isTransfer = false, ...transport } = rest;
    const headers = {
      Accept: 'application/json',
      'Content-Type': 'application/json',
      'Accept-Language': isHindiTypographyActive() ? 'hi' : 'en',
      ...transport.headers,
      ...(token && { Authorization: `Bearer ${token}` }),
    };
    const url = baseUrl + withLeadingSlash(path);
    const bucket = this.getRateLimitBucket(path);
    const key = `${token ?? 'anon'}:${url}`;
    const body = transport.body && toRequestBody(transport.body);
    const exchange = {
      url,
      init: { ...transport, method, headers, body },
      bucket,
      key,
      cacheTtlMs,
      silent,
      needsJson,
      isTransfer,
    };

    this.assertNotBlocked(bucket);
    const reply = await (method === 'GET' && !bypassCache ? this.sharedGet(exchange) : this.send(exchange));
    return reply as ApiResponse<Fields>;
  }

  /** For the endpoints that have no method of their own. */
  callEndpoint<Fields extends object = { data?: unknown }>(
    path: string,
    options?: ApiRequestOptions,
  ): Promise<ApiResponse<Fields>> {
    return this.request<Fields>(path, options);
  }

  getRateLimitBucket(path: string): RateLimitBucket {
    return BUCKETS.find(([start]) => withLeadingSlash(path).startsWith(start))?.[1] ?? 'public';
  }

  invalidateCacheBucket(bucket?: RateLimitBucket): void {
    for (const key of this.getCache.keys()) {
      if (!bucket || key.includes(`/${bucket}`)) this.getCache.delete(key);
    }
  }

  /** The place for a breakpoint on failed requests. It writes nothing: even a URL tells of someone's health. */
  logThrottledWarning(_bucket: RateLimitBucket, _url: string, _message: string, _silent: boolean): void {}

  protected noteRefusedSession(): void {}

  /** Forgets all that was learned in this session and disowns the requests still under way. */
  protected leaveSession(): void {
    this.sessionNumber += 1;
    this.inFlightGets.clear();
    this.getCache.clear();
    this.rateLimitedUntil.clear();
  }

  private assertNotBlocked(bucket: RateLimitBucket): void {
    const msLeft = (this.rateLimitedUntil.get(bucket) ?? 0) - Date.now();
    if (msLeft <= 0) return;
    const seconds = Math.ceil(msLeft / 1000);
    const message = inAppLanguage({
      en: `Too many requests. Please wait ${seconds}s before trying again.`,
      hi: `बहुत ज़्यादा बार कोशिश हुई। ${seconds} सेकंड बाद फिर से कोशिश करें।`,
    });
    throw rateLimitError(message);
  }

  private async sharedGet(exchange: Exchange): Promise<Reply> {
    const { key, cacheTtlMs } = exchange;
    const cached = cacheTtlMs > 0 ? this.getCache.get(key) : undefined;
    if (cached && cached.expiresAt > Date.now()) return { ...cached.data };

    const reply = this.inFlightGets.get(key) ?? this.send(exchange);
    this.inFlightGets.set(key, reply);
    return reply;
  }

  private async send(exchange: Exchange): Promise<Reply> {
    const { url, init, bucket, key, silent } = exchange;
    const isSameSession = this.rememberSession();
    try {
      const reply = await this.fetchReply(exchange, isSameSession);
      if (isSameSession()) this.updateCache(exchange, reply);
      return reply;
    } catch (failure) {
      // From a form, a 401 means a wrong password or code.
      const isForm = bucket === 'auth' && init.method === 'POST';
      if (statusOf(failure) === 401 && !isForm && isSameSession()) this.noteRefusedSession();
      if (statusOf(failure) !== 429) this.logThrottledWarning(bucket, url, messageOf(failure), silent);
      throw readsAsLostConnection(failure) ? connectionError(failure) : failure;
    } finally {
      if (init.method === 'GET' && isSameSession()) this.inFlightGets.delete(key);
    }
  }

  private async fetchReply(exchange: Exchange, isSameSession: () => boolean): Promise<Reply> {
    const { url, init, bucket, needsJson, isTransfer } = exchange;
    const read = async (response: Response) => ({ response, body: await readBody(response) });
    const { response, body } = await untilServed(() => fetchInTime(url, init, read, isTransfer), isSameSession);
    if (response.status === 429) {
      const seconds = secondsToBlock(response.headers.get('Retry-After'));
      if (isSameSession()) this.rateLimitedUntil.set(bucket, Date.now() + seconds * 1000);
      throw rateLimitError(messageOf(body) || `Too many requests. Please wait ${seconds}s before retrying.`);
    }
    if (!response.ok) throw httpError(response.status, body ?? {});
    if (needsJson && !body && response.status !== NO_CONTENT) throw connectionError('The reply is not JSON.');
    return withSuccessFlag(body ?? {});
  }

  private updateCache({ init, bucket, key, cacheTtlMs }: Exchange, reply: Reply): void {
    if (init.method !== 'GET') this.invalidateCacheBucket(bucket);
    else if (cacheTtlMs > 0) this.getCache.set(key, { expiresAt: Date.now() + cacheTtlMs, data: { ...reply } });
  }
}
