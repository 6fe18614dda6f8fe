import { linesOf } from './lines.ts';

/** A line of a comparison, numbered in the texts that have it. */
export type DiffLine =
  | { kind: 'same'; text: string; old: number; new: number }
  | { kind: 'del'; text: string; old: number }
  | { kind: 'add'; text: string; new: number };

/** Lines to show, or how many unchanged ones are left out. */
export type DiffPiece = { lines: DiffLine[] } | { gap: number };

/** Beyond so many pairs of lines a comparison takes too long: all is shown as replaced. */
const MOST_PAIRS = 4_000_000;

/** Compares two texts line by line; both are numbered from `start`. */
export function diffLines(before: string, after: string, start = 1): DiffLine[] {
  const old = linesOf(before);
  const now = linesOf(after);
  const del = (i: number): DiffLine => ({ kind: 'del', text: old[i] ?? '', old: start + i });
  const add = (j: number): DiffLine => ({ kind: 'add', text: now[j] ?? '', new: start + j });
  if (old.length * now.length > MOST_PAIRS) {
    return [...old.map((_, i) => del(i)), ...now.map((_, j) => add(j))];
  }

  const common = commonLengths(old, now);
  const lines: DiffLine[] = [];
  let added: DiffLine[] = [];
  let i = 0;
  let j = 0;
  while (i < old.length || j < now.length) {
    const text = old[i];
    if (text !== undefined && text === now[j]) {
      lines.push(...added, { kind: 'same', text, old: start + i, new: start + j });
      added = [];
      i += 1;
      j += 1;
    } else if (j < now.length && (i === old.length || common(i, j + 1) >= common(i + 1, j))) {
      // What was added is read after what it replaces.
      added.push(add(j));
      j += 1;
    } else {
      lines.push(del(i));
      i += 1;
    }
  }
  return [...lines, ...added];
}

/** Keeps the changes and `context` lines around them. */
export function piecesOf(lines: readonly DiffLine[], context = 3): DiffPiece[] {
  const kept = new Set<number>();
  for (const [index, { kind }] of lines.entries()) {
    if (kind === 'same') continue;
    for (let near = index - context; near <= index + context; near += 1) kept.add(near);
  }

  const pieces: DiffPiece[] = [];
  for (const [index, line] of lines.entries()) {
    const last = pieces.at(-1);
    if (!kept.has(index)) {
      if (last && 'gap' in last) last.gap += 1;
      else pieces.push({ gap: 1 });
    } else if (last && 'lines' in last) {
      last.lines.push(line);
    } else {
      pieces.push({ lines: [line] });
    }
  }
  return pieces;
}

export function changedLines(lines: readonly DiffLine[]): DiffLine[] {
  return lines.filter(({ kind }) => kind !== 'same');
}

/** How many lines, in the same order, both texts have from line i and line j on. */
function commonLengths(old: readonly string[], now: readonly string[]) {
  const width = now.length + 1;
  const lengths = new Uint16Array((old.length + 1) * width);
  const at = (i: number, j: number) => lengths[i * width + j] ?? 0;
  for (let i = old.length - 1; i >= 0; i -= 1) {
    for (let j = now.length - 1; j >= 0; j -= 1) {
      lengths[i * width + j] =
        old[i] === now[j] ? at(i + 1, j + 1) + 1 : Math.max(at(i + 1, j), at(i, j + 1));
    }
  }
  return at;
}
