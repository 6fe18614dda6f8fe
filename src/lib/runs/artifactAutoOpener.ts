import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { decodedSegment } from '#lib/core/routes/address.ts';
import { threadArtifactHref, threadHref } from '#lib/core/routes/threads.ts';
import type { ArtifactWriting } from './artifactWriting.ts';

export interface WritingSituation {
  url: URL;
  /** The page is on its way to another address. */
  busy: boolean;
  threadId: string | undefined;
  /** A run of the thread goes on. */
  live: boolean;
  /** The window is wide enough to show something beside the conversation. */
  hasRoom: boolean;
  writings: Iterable<ArtifactWriting>;
}

/** An opening may fail; after so many, the person seems not to want it. */
const MOST_OPENINGS = 3;

/**
 * Gives the address that shows an artefact beside the conversation in which an agent writes it. Each is
 * opened once: who closes it, or looks at something else, is left alone.
 */
export function createArtifactAutoOpener(): (situation: WritingSituation) => string | undefined {
  const done = new Set<string>();
  const openings = new Map<string, number>();
  return ({ url, busy, threadId, live, hasRoom, writings }) => {
    const shown = shownArtifact(url);
    if (shown !== undefined) {
      done.add(shown);
      return undefined;
    }
    if (threadId === undefined || !showsOnlyThread(url, threadId)) return undefined;
    if (busy || !live || !hasRoom) return undefined;
    const latest = new Map([...writings].map((one) => [bareArtifactId(one.artifactId), one]));
    const written = [...latest.values()].findLast(
      ({ phase, more, artifactId }) =>
        (phase === 'writing' || more) && !done.has(bareArtifactId(artifactId)),
    );
    if (!written) return undefined;
    const id = bareArtifactId(written.artifactId);
    const count = (openings.get(id) ?? 0) + 1;
    openings.set(id, count);
    if (count >= MOST_OPENINGS) done.add(id);
    return threadArtifactHref(threadId, written.artifactId);
  };
}

function shownArtifact({ pathname }: URL): string | undefined {
  const id = /^(?:\/thread\/[^/]+)?\/artifact\/([^/]+)/.exec(pathname)?.[1];
  return id === undefined ? undefined : bareArtifactId(decodedSegment(id));
}

/** Nothing else stands beside the conversation that an opening would push away. */
function showsOnlyThread({ pathname, searchParams }: URL, threadId: string): boolean {
  const isThread = pathname.replace(/\/$/, '') === threadHref(threadId);
  return isThread && !searchParams.has('run') && !searchParams.has('details');
}
