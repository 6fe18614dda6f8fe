import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { TextEngine } from '../canvas/canvasEngine.ts';
import { flatRuns, valueOf, type Look } from '../canvas/writeText.ts';
import type { TextShape, TextSpan } from '../scene/shapes.ts';

/** The text in which somebody writes, as it stands now. Places are those of strings, while engines count bytes. */
export interface Writing {
  engine: TextEngine;
  id: string;
  shape: TextShape;
  text: string;
  /** Where the chosen letters begin; the caret stands behind them. */
  from: number;
  caret: number;
}

export function writingOf(engine: TextEngine): Writing | undefined {
  const id = engine.editingShapeId();
  const shape = id === null ? null : engine.shapeJson(id);
  const [start, end] = engine.editorSelectionRange();
  if (id === null || shape?.kind !== 'text' || start === undefined || end === undefined) {
    return undefined;
  }
  const { text } = shape;
  const places = new ByteOffsets(text);
  return { engine, id, shape, text, from: places.toPlace(start), caret: places.toPlace(end) };
}

/** The line in which a place is. */
export function lineAt(text: string, place: number): { from: number; to: number; text: string } {
  const from = text.slice(0, place).lastIndexOf('\n') + 1;
  const end = text.indexOf('\n', place);
  const to = end < 0 ? text.length : end;
  return { from, to, text: text.slice(from, to) };
}

export function choose({ engine, text }: Writing, from: number, to = from): void {
  const places = new ByteOffsets(text);
  engine.editorSetSelection(places.toBytes(from), places.toBytes(to));
}

/** Other letters in the place of some. A caret behind them stays with its letter. */
export function replace(writing: Writing, from: number, to: number, letters: string): Writing {
  const { engine, text, caret } = writing;
  choose(writing, from, to);
  engine.editorInsert(letters);
  const now = text.slice(0, from) + letters + text.slice(to);
  const moved =
    caret >= to ? caret + letters.length - (to - from) : Math.min(caret, from + letters.length);
  const after = { ...writing, text: now, from: moved, caret: moved };
  choose(after, moved);
  return writingOf(engine) ?? after;
}

/** Says whether that changes anything. The caret stays. */
export function dress(writing: Writing, from: number, to: number, look: Look): boolean {
  const names = Object.keys(look).filter(
    (name) => !wears(writing, from, to, { [name]: look[name] }),
  );
  if (names.length === 0) return false;
  choose(writing, from, to);
  for (const name of names) writing.engine.editorApplyToSelection(name, said(look[name]));
  choose(writing, writing.caret);
  return true;
}

/** Whether all these letters look so. */
export function wears({ text, shape }: Writing, from: number, to: number, look: Look): boolean {
  const places = new ByteOffsets(text);
  const [start, end] = [places.toBytes(from), places.toBytes(to)];
  const length = (runs: readonly TextSpan[]) =>
    runs.reduce((sum, run) => sum + Math.min(run.end, end) - Math.max(run.start, start), 0);
  const runs = flatRuns(shape.spans).filter((run) => run.start < end && run.end > start);
  return Object.entries(look).every(([name, value]) => {
    const wanted = valueOf(shape, name, said(value));
    const bare = wanted === undefined ? end - start - length(runs) : 0;
    return length(runs.filter((run) => run[name] === wanted)) + bare === end - start;
  });
}

/** Many letters at once. Places are bytes, as runs have them. */
export function dressRuns({ engine, id, shape }: Writing, runs: readonly TextSpan[]): void {
  engine.replaceShape(id, { ...shape, spans: [...flatRuns([...(shape.spans ?? []), ...runs])] });
}

/** As engines are told it. */
const said = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean'
    ? String(value)
    : '';

/** How the letter at a place differs from its text. */
export function lookOf({ text, shape }: Writing, place: number): Look {
  const byte = place < 0 ? place : new ByteOffsets(text).toBytes(place);
  return flatRuns(shape.spans).find(({ start, end }) => start <= byte && end > byte) ?? {};
}

/** What is written next looks in this like another letter. */
export function goOnAs({ engine }: Writing, like: Look, names: readonly string[]): void {
  for (const name of names) engine.editorApplyToSelection(name, said(like[name]));
}

/** A new line does not look like the one above. */
export function goOnPlainly(writing: Writing, look: Look): void {
  const { from } = lineAt(writing.text, writing.caret);
  const names = Object.keys(look);
  // Letters take after the one before them, here a line feed.
  const none = Object.fromEntries(names.map((name) => [name, undefined]));
  if (from > 0) dress(writing, from - 1, from, none);
  goOnAs(writing, {}, names);
}
