const SERVER_IS_BUSY = 503;
const SENDINGS = 4;
/** A server that asks for more than this is closed for a while, and she should hear of it. */
const LONGEST_WAIT_SECONDS = 15;

/** Sends a request again by itself when a busy server has turned it away and named the seconds to wait. */
export async function untilServed<Answer extends { response: Response }>(
  send: () => Promise<Answer>,
  isStillWanted: () => boolean,
): Promise<Answer> {
  for (let sending = 1; ; sending++) {
    const answer = await send();
    const { status, headers } = answer.response;
    const seconds = status === SERVER_IS_BUSY ? Number(headers.get('Retry-After')) : 0;
    if (!(seconds > 0 && seconds <= LONGEST_WAIT_SECONDS) || sending === SENDINGS) return answer;
    await new Promise((resolve) => setTimeout(resolve, seconds * 1000));
    if (!isStillWanted()) return answer;
  }
}
