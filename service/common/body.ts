import type { Context } from 'hono';
import { problem, refuse } from './refusal.ts';

export const MEGABYTE = 1024 * 1024;

/** What a request carries, as text. Nothing when it has more bytes than allowed: answer `refuseLarge`. */
export async function readText(
  { headers, body }: Request,
  limit = MEGABYTE,
): Promise<string | undefined> {
  if (Number(headers.get('Content-Length')) > limit) return undefined;
  const parts: Uint8Array[] = [];
  let size = 0;
  for await (const part of body ?? []) {
    size += part.length;
    if (size > limit) return undefined;
    parts.push(part);
  }
  return Buffer.concat(parts).toString();
}

/** The rest of the body stays unread, so the connection cannot be used again. */
export function refuseLarge(c: Context): Response {
  c.header('Connection', 'close');
  return problem(c, refuse(413, 'The request is too large.'));
}
