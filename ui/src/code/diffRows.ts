import { diffLines, piecesOf, type DiffLine } from './diff.ts';
import { editBetween } from './editBetween.ts';

/** A line as it is drawn. */
export interface DiffRow {
  line: DiffLine;
  /** Where in the new text the line stands, or stood. */
  place: number;
  /** The part that changed, where the rest of the line stayed. */
  changed?: readonly [from: number, to: number] | undefined;
}

/** How many unchanged lines are left out. */
export interface DiffGap {
  gap: number;
}

/** The changes between two texts, with a little around them. */
export function diffRows(before: string, after: string, start = 1): (DiffRow | DiffGap)[] {
  let place = start;
  return piecesOf(diffLines(before, after, start)).flatMap<DiffRow | DiffGap>((piece) => {
    if ('gap' in piece) {
      place += piece.gap;
      return [piece];
    }
    const parts = changedParts(piece.lines);
    return piece.lines.map((line) => {
      const row = { line, place, changed: parts.get(line) };
      if (line.kind !== 'del') place += 1;
      return row;
    });
  });
}

/** The rows up to the line after which there would be too many. */
export function firstRows<Row extends DiffRow | DiffGap>(
  rows: readonly Row[],
  lines: number,
): Row[] {
  let left = lines;
  const end = rows.findIndex((row) => 'line' in row && (left -= 1) < 0);
  return end < 0 ? [...rows] : rows.slice(0, end);
}

type Parts = Map<DiffLine, readonly [from: number, to: number]>;

/** Where as many lines came as went, each is compared with the one that it replaces. */
function changedParts(lines: readonly DiffLine[]): Parts {
  const parts: Parts = new Map();
  for (let first = 0; first < lines.length;) {
    const gone = runOf(lines, first, 'del');
    const come = runOf(lines, first + gone.length, 'add');
    if (gone.length === come.length) {
      for (const [index, old] of gone.entries()) compare(old, come[index] ?? old, parts);
    }
    first += gone.length + come.length || 1;
  }
  return parts;
}

/** Lines that have little in common are another text, not a changed one. */
function compare(old: DiffLine, now: DiffLine, parts: Parts) {
  const { at, remove, insert } = editBetween(old.text, now.text);
  const kept = old.text.length - remove;
  if (kept * 2 < Math.min(old.text.length, now.text.length)) return;
  parts.set(old, [at, at + remove]);
  parts.set(now, [at, at + insert.length]);
}

function runOf(lines: readonly DiffLine[], first: number, kind: DiffLine['kind']): DiffLine[] {
  let end = first;
  while (lines[end]?.kind === kind) end += 1;
  return lines.slice(first, end);
}
