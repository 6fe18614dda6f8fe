import type { CrdtEditor } from '../crdtEditor.ts';
import type {
  Alignment,
  FormFieldRecord,
  ListRecord,
  ParagraphRecord,
  PictureRecord,
  RunRecord,
  ShapeRecord,
} from '../records.ts';

/** Twips to the pixel. */
const TWIPS = 15;
export const pixels = (twips: number) => twips / TWIPS;
/** Half-points to pixels. */
export const sizeOf = (halfPoints: number) => (halfPoints * 2) / 3;

/** The number of a note, where the text refers to it. */
export interface NoteReference {
  id: string;
  off: number;
  num: string;
  /** In a table: its cell. */
  row?: number | undefined;
  col?: number | undefined;
}

/** A paragraph as pages need it, read once: it can be set and painted without asking the document again. */
export interface ParagraphContent {
  kind: 'paragraph';
  text: string;
  /** With the numbers of notes among them. */
  runs: readonly RunRecord[];
  notes: readonly NoteReference[];
  props: ParagraphRecord;
  list: ListRecord | null;
  align: Alignment;
  pictures: readonly PictureRecord[];
  shapes: readonly ShapeRecord[];
}

interface Reading {
  document: CrdtEditor;
  placeholderInk: string;
}

export function readParagraph(
  { document, placeholderInk }: Reading,
  block: number,
  notes: readonly NoteReference[] = [],
): ParagraphContent {
  const read: RunRecord[] = JSON.parse(document.paragraphRunsJson(block));
  const runs = placeholderInk ? inkPlaceholders(document, block, read, placeholderInk) : read;
  const list = document.paragraphListJson(block);
  return {
    kind: 'paragraph',
    text: document.paragraphText(block),
    runs: notes.length > 0 ? insertNoteReferences(runs, notes) : runs,
    notes,
    props: JSON.parse(document.paragraphPropsJson(block)),
    list: list ? JSON.parse(list) : null,
    align: document.paragraphAlign(block),
    pictures: JSON.parse(document.paragraphImagesJson(block)),
    shapes: JSON.parse(document.paragraphShapesJson(block)),
  };
}

/** Letters that only say what belongs there. */
function inkPlaceholders(
  document: CrdtEditor,
  block: number,
  runs: readonly RunRecord[],
  ink: string,
): readonly RunRecord[] {
  const json = document.formFieldsJson(block);
  if (json === '[]') return runs;
  const fields: FormFieldRecord[] = JSON.parse(json);
  const waiting = fields.filter(({ placeholder }) => placeholder);
  if (waiting.length === 0) return runs;
  let passed = 0;
  return runs.flatMap((run) => {
    const letters = [...run.t];
    const from = passed;
    passed += letters.length;
    const isWaiting = (at: number) => waiting.some((field) => at >= field.from && at < field.to);
    const cuts = waiting.flatMap((field) => [field.from - from, field.to - from]);
    const edges = [0, ...cuts.filter((cut) => cut > 0 && cut < letters.length), letters.length];
    const sorted = edges.toSorted((a, b) => a - b);
    return sorted.slice(1).map((end, order): RunRecord => {
      const start = sorted[order] ?? 0;
      const part = { ...run, t: letters.slice(start, end).join('') };
      return isWaiting(from + start) ? { ...part, c: ink } : part;
    });
  });
}

const encoder = new TextEncoder();
export const bytesOf = (text: string) =>
  // Most text has one byte a letter.
  /^[\0-\x7f]*$/.test(text) ? text.length : encoder.encode(text).length;

/** Puts the numbers of notes into the text, in the look of the letters around them. */
export function insertNoteReferences(
  runs: readonly RunRecord[],
  notes: readonly NoteReference[],
): RunRecord[] {
  const waiting = [...notes];
  const placed: RunRecord[] = [];
  const numberOf = ({ num }: NoteReference, around: RunRecord | undefined): RunRecord => {
    const { u: _u, s: _s, ds: _ds, hl: _hl, ...look } = around ?? { t: '' };
    return { ...look, t: num, va: 1 };
  };
  let passed = 0;
  for (const run of runs) {
    let rest = run.t;
    const end = passed + bytesOf(rest);
    for (let next = waiting[0]; next && next.off < end; next = waiting[0]) {
      const letters = cutAt(rest, next.off - passed);
      if (letters > 0) placed.push({ ...run, t: rest.slice(0, letters) });
      placed.push(numberOf(next, run));
      passed = Math.max(passed, next.off);
      rest = rest.slice(letters);
      waiting.shift();
    }
    if (rest !== '' || run.t === '') placed.push({ ...run, t: rest });
    passed = end;
  }
  return [...placed, ...waiting.map((note) => numberOf(note, runs.at(-1)))];
}

/** How many units of a string make so many bytes. */
function cutAt(text: string, bytes: number): number {
  let passed = 0;
  let units = 0;
  for (const letter of text) {
    if (passed >= bytes) break;
    passed += bytesOf(letter);
    units += letter.length;
  }
  return units;
}

/** From places in the text to those in what is laid out, which has the numbers of notes in it. */
export function shownPlace({ notes }: Pick<ParagraphContent, 'notes'>, byte: number): number {
  return notes.reduce((at, { off, num }) => (off < byte ? at + bytesOf(num) : at), byte);
}

export function textPlace({ notes }: Pick<ParagraphContent, 'notes'>, shown: number): number {
  let byte = shown;
  let added = 0;
  for (const { off, num } of notes) {
    if (off + added >= shown) break;
    const length = bytesOf(num);
    byte = Math.max(off, shown - added - length);
    added += length;
  }
  return byte;
}
