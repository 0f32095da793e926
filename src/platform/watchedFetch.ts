const headerLines = (text: string): [string, string][] =>
  text
    .split('\r\n')
    .filter(Boolean)
    .map((line) => [line.slice(0, line.indexOf(':')), line.slice(line.indexOf(':') + 1).trim()]);

/**
 * As `fetch`, with the whole body read when it resolves. It tells whenever bytes move in either direction, which neither
 * Android's `fetch` nor a browser's does of what they send.
 */
export function watchedFetch(url: string, init: RequestInit, onMove: () => void): Promise<Response> {
  const { method = 'GET', headers = {}, body, signal } = init;
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    const fail = () => reject(new TypeError('Network request failed'));
    if (signal?.aborted) return fail();
    request.open(method, url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.upload.onprogress = onMove;
    request.onprogress = onMove;
    request.onerror = fail;
    request.onabort = fail;
    request.onload = () => {
      const { status, responseText } = request;
      resolve(new Response(responseText || null, { status, headers: headerLines(request.getAllResponseHeaders()) }));
    };
    signal?.addEventListener('abort', () => request.abort());
    request.send(body);
  });
}
