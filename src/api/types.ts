export type ApiRequestOptions = Omit<RequestInit, 'body' | 'headers'> & {
  /** Already JSON text. */
  body?: string;
  headers?: Record<string, string>;
  /** A failure of this call is expected now and then and needs no diagnostic. */
  silent?: boolean;
  /** How long the reply of a GET is served from memory. */
  cacheTtlMs?: number;
  /** Neither takes a cached reply nor joins a GET under way; the reply still refreshes the cache. */
  bypassCache?: boolean;
  /** A reply that isn't JSON, such as a hotspot's page, is a lost connection. Set by itself for all but a GET. */
  needsJson?: boolean;
  /** Megabytes, which may take as long as they move. Any other request ends after two minutes. */
  isTransfer?: boolean;
};

/** A reply's body as the server sent it; `success` and `status` are always the same boolean. */
export type ApiResponse<Fields extends object = { data?: unknown }> = Fields & {
  success: boolean;
  status: boolean;
  message?: string;
};

export type RateLimitBucket = 'partner-sharing' | 'auth' | 'sync' | 'notifications' | 'public';

/** What a file of endpoints needs of the client. */
export type Requester = {
  request<Fields extends object = { data?: unknown }>(
    path: string,
    options?: ApiRequestOptions,
  ): Promise<ApiResponse<Fields>>;
};
