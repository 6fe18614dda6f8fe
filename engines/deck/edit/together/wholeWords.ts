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
 * its way, and the two may come to stand in either order. The one who wrote the word then puts its end back to it, and
 * the one who wrote behind it goes behind that end, since the other may be gone. Nobody moves what others wrote: letters
 * that two had moved would stand there twice.
 */
export function takeWholeWords(
  document: SharedDocument,
  updates: readonly Uint8Array[],
  { left, isBack = false, moved = () => {} }: Options = {},
): Taken {
  const { loro } = document;
  const isOwn = ({ peer }: Letter) => peer === loro.peerIdStr || !!left?.has(peer);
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
  // From the end to the beginning, so that places before stay what they are.
  for (const { text, from, to } of written.toReversed()) {
    for (const at of [to, from]) {
      const move = wayToWhole(loro, text, at, isOwn);
      if (move) document.edit(EDIT, () => moveLetters(text, move, moved));
    }
  }
  return taken;
}

type Letter = NonNullable<ReturnType<typeof letterAt>>;
type IsOwn = (letter: Letter) => boolean;
type Range = [from: number, to: number];

interface Move {
  ranges: Range[];
  /** Outside of them. */
  to: number;
}

/** What to move when the letter at this place went on from one that now stands further before it. */
function wayToWhole(loro: LoroDoc, text: LoroText, at: number, isOwn: IsOwn): Move | undefined {
  const end = letterAt(text, at);
  if (at === 0 || !end || isSign(text.charAt(at))) return undefined;
  const begin = beginOfUnknown(loro, text, at, end);
  if (begin === 0 || begin === at) return undefined;
  const last = startOfLetter(text, begin - 1);
  const [start, first] = [letterAt(text, last), letterAt(text, begin)];
  if (!start || !first || isSign(text.charAt(last))) return undefined;
  if (first.peer === start.peer) return undefined;
  // Who has seen the letters has written between them on purpose.
  const isKnown = knownTo(loro, first);
  if (isKnown(end)) return undefined;
  if (isOwn(start) && isOwn(end)) {
    const goesOn = (letter: Letter) =>
      isOwn(letter) && letter.peer !== first.peer && !isKnown(letter);
    return { ranges: [[at, endOf(text, at, goesOn)]], to: begin };
  }
  const isApart = isBlank(text.charAt(last)) && isBlank(text.charAt(at - 1));
  if (isApart || isBlank(text.charAt(at))) return undefined;
  const ranges = ownRanges(text, [begin, at], isOwn);
  const isInWord = (letter: Letter, sign: string) => !isBlank(sign) && !isKnown(letter);
  return ranges.length ? { ranges, to: endOf(text, at, isInWord) } : undefined;
}

/** Where that begins what stands right before a letter and was not known to the one who wrote it. */
function beginOfUnknown(loro: LoroDoc, text: LoroText, at: number, letter: Letter): number {
  const isKnown = knownTo(loro, letter);
  let begin = at;
  while (begin > 0) {
    const place = startOfLetter(text, begin - 1);
    const before = letterAt(text, place);
    if (!before || isKnown(before) || isSign(text.charAt(place))) break;
    begin = place;
  }
  return begin;
}

function endOf(text: LoroText, from: number, goesOn: (letter: Letter, sign: string) => boolean) {
  let end = from;
  while (end < text.length) {
    const sign = text.charAt(end);
    const letter = letterAt(text, end);
    if (isSign(sign) || !letter || !goesOn(letter, sign)) break;
    end += sign.length;
  }
  return end;
}

function ownRanges(text: LoroText, [from, to]: Range, isOwn: IsOwn): Range[] {
  const ranges: Range[] = [];
  for (let at = from; at < to;) {
    const end = at + text.charAt(at).length;
    const letter = letterAt(text, at);
    const last = ranges.at(-1);
    if (letter && isOwn(letter)) {
      if (last?.[1] === at) last[1] = end;
      else ranges.push([at, end]);
    }
    at = end;
  }
  return ranges;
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

/** All at once: the order in which letters were written tells who knew which. */
function moveLetters(
  text: LoroText,
  { ranges, to: target }: Move,
  moved: (a: string, b: string) => void,
) {
  const marks = ranges.flatMap(([from, to]) =>
    Array.from({ length: to - from }, (_, at) => markItem(text, from + at)),
  );
  const letters = ranges.flatMap(([from, to]) => text.sliceDelta(from, to));
  text.applyDelta([{ retain: target }, ...letters]);
  let place = target;
  for (const [from, to] of ranges.toReversed()) {
    const isBefore = from < target;
    text.delete(isBefore ? from : from + marks.length, to - from);
    if (isBefore) place -= to - from;
  }
  for (const [at, before] of marks.entries()) {
    const now = markItem(text, place + at);
    if (before && now) moved(before, now);
  }
}

function letterAt(text: LoroText, at: number) {
  const cursor = text.getCursor(at);
  const letter = cursor?.pos();
  cursor?.free();
  return letter;
}

/** A letter such as 😀 takes two places, and has none in its middle. */
const startOfLetter = (text: LoroText, at: number) => (at > 0 && !letterAt(text, at) ? at - 1 : at);

const isBlank = (letter: string) => /\s/u.test(letter);

/** Paragraphs and looks begin with such characters, and end with one. */
const isSign = (letter: string) => letter < '\u0005';
