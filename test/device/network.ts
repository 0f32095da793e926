import { fakeState } from './fake';

export const fakeNetwork = fakeState(() => ({
  /** Tells the latest request that bytes have moved. */
  moveBytes: () => {},
}));

/** Sends through `fetch`, for which the tests have their stand-ins. */
class FakeRequest {
  readonly upload: { onprogress?: () => void } = {};
  onload?: () => void;
  onerror?: () => void;
  onabort?: () => void;
  status = 0;
  responseText = '';
  private readonly headers: Record<string, string> = {};
  private readonly line = new AbortController();
  private replyHeaders = new Headers();
  private address: [method: string, url: string] = ['', ''];

  open(method: string, url: string) {
    this.address = [method, url];
  }

  setRequestHeader(name: string, value: string) {
    this.headers[name] = value;
  }

  /**
   * One "name: value" line for each header, ended by a carriage return and a line feed, as the
   * browser's method gives them.
   */
  getAllResponseHeaders = () => [...this.replyHeaders].map(([name, value]) => `${name}: ${value}\r\n`).join('');

  abort() {
    this.line.abort();
    // Told at once, without waiting for `fetch` to settle.
    this.onabort?.();
  }

  async send(body?: string) {
    // Looks up `onprogress` at the time of the call, so a handler set after `send` is still
    // reached.
    fakeNetwork.moveBytes = () => this.upload.onprogress?.();
    const [method, url] = this.address;
    try {
      const reply = await fetch(url, { method, headers: this.headers, body, signal: this.line.signal });
      this.responseText = await reply.text();
      this.status = reply.status;
      this.replyHeaders = reply.headers;
    } catch {
      // Only a failure of the transport ends here. A reply with status 404 or 500 goes on to
      // `onload`.
      return this.onerror?.();
    }
    this.onload?.();
  }
}

Object.assign(globalThis, { XMLHttpRequest: FakeRequest });
