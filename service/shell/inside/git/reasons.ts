/** Why git does not do something, in a sentence. */
export class Refused extends Error {}

/** What the library says, in words that help on. */
export function reasonOf(error: unknown): string {
  const {
    code,
    data,
    message = String(error),
  } = Object(error) as {
    code?: string;
    data?: { statusCode?: number };
    message?: string;
  };
  const status = data?.statusCode;
  if (code === 'HttpError' && (status === 401 || status === 403 || status === 404)) {
    return `The server says ${status}. If the repository is there, it wants to know who asks: secret_request with gitHost asks the person for a token.`;
  }
  if (code === 'PushRejectedError') return 'Others have pushed since: pull first, then push again.';
  if (code === 'MergeNotSupportedError') {
    return 'What was pushed has nothing in common with this state. Clone the repository anew.';
  }
  return message;
}
