import { Input, MATROSKA, MP4, QTFF, UrlSource, WEBM } from 'mediabunny';

const TRIES = 3;
/** Of what was read: enough for picture and sound that are read side by side. */
const HELD_BYTES = 8 * 2 ** 20;

/** A film at an address of its own origin or of this page, read piece by piece; dispose of it in the end. */
export function openFilm(address: string): Input {
  const source = new UrlSource(address, {
    maxCacheSize: HELD_BYTES,
    // Otherwise it would never give up.
    getRetryDelay: (tried) => (tried < TRIES ? tried : null),
  });
  return new Input({ source, formats: [MP4, QTFF, WEBM, MATROSKA] });
}

/** How long a film lasts. One that was recorded in a browser does not say so itself. */
export async function durationOf(film: Input): Promise<number> {
  return (await film.getDurationFromMetadata()) ?? (await film.computeDuration());
}
