import { textAt } from '@dovrane/engines/document/commands/activeText.ts';
import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { SpanRecord } from '@dovrane/engines/document/records.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';

export type TextAnchor = Extract<CommentAnchor, { type: 'text' }>;

/** The most that is quoted, in the units of strings. */
const QUOTE = 500;
/** For whoever reads only: places move when somebody writes, and the quote finds this one again. */
const NO_CURSOR = '-';

/** What a comment on that passage points to; null where there is nothing to quote. */
export function textAnchorOfSpan(document: CrdtEditor, span: SpanRecord): TextAnchor | null {
  const { startBlock, lo, endBlock, hi, cell } = span;
  const blockId = document.paraIdOf(startBlock, cell);
  const points = new CodePoints(textAt(document, { block: startBlock, cell }));
  const from = points.toUnits(points.fromBytes(lo));
  const to = endBlock === startBlock ? points.toUnits(points.fromBytes(hi)) : points.text.length;
  // No letter is cut in two.
  const quote = points.text.slice(from, Math.min(to, from + QUOTE)).replace(/[\ud800-\udbff]$/, '');
  if (blockId === '' || quote === '') return null;
  return {
    type: 'text',
    blockId,
    range: {
      start: document.rangeStartCursor(startBlock, lo, cell) || NO_CURSOR,
      end: document.rangeEndCursor(endBlock, hi, cell) || NO_CURSOR,
      occurrence: countBefore(points.text, quote, from),
    },
    quote,
  };
}

/** Looks for the quoted words in their paragraph or cell; where that has another name by now, in all of them. */
export function findQuote(
  document: CrdtEditor,
  { blockId, quote, range }: TextAnchor,
): SpanRecord | null {
  let elsewhere: SpanRecord | null = null;
  for (const place of placesIn(document)) {
    const { block, ...within } = place;
    const isOwn = document.paraIdOf(block, place.cell) === blockId;
    if (!isOwn && elsewhere) continue;
    const found = spanOfQuote(textAt(document, place), quote, range.occurrence);
    const span = found && { startBlock: block, endBlock: block, ...found, ...within };
    if (isOwn) return span;
    elsewhere = span;
  }
  return elsewhere;
}

/** All paragraphs and cells. */
function* placesIn(document: CrdtEditor): Iterable<Pick<SpanRecord, 'cell'> & { block: number }> {
  for (let block = 0; block < document.blockCount(); block += 1) {
    const isTable = document.blockKind(block) === 'table';
    if (!isTable) yield { block };
    const [rows = 0, columns = 0] = isTable ? document.tableDims(block).split(',').map(Number) : [];
    for (let at = 0; at < rows * columns; at += 1) {
      yield { block, cell: { row: Math.floor(at / columns), col: at % columns } };
    }
  }
}

function spanOfQuote(
  text: string,
  quote: string,
  occurrence: number,
): Pick<SpanRecord, 'lo' | 'hi'> | null {
  let at = text.indexOf(quote);
  if (at < 0) return null;
  for (let count = 0; count < occurrence; count += 1) {
    const next = text.indexOf(quote, at + 1);
    if (next < 0) break;
    at = next;
  }
  const points = new CodePoints(text);
  const bytes = (unit: number) => points.toBytes(points.fromUnits(unit));
  return { lo: bytes(at), hi: bytes(at + quote.length) };
}

function countBefore(text: string, quote: string, end: number): number {
  let count = 0;
  for (let at = text.indexOf(quote); at >= 0 && at < end; at = text.indexOf(quote, at + 1)) {
    count += 1;
  }
  return Math.min(count, 10_000);
}
