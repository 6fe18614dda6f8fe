import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { parseRetryAfter } from '../api/retryAfter.ts';

/** What the service answers to a write of a file that several may have open. */
export interface AssetWriteReply {
  status: number;
  /** Of what is stored now. */
  etag: string | null;
  changed: boolean;
  /** Tells refusals of one status apart. */
  reason: string | null;
  /** Of a refused write: the last of the versions it named that was stored, from which the others went on. */
  since?: string;
  retryAfterMs?: number;
}

export type AssetWriteOutcome =
  | { kind: 'ok'; etag: string | null; changed: boolean }
  /** Somebody else has written it since. */
  | { kind: 'conflict'; etag: string | null; since?: string }
  /** What is written together goes on in another room. */
  | { kind: 'moved' }
  | { kind: 'error'; status: number; retryAfterMs?: number };

/** No service may keep a page waiting for longer. */
const LONGEST_WAIT_MS = 5 * 60_000;

const replySchema = v.object({
  etag: v.fallback(v.optional(v.pipe(v.string(), v.minLength(1))), undefined),
  changed: v.fallback(v.optional(v.boolean()), undefined),
  reason: v.fallback(v.optional(v.string()), undefined),
  since: v.fallback(v.optional(v.string()), undefined),
});

export async function readAssetWriteReply(
  response: Response,
): Promise<Omit<AssetWriteReply, 'status'>> {
  const body = v.safeParse(replySchema, jsonIn(await response.text().catch(() => '')));
  const { etag, changed = true, reason = null, since } = body.success ? body.output : {};
  const wait = parseRetryAfter(response.headers.get('Retry-After'));
  return {
    etag: etag ?? etagIn(response.headers.get('ETag')),
    changed,
    reason,
    ...(since !== undefined && { since }),
    ...(wait !== null && { retryAfterMs: Math.min(wait, LONGEST_WAIT_MS) }),
  };
}

/** Without the mark of a weak one and without quotes. */
function etagIn(header: string | null): string | null {
  return header?.replace(/^W\//, '').replace(/^"|"$/g, '') || null;
}

export function assetWriteOutcome(reply: AssetWriteReply): AssetWriteOutcome {
  const { status, etag, changed, reason, since, retryAfterMs } = reply;
  if (status === 200) return { kind: 'ok', etag, changed };
  const isConflict = status === 409 || status === 428;
  if (isConflict || (status === 412 && reason === 'etag_mismatch'))
    return { kind: 'conflict', etag, ...(since !== undefined && { since }) };
  if (status === 412) return { kind: 'moved' };
  return { kind: 'error', status, ...(retryAfterMs !== undefined && { retryAfterMs }) };
}

/** 0 stands for no answer at all. */
export function isRetryableWriteStatus(status: number): boolean {
  return [0, 404, 408, 425, 429].includes(status) || status >= 500;
}

/** What browsers still send for a page that is gone. */
const KEPT_ALIVE_BYTES = 60_000;

export function useKeepalive(leaving: boolean, hidden: boolean, bytes: number): boolean {
  return (leaving || hidden) && bytes <= KEPT_ALIVE_BYTES;
}

export function isPageHidden(): boolean {
  return typeof document !== 'undefined' && document.visibilityState === 'hidden';
}

/** A file that is there, and could not be read. */
export class AssetReadError extends Error {
  override name = 'AssetReadError';
  readonly status: number;

  constructor(status: number, path: string) {
    super(`asset read refused: HTTP ${status} on ${path}`);
    this.status = status;
  }
}
