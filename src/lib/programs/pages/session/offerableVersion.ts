import type { ProgramVersion } from '../../records.ts';

/** The newest published version, when it is newer than that of the session. */
export const offerableVersion = (
  versions: readonly ProgramVersion[],
  current: number,
): ProgramVersion | undefined =>
  versions
    .filter(({ status, number }) => status === 'published' && number > current)
    .toSorted((one, other) => other.number - one.number)[0];
