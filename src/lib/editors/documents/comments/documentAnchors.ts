import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import { boxesOf } from '@dovrane/engines/document/caret/lineEdge.ts';
import { textAt } from '@dovrane/engines/document/commands/activeText.ts';
import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import type { PageBox } from '@dovrane/engines/document/pages/textPlaces.ts';
import type { HeadingRecord, SpanRecord } from '@dovrane/engines/document/records.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import type { AnchorPlace, AnchorResolver } from '#lib/collab/anchorResolver.ts';
import { findQuote, textAnchorOfSpan, type TextAnchor } from './textAnchors.ts';

interface Options {
  controller: CaretController;
  selection: () => Pick<CaretState, 'page' | 'span'>;
  words: { whole: string; passage: (quote: string) => string };
}

/** Where somebody has found a passage; the cursors stay with it while others write. */
interface Remembered {
  span: SpanRecord;
  cursors?: readonly [start: string, end: string];
}

/** Finds the passages of an open document that comments are about. */
export class DocumentAnchors implements AnchorResolver {
  readonly #caret: CaretController;
  readonly #selection: Options['selection'];
  readonly #words: Options['words'];
  readonly #remembered = new Map<string, Remembered>();
  #known = new Map<string, { span: SpanRecord | null; boxes?: readonly PageBox[] }>();
  #headings: HeadingRecord[] | undefined;
  #revision = -1;

  constructor({ controller, selection, words }: Options) {
    this.#caret = controller;
    this.#selection = selection;
    this.#words = words;
  }

  fromSelection(): TextAnchor | null {
    const { span } = this.#selection();
    return span && textAnchorOfSpan(this.#caret.crdt, span);
  }

  resolve(anchor: CommentAnchor): AnchorPlace {
    if (!this.spanOf(anchor)) return { orphan: true };
    const boxes = this.boxesOf(anchor);
    const { page } = this.#selection();
    const shown = boxes.filter((box) => box.page === page);
    const around = boundsOf(shown.length > 0 ? shown : boxes.slice(0, 1));
    return { rect: around ?? { x: 0, y: 0, width: 0, height: 0 }, visible: shown.length > 0 };
  }

  reveal(anchor: CommentAnchor): void {
    const span = this.spanOf(anchor);
    if (!span) return;
    const { startBlock, lo, endBlock, hi, cell } = span;
    const end = endBlock === startBlock ? hi : this.#lengthOf(startBlock);
    this.#caret.select(startBlock, lo, end, cell);
    if (endBlock !== startBlock) this.#caret.extendTo({ block: endBlock, byte: hi });
  }

  whereOf(anchor: CommentAnchor): string | undefined {
    const span = this.spanOf(anchor);
    if (!span) return undefined;
    this.#headings ??= JSON.parse(this.#caret.crdt.headingsJson());
    return this.#headings?.findLast(({ block }) => block <= span.startBlock)?.text || undefined;
  }

  describe(anchor: CommentAnchor | null): string {
    return anchor?.type === 'text' ? this.#words.passage(anchor.quote) : this.#words.whole;
  }

  boxesOf(anchor: CommentAnchor): readonly PageBox[] {
    const span = this.spanOf(anchor);
    const known = span && this.#known.get(keyOf(anchor));
    if (!known) return [];
    return (known.boxes ??= this.#boxesIn(span));
  }

  #boxesIn({ startBlock, lo, endBlock, hi, cell }: SpanRecord): PageBox[] {
    const blocks = Array.from({ length: endBlock - startBlock + 1 }, (_, at) => startBlock + at);
    return blocks.flatMap((block) =>
      boxesOf(
        this.#caret.view,
        { block, cell },
        block === startBlock ? lo : 0,
        block === endBlock ? hi : this.#lengthOf(block),
      ),
    );
  }

  spanOf(anchor: CommentAnchor): SpanRecord | null {
    if (anchor.type !== 'text') return null;
    this.#follow();
    const key = keyOf(anchor);
    const known = this.#known.get(key);
    if (known) return known.span;
    const span = this.#find(anchor, key);
    this.#known.set(key, { span });
    return span;
  }

  #find(anchor: TextAnchor, key: string): SpanRecord | null {
    const remembered = this.#remembered.get(key);
    if (remembered) {
      return remembered.cursors ? this.#between(...remembered.cursors) : remembered.span;
    }
    const { start, end } = anchor.range;
    const own = this.#between(start, end);
    if (own) return own;
    const found = findQuote(this.#caret.crdt, anchor);
    if (found) this.remember(anchor, found);
    return found;
  }

  #between(start: string, end: string): SpanRecord | null {
    const json = this.#caret.crdt.cursorRangeJson(start, end);
    return json ? JSON.parse(json) : null;
  }

  /** Somebody knows where it is, such as the file. */
  remember(anchor: CommentAnchor, span: SpanRecord): void {
    if (anchor.type !== 'text') return;
    this.#remembered.set(keyOf(anchor), { span, ...this.#cursorsOf(span) });
    this.#known.delete(keyOf(anchor));
  }

  /** From now on people write: what was found before has to move with its letters. */
  hold(): void {
    for (const one of this.#remembered.values()) Object.assign(one, this.#cursorsOf(one.span));
  }

  #cursorsOf({ startBlock, lo, endBlock, hi, cell }: SpanRecord): Pick<Remembered, 'cursors'> {
    const { crdt } = this.#caret;
    const start = crdt.rangeStartCursor(startBlock, lo, cell);
    const end = crdt.rangeEndCursor(endBlock, hi, cell);
    return start && end ? { cursors: [start, end] } : {};
  }

  /** The anchor under the name that its paragraph has by now; null when it has the same, or the words are gone. */
  renamed(anchor: CommentAnchor): TextAnchor | null {
    if (anchor.type !== 'text') return null;
    const { cursors } = this.#remembered.get(keyOf(anchor)) ?? {};
    const { start, end } = anchor.range;
    const span = this.#between(...(cursors ?? ([start, end] as const)));
    if (!span) return null;
    const { crdt } = this.#caret;
    const blockId = crdt.paraIdOf(span.startBlock, span.cell);
    if (blockId === '' || blockId === anchor.blockId) return null;
    const points = new CodePoints(textAt(crdt, { block: span.startBlock, cell: span.cell }));
    const from = points.toUnits(points.fromBytes(span.lo));
    if (!points.text.startsWith(anchor.quote, from)) return null;
    const now = textAnchorOfSpan(crdt, span);
    return now && { ...now, quote: anchor.quote };
  }

  #lengthOf(block: number): number {
    return new CodePoints(this.#caret.crdt.paragraphText(block)).byteLength;
  }

  /** What was found holds until something changes. */
  #follow(): void {
    if (this.#caret.revision === this.#revision) return;
    this.#revision = this.#caret.revision;
    this.#known = new Map();
    this.#headings = undefined;
  }
}

const keyOf = (anchor: CommentAnchor): string =>
  anchor.type === 'text'
    ? [
        anchor.blockId,
        anchor.range.start,
        anchor.range.end,
        anchor.range.occurrence,
        anchor.quote,
      ].join('\n')
    : '';

function boundsOf(boxes: readonly PageBox[]) {
  if (boxes.length === 0) return undefined;
  const [left, top] = [Math.min(...boxes.map(({ x }) => x)), Math.min(...boxes.map(({ y }) => y))];
  const right = Math.max(...boxes.map(({ x, w }) => x + w));
  const bottom = Math.max(...boxes.map(({ y, h }) => y + h));
  return { x: left, y: top, width: right - left, height: bottom - top };
}
