/*
 * Carries out a web request for the process in which a command runs. The hooks decide which host
 * may be reached and which headers are added, `guardedRequest` does the sending, and the answer
 * goes back as a plain object. A refusal or too large a body is thrown as an error.
 */
import * as v from 'valibot';
import { MEGABYTE } from '../common/body.ts';
import { bodyOf, guardedRequest } from '../common/guardedRequest.ts';
import type { CommandHooks, WebAnswer, WebRequest } from './hooks.ts';

const requestSchema: v.GenericSchema<unknown, WebRequest> = v.object({
  program: v.picklist(['curl', 'git']),
  url: v.string(),
  method: v.string(),
  headers: v.record(v.string(), v.string()),
  body: v.optional(v.instance(Uint8Array)),
});

const MOST_BYTES = 100 * MEGABYTE;

/** Nothing else on the host gets to know who asks. */
const isForGit = ({ pathname, search }: URL) =>
  /\/git-(?:upload|receive)-pack$/.test(pathname) ||
  (pathname.endsWith('/info/refs') && search.startsWith('?service=git-'));

/** Makes a request that a command wants, where it may go. */
export async function answerRequest(
  given: unknown,
  { mayReach, headersFor, connection }: CommandHooks,
  signal: AbortSignal,
): Promise<WebAnswer> {
  const { program, url: address, ...asked } = v.parse(requestSchema, given);
  const reached = await guardedRequest(address, {
    ...asked,
    signal,
    connection,
    // Without the hook each host is refused. With it, a string is the reason for a refusal, and
    // undefined lets the request go.
    refuses: ({ hostname }) =>
      mayReach ? mayReach(hostname, program) : 'Commands do not reach the web here.',
    // For git, `/a.git/info/refs?service=git-upload-pack` gets the headers of its host, while
    // another path on the same host gets none.
    headersFor: (url) =>
      program === 'git' && !isForGit(url) ? {} : (headersFor?.(url.hostname, program) ?? {}),
  });
  if (!reached.ok) throw new Error(reached.why);
  const { url, answer } = reached;
  const body = await bodyOf(answer, MOST_BYTES);
  if (!body) throw new Error('More than 100 MB came from there.');
  // Node gives some headers, such as `set-cookie`, as a list: `['a=1', 'b=2']` becomes `a=1, b=2`.
  // A single value passes through the same steps unchanged.
  const headers = Object.entries(answer.headers).flatMap(([name, value]) =>
    value === undefined ? [] : [[name, [value].flat().join(', ')]],
  );
  return {
    url: url.href,
    status: answer.statusCode ?? 0,
    statusText: answer.statusMessage ?? '',
    headers: Object.fromEntries(headers),
    body,
  };
}
