import { inOrder } from '../read/learningLayer.ts';
import { readDeck } from '../read/readDeck.ts';

/** What a snapshot is made of; whoever edits a deck answers the same questions. */
export interface DeckReader {
  slideSize(): readonly [width: number, height: number];
  slideCount(): number;
  slideJson(slide: number): string;
  slideUid(slide: number): string;
  slideNotes(slide: number): string;
  usedFonts(): string;
  mediaNames(): string;
  /** Empty for a name that is not there. */
  mediaBytes(name: string): Uint8Array;
  elearningObjectsJson(): string;
  elearningVarsJson(): string;
  elearningEventsFullJson(): string;
  chaptersJson(): string;
  currentDesignId(): string;
  designsJson(): string;
}

/** Throws for bytes that are no presentation. `untilShown` reads no further than the first slide that is shown. */
export function fromPptx(bytes: Uint8Array, options: { untilShown?: boolean } = {}): DeckReader {
  const { size, slides, media, fonts, learning } = readDeck(bytes, options);
  const recordsIn = (kind: string) => () =>
    JSON.stringify(inOrder(Object.entries(learning[kind] ?? {})));
  return {
    slideSize: () => size,
    slideCount: () => slides.length,
    slideJson: (slide) => JSON.stringify(slides[slide]?.scene ?? null),
    slideUid: (slide) => slides[slide]?.key ?? '',
    slideNotes: (slide) => slides[slide]?.notes ?? '',
    usedFonts: () => JSON.stringify(fonts),
    mediaNames: () => JSON.stringify([...media.keys()]),
    mediaBytes: (name) => media.get(name) ?? new Uint8Array(),
    elearningObjectsJson: recordsIn('objects'),
    elearningVarsJson: recordsIn('vars'),
    elearningEventsFullJson: recordsIn('events'),
    chaptersJson: recordsIn('chapters'),
    currentDesignId: () => '',
    designsJson: () => '[]',
  };
}
