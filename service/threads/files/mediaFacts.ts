import { beside } from '../../common/beside.ts';

export interface MediaFacts {
  /** In seconds. */
  length: number;
  /** Of a film, in pixels. */
  width: number;
  height: number;
}

/** What a film or a sound is, as far as its file says; it throws for any other one. */
export const readMediaFacts = beside(import.meta.url, mediaFacts);
export async function mediaFacts(place: string): Promise<MediaFacts> {
  const { ALL_FORMATS, FilePathSource, Input } = await import('mediabunny');
  using input = new Input({ source: new FilePathSource(place), formats: ALL_FORMATS });
  const film = await input.getPrimaryVideoTrack();
  const { displayWidth: width = 0, displayHeight: height = 0 } = film ?? {};
  return { length: await input.computeDuration(), width, height };
}
