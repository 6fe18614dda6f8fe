/** What stands between the cells of a row, the likeliest first. */
const SEPARATORS = ['\t', ';', '|', ','] as const;
export type Separator = (typeof SEPARATORS)[number];

/** Some programs name the separator in a line of its own. */
const NAMED = /^sep=([\t;|,])\r?\n/i;

/** So much of a table says how it is written. */
const SAMPLE = 64_000;
const SAMPLE_ROWS = 100;

/** The separator with which most rows have the same number of cells, and where the rows begin. */
export function separatorOf(text: string): { separator: Separator; from: number } {
  const named = NAMED.exec(text.slice(0, 10));
  const known = SEPARATORS.find((one) => one === named?.[1]);
  if (named && known) return { separator: known, from: named[0].length };
  let best: { separator: Separator; share: number } = { separator: ';', share: 0 };
  for (const separator of SEPARATORS) {
    const share = shareOfUsual(widthsOf(text.slice(0, SAMPLE), separator));
    if (share > best.share) best = { separator, share };
  }
  return { separator: best.separator, from: 0 };
}

function widthsOf(sample: string, separator: Separator): number[] {
  const widths: number[] = [];
  for (const row of rowsOf(sample, separator)) {
    if (row.some((cell) => cell.trim() !== '')) widths.push(row.length);
    if (widths.length === SAMPLE_ROWS) break;
  }
  // The last row may be cut.
  return widths.length > 2 ? widths.slice(0, -1) : widths;
}

/** How many of the rows have the usual width; none when that is a single cell. */
function shareOfUsual(widths: readonly number[]): number {
  const times = new Map<number, number>();
  for (const width of widths) times.set(width, (times.get(width) ?? 0) + 1);
  const [usual] = [...times].toSorted(([, one], [, other]) => other - one);
  return usual && usual[0] > 1 ? usual[1] / widths.length : 0;
}

/** The rows of a table, one after the other; a cell in quotes may hold separators and line ends. */
export function* rowsOf(text: string, separator: Separator, from = 0): Generator<string[]> {
  let at = from;
  while (at < text.length) {
    const row: string[] = [];
    for (;;) {
      const quoted = text[at] === '"' ? quotedAt(text, at) : undefined;
      // What follows a closing quote belongs to the cell too.
      const begin = quoted?.end ?? at;
      at = cellEnd(text, begin, separator);
      row.push((quoted?.words ?? '') + text.slice(begin, at));
      if (text[at] !== separator) break;
      at += 1;
    }
    at += text.startsWith('\r\n', at) ? 2 : 1;
    yield row;
  }
}

/** A quote that nobody closes is a letter like any other. */
function quotedAt(text: string, at: number): { words: string; end: number } | undefined {
  let words = '';
  for (let from = at + 1; ;) {
    const end = text.indexOf('"', from);
    if (end === -1) return undefined;
    words += text.slice(from, end);
    if (text[end + 1] !== '"') return { words, end: end + 1 };
    words += '"';
    from = end + 2;
  }
}

function cellEnd(text: string, from: number, separator: Separator): number {
  let at = from;
  while (at < text.length) {
    const letter = text[at];
    if (letter === separator || letter === '\n' || letter === '\r') break;
    at += 1;
  }
  return at;
}

/** A row as it stands in a file. */
export function writeRow(cells: readonly string[], separator: Separator): string {
  return `${cells.map((cell) => (needsQuotes(cell, separator) ? `"${cell.replaceAll('"', '""')}"` : cell)).join(separator)}\r\n`;
}

function needsQuotes(cell: string, separator: Separator): boolean {
  return cell.includes(separator) || /["\r\n]|^\s|\s$/.test(cell);
}
