import { markItem } from '../../../together/cursors.ts';
import type { SharedDocument, Taken } from '../../../together/document.ts';
import { LoroText, type LoroDoc } from '../../../together/loro.ts';
import { EDIT } from '../writer.ts';

interface Stretch {
  text: LoroText;
  from: number;
  to: number;
}

interface Options {
  /** Writers whose words this page looks after beside its own: they wrote in tabs that are gone. */
  left?: ReadonlySet<string>;
  /** This is what such a tab had written and nobody else has: the others are told of it. */
  isBack?: boolean;
  /** Hears by which mark a letter goes now, for carets that stand behind it. */
  moved?(before: string, now: string): void;
}

/**
 * Merges what others have written. Whoever writes right behind a word cannot know how it goes on while its end is still on
 * its way, and the two may come to stand in either order. The one who wrote the word then puts its end back to it.
 */
export function takeWholeWords(
  document: SharedDocument,
  updates: readonly Uint8Array[],
  { left, isBack = false, moved = () => {} }: Options = {},
): Taken {
  const { loro } = document;
  // What comes back belongs to words that were written before this page was opened.
  const isOwn = ({ peer }: Letter) => left?.has(peer) || (!isBack && peer === loro.peerIdStr);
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
  if (isBack) updates.forEach(document.add);
  for (const { text, from, to } of written) {
    const before = from > 0 ? letterAt(text, from - 1) : undefined;
    if (before && !isOwn(before)) stayAtEnd({ text, from, to }, moved);
  }
  // From the end to the beginning, so that all places before stay what they are.
  for (const stretch of written.toReversed()) {
    const theirs = isBack ? writtenBefore(loro, stretch, isOwn) : stretch;
    const end = endOfWord(loro, theirs, isOwn);
    if (end > theirs.to) document.edit(EDIT, () => moveBefore(theirs, end, moved));
  }
  return taken;
}

type Letter = NonNullable<ReturnType<typeof letterAt>>;
type IsOwn = (letter: Letter) => boolean | undefined;

/** Up to where one's own letters behind a stretch go on from those before it; its end when none do. */
function endOfWord(loro: LoroDoc, { text, from, to }: Stretch, isOwn: IsOwn): number {
  const theirs = letterAt(text, from);
  if (from === 0 || !theirs || isOwn(theirs)) return to;
  const before = letterAt(text, from - 1);
  if (isSign(text.charAt(from - 1)) || !before || !isOwn(before)) return to;
  const isKnown = knownTo(loro, theirs);
  let end = to;
  while (end < text.length) {
    const sign = text.charAt(end);
    const letter = letterAt(text, end);
    // Who has seen the letters has written between them on purpose.
    if (isSign(sign) || !letter || !isOwn(letter) || isKnown(letter)) break;
    end += sign.length;
  }
  return end;
}

/** What was written right before a stretch that has come back, by others or here, while nobody there could know of it. */
function writtenBefore(loro: LoroDoc, { text, from }: Stretch, isOwn: IsOwn): Stretch {
  const own = letterAt(text, from);
  const isKnown = own ? knownTo(loro, own) : () => true;
  let begin = from;
  while (begin > 0) {
    // A letter such as 😀 takes two places.
    const length = letterAt(text, begin - 1) ? 1 : 2;
    const letter = letterAt(text, begin - length);
    if (!letter || isOwn(letter) || isKnown(letter)) break;
    begin -= length;
  }
  return { text, from: begin, to: from };
}

/** Whether the one who wrote a letter had seen another one. */
function knownTo(loro: LoroDoc, letter: Letter): (other: Letter) => boolean {
  const version = loro.frontiersToVV([letter]);
  const counts = version.toJSON();
  version.free();
  return ({ peer, counter }) => counter < (counts.get(peer) ?? 0);
}

/** Whoever is at the end of a line stays there while others go on in it: behind half a word nobody wants to write. */
function stayAtEnd({ text, from, to }: Stretch, moved: (a: string, b: string) => void): void {
  let end = from;
  while (end < to && !isSign(text.charAt(end))) end += 1;
  if (end === from || (end < text.length && !isSign(text.charAt(end)))) return;
  const [before, now] = [markItem(text, from - 1), markItem(text, end - 1)];
  if (before && now) moved(before, now);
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
