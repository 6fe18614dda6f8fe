import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

/**
 * Why a request was not carried out. Functions hand it back as a value; it reaches the client as a
 * problem record.
 */
export interface Refusal {
  ok: false;
  status: ContentfulStatusCode;
  /** A sentence for whoever reads the answer or a log; pages have texts of their own. */
  detail: string;
  /** A fixed word that pages tell refusals apart by. */
  reason?: string;
  subjects?: readonly (string | number)[];
  /** The record that stands in the way. */
  id?: string;
  /** The last of the versions named in the request that was stored: what stands there now goes on from it. */
  since?: string;
  retryAfterSeconds?: number;
}

export function refuse(
  status: ContentfulStatusCode,
  detail: string,
  more: Partial<Omit<Refusal, 'ok' | 'status' | 'detail'>> = {},
): Refusal {
  return { ok: false, status, detail, ...more };
}

/** Also the answer for what belongs to another account: nobody learns that it exists. */
export function notFound(what: string): Refusal {
  return refuse(404, `There is no such ${what}.`);
}

/** The refusal as a problem record (RFC 9457). */
export function problem(c: Context, refusal: Refusal): Response {
  const { ok: _, retryAfterSeconds, ...members } = refusal;
  if (retryAfterSeconds !== undefined) c.header('Retry-After', String(retryAfterSeconds));
  return c.body(JSON.stringify(members), refusal.status, {
    'Content-Type': 'application/problem+json',
  });
}
