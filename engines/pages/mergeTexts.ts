import { diffArrays } from 'diff';
import { changesOf, type Change } from '../together/changesOf.ts';
import { WORDS } from '../together/text.ts';

/** Two people have changed the same text; what either did stays. Where both changed one word, the first one's stays. */
export function mergeTexts(base: string, mine: string, theirs: string): string {
  if (mine === theirs || theirs === base) return mine;
  if (mine === base) return theirs;
  const lines = linesOf(base);
  const merged = merge(
    lines,
    changesOf(lines, linesOf(mine)).flatMap(lineByLine),
    changesOf(lines, linesOf(theirs)).flatMap(lineByLine),
    mergeLine,
  );
  // The last line of one side may now stand before others.
  return merged.map((line, at) => (at < merged.length - 1 ? endLine(line) : line)).join('');
}

export const linesOf = (text: string) => text.match(/[^\n]*\n|[^\n]+/g) ?? [];
export const wordsOf = (text: string) => text.match(WORDS) ?? [];
const endLine = (line: string) => (line.endsWith('\n') ? line : `${line}\n`);

/** Beyond so many lines in one change, nobody looks which of them are alike. */
const MOST_COMPARED = 400;

/** A change of several lines as changes of one each, where the old and the new line are alike. */
export function lineByLine({ from, gone, put }: Change): Change[] {
  if (gone.length === 0 || put.length === 0 || gone.length + put.length > MOST_COMPARED) {
    return [{ from, gone, put }];
  }
  const parts = diffArrays([...gone], [...put], { comparator: areAlike });
  let at = 0;
  return parts.flatMap(({ added, removed, value }) => {
    const start = from + at;
    if (added) return [{ from: start, gone: [], put: value }];
    const old = gone.slice(at, (at += value.length));
    if (removed) return [{ from: start, gone: old, put: [] }];
    return value.map((line, next) => ({
      from: start + next,
      gone: old.slice(next, next + 1),
      put: [line],
    }));
  });
}

/** They share half of their words, or one has all that the other has. */
function areAlike(one: string, other: string): boolean {
  const [words, others] = [one, other].map((line) => new Set(line.match(/[\p{L}\p{N}]+/gu)));
  if (!words || !others) return false;
  const shared = words.intersection(others).size;
  const most = Math.max(words.size, others.size);
  return shared > 0 && (shared * 2 >= most || shared === Math.min(words.size, others.size));
}

/** One line that both have changed. */
function mergeLine(base: string, mine: string, theirs: string): string {
  const words = wordsOf(base);
  const own = wordChangesOf(words, mine);
  const others = wordChangesOf(words, theirs).filter(
    (change) => !own.some((one) => overlap(one, change)),
  );
  return merge(words, own, others, (_, word) => word).join('');
}

/** Blanks are everywhere: two changes with nothing else between them are one. */
export function wordChangesOf(words: readonly string[], text: string): Change[] {
  const joined: Change[] = [];
  for (const change of changesOf(words, wordsOf(text))) {
    const last = joined.at(-1);
    const between = last ? words.slice(last.from + last.gone.length, change.from) : [];
    if (last && between.every((word) => word.trim() === '')) {
      last.gone = [...last.gone, ...between, ...change.gone];
      last.put = [...last.put, ...between, ...change.put];
    } else joined.push({ ...change });
  }
  return joined.map(withoutSameEnds);
}

export function withoutSameEnds({ from, gone, put }: Change): Change {
  const least = Math.min(gone.length, put.length);
  let before = 0;
  while (before < least && gone[before] === put[before]) before += 1;
  let after = 0;
  while (after < least - before && gone.at(-1 - after) === put.at(-1 - after)) after += 1;
  return {
    from: from + before,
    gone: gone.slice(before, gone.length - after),
    put: put.slice(before, put.length - after),
  };
}

/** Both leave out the same word. */
const overlap = (one: Change, other: Change) =>
  Math.max(one.from, other.from) <
  Math.min(one.from + one.gone.length, other.from + other.gone.length);

/** What both have put in one place stands there one after the other. */
function merge(
  base: readonly string[],
  mine: readonly Change[],
  theirs: readonly Change[],
  resolve: (base: string, mine: string, theirs: string) => string,
): string[] {
  const [own, others] = [sideOf(mine), sideOf(theirs)];
  const merged: string[] = [];
  for (let at = 0; at <= base.length; at += 1) {
    const [put = [], otherPut = []] = [own.puts.get(at), others.puts.get(at)];
    merged.push(...put, ...(isSame(put, otherPut) ? [] : otherPut));
    const token = base[at];
    if (token === undefined) continue;
    const [line, other] = [own.instead.get(at), others.instead.get(at)];
    if (line !== undefined && other !== undefined) merged.push(resolve(token, line, other));
    else if (line !== undefined || other !== undefined) merged.push(line ?? other ?? '');
    else if (!own.gone.has(at) && !others.gone.has(at)) merged.push(token);
  }
  return merged;
}

/** Which tokens one side leaves out, what stands in the place of one, and what comes before one or at the end. */
function sideOf(changes: readonly Change[]) {
  const gone = new Set<number>();
  const instead = new Map<number, string>();
  const puts = new Map<number, string[]>();
  for (const { from, gone: old, put } of changes) {
    const [token] = put;
    if (old.length === 1 && put.length === 1 && token !== undefined) {
      instead.set(from, token);
      continue;
    }
    const end = from + old.length;
    for (let at = from; at < end; at += 1) gone.add(at);
    puts.set(end, [...(puts.get(end) ?? []), ...put]);
  }
  return { gone, instead, puts };
}

const isSame = (one: readonly string[], other: readonly string[]) =>
  one.length === other.length && one.every((token, at) => token === other[at]);
