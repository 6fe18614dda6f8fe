import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import { keptText } from '@dovrane/engines/deck/draw/text/keptText.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { byteOf, type TextRange } from '../text/textPlaces.ts';

/** Letters of one run of the slide, as the deck counts them. */
export interface Stretch {
  run: number;
  start: number;
  len: number;
}

/** The text of the slide in sight, as it is set. */
export function textInSight({ view, layout }: EditedDeck): readonly LaidParagraph[] {
  const [{ shapes }, width, height, scale] = view;
  return layout ? keptText(shapes, width, height, scale, layout) : [];
}

/** Where letters stand in their paragraph; nothing when the slide does not show them. */
export function rangeOf(
  paragraphs: readonly LaidParagraph[],
  { run, start, len }: Stretch,
): { paragraph: LaidParagraph; range: TextRange } | undefined {
  for (const paragraph of paragraphs) {
    const { para } = paragraph;
    const from = byteOf(paragraph, { run, char: start });
    const to = byteOf(paragraph, { run, char: start + len });
    if (from === undefined || to === undefined) continue;
    return { paragraph, range: { start: { para, byte: from }, end: { para, byte: to } } };
  }
  return undefined;
}
