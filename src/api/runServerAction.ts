import { ApiError } from './apiError';

/**
 * Runs a request whose refusal the user must hear of. The server may refuse with HTTP 200 and `success`
 * false; that rejects here like any other failure, with the server's message or else `refusedMessage`.
 */
export async function runServerAction<Reply extends { success: boolean; message?: string }>(
  action: () => Promise<Reply>,
  refusedMessage = '',
): Promise<Reply> {
  const reply = await action();
  if (!reply.success) throw new ApiError(reply.message || refusedMessage);
  return reply;
}
