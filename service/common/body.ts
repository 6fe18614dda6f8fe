import type { Context } from 'hono';
import * as v from 'valibot';
import { problem, refuse } from './refusal.ts';

export const MEGABYTE = 1024 * 1024;

/** What a request carries, as text. Nothing when it has more bytes than allowed: answer `refuseLarge`. */
export async function readText(request: Request, limit = MEGABYTE): Promise<string | undefined> {
  return (await readBytes(request, limit))?.toString();
}

export async function readBytes(
  { headers, body }: Pick<Request, 'headers' | 'body'>,
  limit: number,
): Promise<Buffer<ArrayBuffer> | undefined> {
  if (Number(headers.get('Content-Length')) > limit) return undefined;
  const parts: Uint8Array[] = [];
  let size = 0;
  for await (const part of body ?? []) {
    size += part.length;
    if (size > limit) return undefined;
    parts.push(part);
  }
  return Buffer.concat(parts);
}

/** The members of a form that a page sent. Nothing when it is larger than allowed. */
export async function readForm(
  request: Request,
): Promise<Partial<Record<string, string>> | undefined> {
  const text = await readText(request);
  return text === undefined ? undefined : Object.fromEntries(new URLSearchParams(text));
}

/** The rest of the body stays unread, so the connection cannot be used again. */
export function refuseLarge(c: Context): Response {
  c.header('Connection', 'close');
  return problem(c, refuse(413, 'The request is too large.'));
}

/** The JSON of a request that is no channel, checked; or the answer that refuses it. */
export async function readBody<Body>(
  c: Context,
  schema: v.GenericSchema<unknown, Body>,
  limit = MEGABYTE,
): Promise<{ body: Body } | { refused: Response }> {
  const text = await readText(c.req.raw, limit);
  if (text === undefined) return { refused: refuseLarge(c) };
  const read = v.safeParse(v.pipe(v.string(), v.parseJson(), schema), text);
  if (read.success) return { body: read.output };
  const refusal = refuse(400, read.issues[0].message, { reason: 'invalid_body' });
  return { refused: problem(c, refusal) };
}
