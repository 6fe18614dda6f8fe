import { changesOf } from '../../together/changesOf.ts';
import type { Delta, LoroText } from '../../together/loro.ts';
import { WORDS } from '../../together/text.ts';
import {
  formatsOf,
  looksOf,
  PLAIN,
  seenRuns,
  textOf,
  type Formats,
  type Run,
} from '../markup/inline.ts';
import { amongAll } from './recordedText.ts';

export const runsOf = (text: LoroText): Run[] =>
  text
    .toDelta()
    .flatMap(({ insert, attributes }) =>
      insert ? { text: insert, formats: attributes ? readFormats(attributes) : PLAIN } : [],
    );

function readFormats(attributes: Readonly<Record<string, unknown>>) {
  const { link, colour, code, bold, italic, added, deleted } = attributes;
  const formats: Formats = {};
  if (typeof link === 'string') formats.link = link;
  if (typeof colour === 'string') formats.colour = colour;
  if (code === true) formats.code = true;
  if (bold === true) formats.bold = true;
  if (italic === true) formats.italic = true;
  if (typeof added === 'string') formats.added = added;
  if (typeof deleted === 'string') formats.deleted = deleted;
  return formats;
}

/** What readers are to see there. What waits to be deleted stays. */
export function writeSeen(text: LoroText, runs: readonly Run[]): void {
  const all = runsOf(text);
  applyEdits(text, amongAll(editsBetween(seenRuns(all), runs), all));
}

export function applyEdits(text: LoroText, edits: Delta<string>[]): void {
  if (edits.some(({ retain, attributes }) => retain === undefined || attributes)) {
    text.applyDelta(edits);
  }
}

export interface Written {
  /** Where somebody writes: among equal letters, those beside it came or went. */
  caret?: number | undefined;
  /** They stood elsewhere before: what waits for a decision in them comes along. */
  areMoved?: boolean | undefined;
}

/** Only what differs: whoever writes in the same text at this moment keeps their letters and formats. */
export function editsBetween(
  before: readonly Run[],
  after: readonly Run[],
  { caret, areMoved = false }: Written = {},
): Delta<string>[] {
  const words = textOf(after);
  const old = formatsOf(before);
  const now = wholeLetters(words, formatsOf(after));
  const delta: Delta<string>[] = [];
  let [from, to] = [0, 0];
  for (const { keep, remove, put } of stepsBetween(textOf(before), words, caret)) {
    for (const end = from + keep; from < end;) {
      const [was = PLAIN, is = PLAIN] = [old[from], now[to]];
      let length = 1;
      while (from + length < end && old[from + length] === was && now[to + length] === is) length++;
      delta.push({ retain: length, ...differenceOf(was, is) });
      from += length;
      to += length;
    }
    if (remove > 0) delta.push({ delete: remove });
    from += remove;
    for (const end = to + put; to < end;) {
      const is = now[to] ?? PLAIN;
      let length = 1;
      while (to + length < end && now[to + length] === is) length++;
      const attributes = { ...(areMoved ? is : looksOf(is)) };
      delta.push({ insert: words.slice(to, to + length), attributes });
      to += length;
    }
  }
  return delta;
}

/** A letter such as 😀 looks one way. The library would write half of one, and no other page could read that. */
const wholeLetters = (words: string, formats: readonly Formats[]): Formats[] =>
  formats.map((own, at) => (isSecondHalf(words.charCodeAt(at)) ? (formats[at - 1] ?? own) : own));

function differenceOf(was: Formats, is: Formats) {
  if (was === is) return {};
  const changed = (['link', 'colour', 'code', 'bold', 'italic'] as const).filter(
    (name) => was[name] !== is[name],
  );
  if (changed.length === 0) return {};
  return { attributes: Object.fromEntries(changed.map((name) => [name, is[name] ?? null])) };
}

/** Letters that stay, then some that go and some that come, and so on. */
interface Step {
  keep: number;
  remove: number;
  put: number;
}

/** Whole words, unless somebody writes in one place: letters that two texts share by chance would tear words apart. */
function stepsBetween(from: string, to: string, caret?: number): Step[] {
  const beside = caret === undefined ? undefined : stepBeside(from, to, caret);
  if (beside) return beside;
  const most = Math.min(from.length, to.length);
  let start = 0;
  while (start < most && from[start] === to[start]) start++;
  if (start > 0 && isFirstHalf(from.charCodeAt(start - 1))) start--;
  let end = 0;
  while (end < most - start && from.at(-1 - end) === to.at(-1 - end)) end++;
  if (end > 0 && isSecondHalf(from.charCodeAt(from.length - end))) end--;

  const gone = wordsOf(from.slice(start, from.length - end));
  const steps: Step[] = [];
  let [keep, at] = [start, 0];
  for (const change of changesOf(gone, wordsOf(to.slice(start, to.length - end)))) {
    keep += lengthOf(gone.slice(at, change.from));
    steps.push({ keep, remove: lengthOf(change.gone), put: lengthOf(change.put) });
    at = change.from + change.gone.length;
    keep = 0;
  }
  return [...steps, { keep: keep + lengthOf(gone.slice(at)) + end, remove: 0, put: 0 }];
}

/** When that is all that has happened: letters came before the caret, or went where it stands. */
function stepBeside(from: string, to: string, caret: number): Step[] | undefined {
  const [remove, put] = [from.length - to.length, to.length - from.length].map((count) =>
    Math.max(0, count),
  );
  if (remove === undefined || put === undefined) return undefined;
  const start = caret - put;
  const end = from.slice(start + remove);
  if (start < 0 || from.slice(0, start) !== to.slice(0, start) || end !== to.slice(caret)) {
    return undefined;
  }
  return [
    { keep: start, remove, put },
    { keep: end.length, remove: 0, put: 0 },
  ];
}

const wordsOf = (text: string): string[] => text.match(WORDS) ?? [];
const lengthOf = (words: readonly string[]) => words.reduce((sum, { length }) => sum + length, 0);
/** Letters such as 😀 take two places, and are never cut. */
const isFirstHalf = (unit: number) => unit >= 0xd800 && unit < 0xdc00;
const isSecondHalf = (unit: number) => unit >= 0xdc00 && unit < 0xe000;
