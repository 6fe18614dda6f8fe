import { changesOf } from '../../together/changesOf.ts';
import type { Delta, LoroText } from '../../together/loro.ts';
import { WORDS } from '../../together/text.ts';
import { formatsOf, PLAIN, textOf, type Formats, type Run } from '../markup/inline.ts';

export const runsOf = (text: LoroText): Run[] =>
  text
    .toDelta()
    .flatMap(({ insert, attributes }) =>
      insert ? { text: insert, formats: attributes ? readFormats(attributes) : PLAIN } : [],
    );

function readFormats({ link, colour, code, bold, italic }: Readonly<Record<string, unknown>>) {
  const formats: Formats = {};
  if (typeof link === 'string') formats.link = link;
  if (typeof colour === 'string') formats.colour = colour;
  if (code === true) formats.code = true;
  if (bold === true) formats.bold = true;
  if (italic === true) formats.italic = true;
  return formats;
}

/** Writes only what differs: whoever writes in the same text at this moment keeps their letters and formats. */
export function writeRuns(text: LoroText, runs: readonly Run[]): void {
  const delta = deltaBetween(runsOf(text), runs);
  if (delta.some(({ retain, attributes }) => retain === undefined || attributes)) {
    text.applyDelta(delta);
  }
}

function deltaBetween(before: readonly Run[], after: readonly Run[]): Delta<string>[] {
  const words = textOf(after);
  const old = formatsOf(before);
  const now = formatsOf(after);
  const delta: Delta<string>[] = [];
  let [from, to] = [0, 0];
  for (const { keep, remove, put } of stepsBetween(textOf(before), words)) {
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
      delta.push({ insert: words.slice(to, to + length), attributes: { ...is } });
      to += length;
    }
  }
  return delta;
}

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
function stepsBetween(from: string, to: string): Step[] {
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

const wordsOf = (text: string): string[] => text.match(WORDS) ?? [];
const lengthOf = (words: readonly string[]) => words.reduce((sum, { length }) => sum + length, 0);
/** Letters such as 😀 take two places, and are never cut. */
const isFirstHalf = (unit: number) => unit >= 0xd800 && unit < 0xdc00;
const isSecondHalf = (unit: number) => unit >= 0xdc00 && unit < 0xe000;
