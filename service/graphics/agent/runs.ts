import { ByteOffsets } from '@dovrane/engines/text/byteOffsets.ts';
import type { LooseShape } from './editDrawing.ts';

// Agents write letters that look otherwise than their text as runs, one after the other: nobody has to count. A drawing
// keeps the places of such letters, in bytes.

const isRecord = (value: unknown): value is LooseShape =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** A shape with the words of all its runs, and where each of them stands. */
export function withPlacedRuns(shape: LooseShape): LooseShape {
  const { text, cells } = shape;
  if (Array.isArray(cells)) {
    const place = (cell: unknown) => (isRecord(cell) ? placed(cell) : cell);
    const rows = cells.map((row: unknown) => (Array.isArray(row) ? row.map(place) : row));
    return { ...shape, cells: rows };
  }
  // Other words without runs have the look of their text.
  return text === undefined ? shape : { spans: null, ...placed(shape) };
}

function placed(holder: LooseShape): LooseShape {
  const { text: runs } = holder;
  if (!Array.isArray(runs)) return holder;
  const spans: LooseShape[] = [];
  let [text, end] = ['', 0];
  for (const run of runs as unknown[]) {
    const { text: words, ...look } = isRecord(run) ? run : { text: run };
    // Whoever reads the shape tells what is wrong with it.
    if (typeof words !== 'string') return holder;
    const start = end;
    text += words;
    end += Buffer.byteLength(words);
    if (Object.keys(look).length > 0 && end > start) spans.push({ ...look, start, end });
  }
  return { ...holder, text, ...(spans.length > 0 && { spans }) };
}

/** The other way round, for agents who read a drawing. */
export function withRuns(holder: LooseShape): LooseShape {
  const { spans, ...rest } = holder;
  const { text, cells } = holder;
  if (Array.isArray(cells)) {
    const rows = cells.map((row: unknown) =>
      Array.isArray(row)
        ? row.map((cell: unknown) => (isRecord(cell) ? withRuns(cell) : cell))
        : row,
    );
    return { ...holder, cells: rows };
  }
  if (typeof text !== 'string' || !Array.isArray(spans) || spans.length === 0) return holder;
  const places = new ByteOffsets(text);
  const runs: unknown[] = [];
  let end = 0;
  for (const span of spans as LooseShape[]) {
    const { start: from, end: to, ...look } = span;
    const [first, last] = [places.toPlace(Number(from)), places.toPlace(Number(to))];
    // Those that lie over each other stay as they are.
    if (first < end) return holder;
    if (first > end) runs.push(text.slice(end, first));
    runs.push({ text: text.slice(first, last), ...look });
    end = last;
  }
  if (end < text.length) runs.push(text.slice(end));
  return { ...rest, text: runs };
}
