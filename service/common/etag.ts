import { refuse, type Refusal } from './refusal.ts';

/** Whether a header `If-Match` or `If-None-Match` names the ETag; the ETag comes without quotes. */
export function matchesEtag(header: string, etag: string): boolean {
  return header.split(',').some((entry) => {
    const named = entry.trim().replace(/^W\//, '');
    return named === '*' || named === `"${etag}"`;
  });
}

export interface WriteConditions {
  ifMatch?: string | undefined;
  ifNoneMatch?: string | undefined;
}

/**
 * Refuses a write that was made on an older state than the stored one, or that may only create.
 * `etag` is undefined while nothing is stored.
 */
export function refuseStale(
  { ifMatch, ifNoneMatch }: WriteConditions,
  etag: string | undefined,
): Refusal | undefined {
  const stale =
    (ifMatch !== undefined && (etag === undefined || !matchesEtag(ifMatch, etag))) ||
    (ifNoneMatch !== undefined && etag !== undefined && matchesEtag(ifNoneMatch, etag));
  if (!stale) return undefined;
  return refuse(412, 'It was changed in the meantime.', { reason: 'etag_mismatch' });
}
