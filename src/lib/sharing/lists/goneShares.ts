import type { SharedWithMeData } from '../loadSharedWithMe.ts';

type Listed = Pick<SharedWithMeData, 'items' | 'folders' | 'total' | 'failed'>;

/** The names of what was taken back while the list was shown. What only moved behind its end is still there. */
export function goneShares(before: Listed, now: Listed): string[] {
  if (now.failed) return [];
  const files = now.total < before.total ? before.items : [];
  return [
    ...before.folders.filter(({ id }) => !now.folders.some((one) => one.id === id)),
    ...files.filter(({ artifactId: id }) => !now.items.some((one) => one.artifactId === id)),
  ].map((one) => ('name' in one ? one.name : one.title));
}
