import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { TextEngine } from '../canvas/canvasEngine.ts';
import { flatRuns, lookAt } from '../canvas/writeText.ts';
import type { TextSpan } from '../scene/shapes.ts';
import { BOLD, CODE, headingLevelOf, headingLook, isCode, ITALIC } from './looks.ts';
import { dressRuns, goOnAs, writingOf } from './writing.ts';

/** What emphasis, code and links are in a text with signs. Links stand around the others. */
interface Marks {
  href: string;
  bold: boolean;
  italic: boolean;
  code: boolean;
}
const NONE: Marks = { href: '', bold: false, italic: false, code: false };
type Mark = keyof Marks;
const ORDER: readonly Mark[] = ['href', 'bold', 'italic', 'code'];
const SIGNS = { bold: '**', italic: '*', code: '`' };

/** A text and its looks, written with signs. */
export function markdownOfText(
  text: string,
  spans: readonly TextSpan[],
  baseFontSize: number,
): string {
  const runs = flatRuns(spans);
  let start = 0;
  return text
    .split('\n')
    .map((line) => {
      const places = new ByteOffsets(line);
      const own = runs.map((run) => ({
        ...run,
        start: places.toPlace(run.start - start),
        end: places.toPlace(run.end - start),
      }));
      start += places.toBytes(line.length) + 1;
      return writeLine(
        line,
        own.filter((run) => run.end > run.start),
        baseFontSize,
      );
    })
    .join('\n');
}

function writeLine(line: string, runs: readonly TextSpan[], baseFontSize: number): string {
  const levels = runs.map((run) => headingLevelOf(run, baseFontSize));
  const covered = runs.reduce((sum, { start, end }, at) => sum + (levels[at] ? end - start : 0), 0);
  const level = line !== '' && covered === line.length ? Math.max(...levels) : 0;
  const marksAt = (place: number): Marks => {
    const run = runs.find(({ start, end }) => start <= place && end > place);
    if (!run) return NONE;
    const { href = '', bold = false, italic = false } = run;
    return { href, bold: bold && level === 0, italic: italic && level === 0, code: isCode(run) };
  };
  // What begins a line of a list belongs to none of its letters, except in code.
  const [marker = ''] = marksAt(0).code ? [] : (/^ *(?:• |\d+\. |)/.exec(line) ?? []);
  const begin = level > 0 ? `${'#'.repeat(level)} ${marker}` : marker.replace('•', '-');
  const cuts = [...new Set([marker.length, ...runs.flatMap(({ start, end }) => [start, end])])]
    .filter((cut) => cut >= marker.length)
    .toSorted((one, other) => one - other);
  const pieces = cuts.map((from, at): [string, Marks] => [
    line.slice(from, cuts[at + 1]),
    marksAt(from),
  ]);
  return begin + writePieces(pieces);
}

function writePieces(pieces: readonly [text: string, marks: Marks][]): string {
  let written = '';
  let blanks = '';
  let now = NONE;
  const open: Mark[] = [];
  for (const [text, marks] of [...pieces, ['', NONE] as const]) {
    // Signs stand at letters, never at blanks.
    if (text !== '' && text.trim() === '') {
      blanks += text;
      continue;
    }
    const first = open.findIndex((mark) => now[mark] !== marks[mark]);
    // What began within another one closes before it.
    const closed = first < 0 ? [] : open.splice(first).toReversed();
    written += closed.map((mark) => (mark === 'href' ? `](${now.href})` : SIGNS[mark])).join('');
    const begun = ORDER.filter((mark) => marks[mark] && !open.includes(mark));
    open.push(...begun);
    const inner = text.trimStart();
    written += blanks + text.slice(0, text.length - inner.length);
    written += begun.map((mark) => (mark === 'href' ? '[' : SIGNS[mark])).join('');
    const letters = inner.trimEnd();
    written += letters;
    blanks = inner.slice(letters.length);
    now = marks;
  }
  return written;
}

/** Signs, and what they stand for, as `markdownOfText` writes them. */
export function runsFromMarkdown(
  markdown: string,
  baseFontSize: number,
): { text: string; spans: TextSpan[] } {
  const spans: TextSpan[] = [];
  let start = 0;
  const lines = markdown.split(/\r?\n/).map((line) => {
    const [prefix = '', signs = ''] = /^(#{1,5})\s+/.exec(line) ?? [];
    const { text, runs } = readLine(line.slice(prefix.length).replace(/^( *)[-*] (?=\S)/, '$1• '));
    const places = new ByteOffsets(text);
    const end = start + places.toBytes(text.length);
    if (signs && text) spans.push({ start, end, ...headingLook(signs.length, baseFontSize) });
    for (const run of runs) {
      const [from, to] = [places.toBytes(run.start), places.toBytes(run.end)];
      spans.push({ ...run, start: start + from, end: start + to });
    }
    start = end + 1;
    return text;
  });
  return { text: lines.join('\n'), spans };
}

/** Underscores in a word are its letters. */
const INLINE = new RegExp(
  [
    /\[([^\]]+)\]\(((?:[^()]|\([^()]*\))+)\)/u,
    /\*\*(?=\S)(.*?\S)\*\*/u,
    /(?<![\p{L}\p{N}\p{M}_])__(?=\S)(.*?\S)__(?![\p{L}\p{N}_])/u,
    /(?<!\*)\*(?![\s*])(.*?[^\s*])\*(?!\*)/u,
    /(?<![\p{L}\p{N}\p{M}_])_(?![\s_])(.*?[^\s_])_(?![\p{L}\p{N}_])/u,
    /`([^`]+)`/u,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gu',
);

function readLine(line: string): { text: string; runs: TextSpan[] } {
  const runs: TextSpan[] = [];
  let text = '';
  let read = 0;
  for (const { 0: whole, index, ...found } of line.matchAll(INLINE)) {
    const [label, href, ...others] = Array.from({ length: 7 }, (_none, at) => found[at + 1]);
    const inner = label ?? others.find((one) => one !== undefined) ?? '';
    const look = [BOLD, BOLD, ITALIC, ITALIC, CODE][others.findIndex((one) => one !== undefined)];
    text += line.slice(read, index);
    runs.push({ start: text.length, end: text.length + inner.length, ...(look ?? { href }) });
    text += inner;
    read = index + whole.length;
  }
  return { text: text + line.slice(read), runs };
}

/** In the place of what is chosen. */
export function insertMarkdown(engine: TextEngine, markdown: string): void {
  const writing = writingOf(engine);
  if (!writing) return;
  const { text, spans } = runsFromMarkdown(markdown, writing.shape.fontSize);
  const before = lookAt(writing.shape, new ByteOffsets(writing.text).toBytes(writing.from));
  if (isCode(before) || (spans.length === 0 && text === markdown)) {
    engine.editorInsert(markdown);
    return;
  }
  engine.editorInsert(text);
  const written = writingOf(engine);
  if (!written) return;
  const [, end = 0] = engine.editorSelectionRange();
  const start = end - new ByteOffsets(text).toBytes(text.length);
  dressRuns(
    written,
    spans.map((run) => ({ ...run, start: start + run.start, end: start + run.end })),
  );
  goOnAs(written, before, ['bold', 'italic', 'fontSize', 'fontFamily', 'bg']);
}
