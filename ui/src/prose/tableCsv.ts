/*
 * Writes a table as CSV: the head is the first line, and cells keep their text without its
 * formatting.
 */
import type { Table } from './blocks.ts';
import { textOf } from './words.ts';

export function tableCsv({ head, rows }: Table): string {
  return [head, ...rows]
    .map((cells) => cells.map((cell) => quoted(textOf(cell))).join(','))
    .join('\r\n');
}

/**
 * A cell with a quote, comma or line break is wrapped and its quotes doubled: say "hi" becomes
 * "say ""hi""".
 */
const quoted = (text: string) => (/[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text);
