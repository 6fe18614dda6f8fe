import { ByteOffsets } from '../../text/byteOffsets.ts';
import { CodePoints } from '../../text/codePoints.ts';
import type { TextShape, TextSpan } from '../scene/shapes.ts';

// Changes of a text and of how its letters look. Places are bytes of UTF-8.

/** What some letters have that their whole text has not. */
export type Look = Partial<TextSpan>;

export const byteLength = (text: string) => new ByteOffsets(text).toBytes(text.length);

/** Letters in the place of others. Without a look of their own they go on as the text does there. */
export function replaceLetters(
  shape: TextShape,
  [start, end]: readonly [number, number],
  letters: string,
  look: Look = lookAt(shape, start, end),
): TextShape {
  const places = new ByteOffsets(shape.text);
  const before = shape.text.slice(0, places.toPlace(start));
  const text = before + letters + shape.text.slice(places.toPlace(end));
  const length = byteLength(letters);
  const moved = flatRuns(shape.spans).flatMap((run) => [
    { ...run, end: Math.min(run.end, start) },
    {
      ...run,
      start: Math.max(run.start, end) - end + start + length,
      end: run.end - end + start + length,
    },
  ]);
  const own = { ...look, start, end: start + length };
  const runs = [...moved, own].filter((run) => run.end > run.start && hasLook(run));
  return withRuns(
    { ...shape, text },
    runs.toSorted((one, other) => one.start - other.start),
  );
}

/** What is written there looks like this: as the letter before, or as the first of those that it replaces. */
export function lookAt({ text, fontSize, spans }: TextShape, start: number, end = start): Look {
  const isCaret = start === end;
  const run = flatRuns(spans).find((run) =>
    isCaret ? run.start < start && run.end >= start : run.start <= start && run.end > start,
  );
  if (!run) return {};
  const look: Look = { ...run };
  // What is written beside a picture is none.
  for (const name of ['embed', 'embedWidth', 'embedHeight', 'embedName']) delete look[name];
  // Behind its last letter, a link or a remark is over.
  if (run.end <= end) for (const name of ['href', 'comment']) delete look[name];
  // A title ends with its line.
  const isNewLine = isCaret && text[new ByteOffsets(text).toPlace(start) - 1] === '\n';
  if (isNewLine && run.bold && (run.fontSize ?? 0) > fontSize) {
    delete look.bold;
    delete look.fontSize;
  }
  return look;
}

/** An empty value leaves it to the whole text again. */
export function applyLook(
  shape: TextShape,
  [start, end]: readonly [number, number],
  attribute: string,
  value: string,
): TextShape {
  if (end <= start) return shape;
  const over = { start, end, [attribute]: valueOf(shape, attribute, value) };
  return withRuns(shape, flatRuns([...(shape.spans ?? []), over]));
}

/** As records hold it; undefined for what the whole text says already. */
export function valueOf(shape: TextShape, attribute: string, value: string) {
  switch (attribute) {
    case 'bold':
    case 'italic':
      return value === '' || (value === 'true') === (shape[attribute] ?? false)
        ? undefined
        : value === 'true';
    case 'underline':
    case 'strike':
      return value === 'true' || undefined;
    case 'fontSize':
      return Number(value) > 0 ? Number(value) : undefined;
    default:
      return value || undefined;
  }
}

/** Whether all of these letters have it, of themselves or by their text. */
export function hasLookAll(
  shape: TextShape,
  [start, end]: readonly [number, number],
  attribute: 'bold' | 'italic' | 'underline' | 'strike',
): boolean {
  const own = (attribute === 'bold' || attribute === 'italic') && shape[attribute] === true;
  let next = start;
  for (const run of flatRuns(shape.spans)) {
    if (run.end <= start || run.start >= end) continue;
    if ((run.start > next && !own) || !(run[attribute] ?? own)) return false;
    next = run.end;
  }
  return next >= end || own;
}

function withRuns({ spans: _spans, ...shape }: TextShape, runs: readonly TextSpan[]): TextShape {
  const joined: TextSpan[] = [];
  for (const run of runs) {
    const last = joined.at(-1);
    if (last?.end === run.start && isAlike(last, run))
      joined[joined.length - 1] = { ...last, end: run.end };
    else joined.push(run);
  }
  return joined.length > 0 ? { ...shape, spans: joined } : shape;
}

/** Side by side, each with all that counts for its letters: of several that say the same, the last one does. */
export function flatRuns(spans: readonly TextSpan[] = []): readonly TextSpan[] {
  if (spans.every(({ start }, at) => at === 0 || start >= (spans[at - 1]?.end ?? 0))) return spans;
  const cuts = [...new Set(spans.flatMap(({ start, end }) => [start, end]))].toSorted(
    (a, b) => a - b,
  );
  // Long texts have many: each is looked at only where it stands.
  const beginning = Map.groupBy(spans.keys(), (at) => spans[at]?.start);
  let open: number[] = [];
  return cuts.slice(1).flatMap((end, at) => {
    const start = cuts[at] ?? 0;
    open = [...open, ...(beginning.get(start) ?? [])].filter(
      (one) => (spans[one]?.end ?? 0) > start,
    );
    const covering = open.toSorted((one, other) => one - other).map((one) => spans[one]);
    const merged: TextSpan = Object.assign({ start, end }, ...covering, { start, end });
    for (const [name, value] of Object.entries(merged))
      if (value === undefined) delete merged[name];
    return hasLook(merged) ? [merged] : [];
  });
}

const hasLook = (run: TextSpan) => Object.keys(run).length > 2;

function isAlike(one: TextSpan, other: TextSpan): boolean {
  const names = Object.keys(one).filter((name) => name !== 'start' && name !== 'end');
  return (
    names.length === Object.keys(other).length - 2 &&
    names.every((name) => one[name] === other[name])
  );
}

/** The word that a place is in or beside. */
export function wordAround(text: string, byte: number): [start: number, end: number] {
  const points = new CodePoints(text);
  const [from, to] = points.wordAt(points.fromBytes(byte));
  return [points.toBytes(from), points.toBytes(to)];
}

/** Between two line feeds, however many lines that is on the screen. */
export function lineAround(text: string, byte: number): [start: number, end: number] {
  const places = new ByteOffsets(text);
  const place = places.toPlace(byte);
  const end = text.indexOf('\n', place);
  const start = place === 0 ? 0 : text.lastIndexOf('\n', place - 1) + 1;
  return [places.toBytes(start), places.toBytes(end < 0 ? text.length : end)];
}
