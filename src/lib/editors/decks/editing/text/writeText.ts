import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { plainPen, type Pen } from './pen.ts';
import { piecesIn, type RunPlace, type TextRange } from './textPlaces.ts';

/**
 * From the end to the beginning, so that all places before stay what they are. Answers how many bytes stay, marked as
 * deleted; undefined when there was nothing.
 */
export function deleteRange(
  core: OpenDeck,
  slide: number,
  paragraphs: readonly LaidParagraph[],
  range: TextRange,
  pen: Pen,
): number | undefined {
  let kept: number | undefined;
  const pieces = piecesIn(paragraphs, range).toReversed();
  for (const { run, from, to, text } of pieces) {
    const letters = pen.remove(core, slide, run, from, to - from);
    if (letters === undefined) continue;
    const stay = Array.from(text).slice(0, letters).join('');
    kept = (kept ?? 0) + new TextEncoder().encode(stay).length;
  }
  // The end of a paragraph alone goes at once: nobody could see a mark there.
  const joining = pieces.length > 0 ? pen : plainPen;
  for (const { para, runOffset } of paragraphs) {
    if (para <= range.start.para || para > range.end.para) continue;
    if (joining.merge(core, slide, runOffset)) kept ??= 0;
  }
  return kept;
}

/** Each line begins a paragraph. They are parted from the last to the first, so that all places before stay. */
export function insertLines(
  core: OpenDeck,
  slide: number,
  { run, char }: RunPlace,
  text: string,
  pen: Pen,
): boolean {
  const lines = text.split('\n');
  const letters = lines.join('');
  let isChanged = letters !== '' && pen.insert(core, slide, run, char, letters);
  let end = char + Array.from(letters).length;
  for (const line of lines.slice(1).toReversed()) {
    end -= Array.from(line).length;
    if (pen.split(core, slide, run, end)) isChanged = true;
  }
  return isChanged;
}
