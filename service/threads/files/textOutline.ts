import { inPieces } from '../tables/inPieces.ts';

/** How long a text is, and its headings. */
export interface Outline {
  words: number;
  lines: number;
  headings: { level: number; text: string }[];
}

const WORD = /[\p{L}\p{N}]+(?:['’.,-][\p{L}\p{N}]+)*/gu;
/** So much of a line is read at once: a text may have a single one. */
const LONGEST_LINE = 100_000;

export const outlineOf = (text: string, stopped: AbortSignal): Promise<Outline> =>
  outlineOfLines(linesOf(text), stopped);

/** A long line comes in parts, of which the last one ends it. */
export async function outlineOfLines(
  lines: Iterable<{ line: string; ends: boolean }>,
  stopped: AbortSignal,
): Promise<Outline> {
  const outline: Outline = { words: 0, lines: 0, headings: [] };
  let fence = '';
  let before = '';
  await inPieces(lines, stopped, ({ line, ends }) => {
    outline.words += line.match(WORD)?.length ?? 0;
    if (ends) outline.lines += 1;
    const [, mark = ''] = /^ {0,3}(```+|~~~+)/.exec(line) ?? [];
    if (mark && (fence === '' || mark.startsWith(fence))) fence = fence === '' ? mark : '';
    else if (fence === '') {
      const heading = headingOf(line, before);
      if (heading) outline.headings.push(heading);
    }
    before = line;
  });
  return outline;
}

/** "# Plan", or a line that is underlined. */
function headingOf(line: string, before: string): Outline['headings'][number] | undefined {
  const [, marks, text] = /^ {0,3}(#{1,6})[ \t]+(\S.{0,300})/.exec(line) ?? [];
  if (marks && text) return { level: marks.length, text: text.replace(/[ \t]+#*[ \t]*$/, '') };
  const [, under] = /^(={3,}|-{3,})[ \t]*$/.exec(line.slice(0, 300)) ?? [];
  const isText = /^(?![-#>|*+\s]|\d+[.)])\S/.test(before) && before.length <= 300;
  return under && isText
    ? { level: under.startsWith('=') ? 1 : 2, text: before.trim() }
    : undefined;
}

function* linesOf(text: string): Generator<{ line: string; ends: boolean }> {
  for (let at = 0; at < text.length;) {
    const found = text.indexOf('\n', at);
    const end = found === -1 ? text.length : found;
    const cut = Math.min(end, at + LONGEST_LINE);
    yield { line: text.slice(at, cut).replace(/\r$/, ''), ends: cut === end };
    at = cut === end ? end + 1 : cut;
  }
}
