import { PICTURE_SERVICES } from '#lib/core/buildSettings.ts';
import type { ImageHit } from '../imageHit.ts';

/** What a search finds when its service gives no answer: nothing either, but whoever asks can tell the two apart. */
export const UNAVAILABLE: readonly ImageHit[] = [];

const PATIENCE = 15_000;

/** Pages may not load pictures of other hosts, so hits from there are left out. */
export async function askForHits(
  address: string,
  hitsIn: (answer: unknown) => readonly ImageHit[],
): Promise<readonly ImageHit[]> {
  try {
    const answer = await fetch(address, {
      headers: { Accept: 'application/json' },
      signal: AbortSignal.timeout(PATIENCE),
    });
    if (!answer.ok) return UNAVAILABLE;
    const hits = hitsIn(await answer.json());
    return hits.filter(({ thumbnail }) => PICTURE_SERVICES.hosts.includes(originOf(thumbnail)));
  } catch (error) {
    console.warn('[pictures] a search failed:', error);
    return UNAVAILABLE;
  }
}

const originOf = (address: string) => (URL.canParse(address) ? new URL(address).origin : '');
