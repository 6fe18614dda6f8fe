import { markItem } from '../../../together/cursors.ts';
import type { SharedDocument, Taken } from '../../../together/document.ts';
import { LoroText, type LoroDoc } from '../../../together/loro.ts';
import { EDIT } from '../writer.ts';

interface Stretch {
  text: LoroText;
  from: number;
  to: number;
}

/**
 * Merges what others have written. Whoever writes right behind a word cannot know how it goes on while its end is still on
 * its way, and the two may come to stand in either order. The one who wrote the word then puts its end back to it.
 * `moved` hears the old and the new mark of each letter that has moved.
 */
export function takeWholeWords(
  document: SharedDocument,
  updates: readonly Uint8Array[],
  moved: (before: string, now: string) => void = () => {},
): Taken {
  const { loro } = document;
  const written: Stretch[] = [];
  const stop = document.onChange(({ events }) => {
    for (const { target, diff } of events) {
      const text = diff.type === 'text' && loro.getContainerById(target);
      if (!(text instanceof LoroText) || diff.type !== 'text') continue;
      let at = 0;
      for (const { insert = '', retain = 0 } of diff.diff) {
        if (insert) written.push({ text, from: at, to: at + insert.length });
        at += insert.length + retain;
      }
    }
  });
  const taken = document.take(...updates);
  stop();
  // From the end to the beginning, so that all places before stay what they are.
  for (const theirs of written.toReversed()) {
    const end = endOfWord(loro, theirs);
    if (end > theirs.to) document.edit(EDIT, () => moveBefore(theirs, end, moved));
  }
  return taken;
}

/** Up to where one's own letters behind a stretch go on from those before it; its end when none do. */
function endOfWord(loro: LoroDoc, { text, from, to }: Stretch): number {
  const own = loro.peerIdStr;
  const theirs = letterAt(text, from);
  if (from === 0 || !theirs || theirs.peer === own) return to;
  if (isSign(text.charAt(from - 1)) || letterAt(text, from - 1)?.peer !== own) return to;
  const version = loro.frontiersToVV([theirs]);
  const known = version.toJSON().get(own) ?? 0;
  version.free();
  let end = to;
  while (end < text.length) {
    const sign = text.charAt(end);
    const letter = letterAt(text, end);
    // Who has seen the letters has written between them on purpose.
    if (isSign(sign) || letter?.peer !== own || letter.counter < known) break;
    end += sign.length;
  }
  return end;
}

function moveBefore(
  { text, from, to }: Stretch,
  end: number,
  moved: (a: string, b: string) => void,
) {
  const marks = Array.from({ length: end - to }, (_, at) => markItem(text, to + at));
  const letters = text.sliceDelta(to, end);
  text.applyDelta([{ retain: from }, ...letters, { retain: to - from }, { delete: end - to }]);
  for (const [at, before] of marks.entries()) {
    const now = markItem(text, from + at);
    if (before && now) moved(before, now);
  }
}

function letterAt(text: LoroText, at: number) {
  const cursor = text.getCursor(at);
  const letter = cursor?.pos();
  cursor?.free();
  return letter;
}

/** Paragraphs and looks begin with such characters, and end with one. */
const isSign = (letter: string) => letter < '\u0005';
