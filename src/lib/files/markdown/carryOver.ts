import { alignSame } from './alignSame.ts';

type Parts = readonly string[];

/**
 * Makes in a source the change that leads from `before` to `after`, where `before` says the same as the source in other
 * signs. What did not change keeps its signs, its spaces and the ends of its lines: word by word, or line by line.
 */
export function carryOver(
  unit: 'words' | 'lines',
  source: string,
  before: string,
  after: string,
): string {
  return merge([source, before, after].map(linesOf), meaningOf, (...sides) => {
    const [own, was, is] = sides;
    // As many lines on all sides are the same lines, one by one.
    if (own.length !== is.length || was.length !== is.length) return changed(...sides);
    return is.flatMap((line, at) =>
      line === was[at]
        ? (own[at] ?? [])
        : changed(own.slice(at, at + 1), was.slice(at, at + 1), [line]),
    );
  }).join('');

  function changed(...sides: readonly [Parts, Parts, Parts]): Parts {
    if (unit === 'lines') return sides[2];
    // What was added stands before what only the source has there, such as the line under a heading.
    return merge(sides.map(wordsOf), String, (own, was, is) =>
      was.length === 0 ? [...is, ...own] : is,
    );
  }
}

const wordsOf = (lines: Parts) => lines.join('').match(/\p{L}+|\p{N}+|\r\n|[^]/gu) ?? [];

/** With their ends. */
export function linesOf(text: string): string[] {
  return text.match(/[^\r\n]*(?:\r\n?|\n)|[^\r\n]+$/g) ?? [];
}

/** What tells a line from others, however it is written. */
function meaningOf(line: string): string {
  const words = line.match(/[\p{L}\p{N}]+/gu)?.join(' ');
  return words ?? line.replaceAll(/\s/g, '').replaceAll(/-+/g, '-');
}

/** Takes the source wherever nothing changed, and asks `settle` for the rest. */
function merge(
  [source = [], before = [], after = []]: readonly Parts[],
  keyOf: (part: string) => string,
  settle: (source: Parts, before: Parts, after: Parts) => Parts,
): string[] {
  const inAfter = new Map(alignSame(before, after));
  const inSource = alignSame(before.map(keyOf), source.map(keyOf));
  const merged: string[] = [];
  let [s, b, a] = [0, 0, 0];
  const takeUpTo = (nextS: number, nextB: number, nextA: number) => {
    const [was, is] = [before.slice(b, nextB), after.slice(a, nextA)];
    const own = source.slice(s, nextS);
    merged.push(...(was.join('') === is.join('') ? own : settle(own, was, is)));
  };
  for (const [nextB, nextS] of inSource) {
    const nextA = inAfter.get(nextB);
    if (nextA === undefined) continue;
    takeUpTo(nextS, nextB, nextA);
    merged.push(source[nextS] ?? '');
    [s, b, a] = [nextS + 1, nextB + 1, nextA + 1];
  }
  takeUpTo(source.length, before.length, after.length);
  return merged;
}
