import type { Exclusion } from '../../text/fillLines.ts';
import type { PictureRecord, ShapeRecord, TableRecord } from '../records.ts';
import {
  bytesOf,
  type NoteReference,
  type ParagraphContent,
  pixels,
  readParagraph,
} from './content.ts';
import type {
  CellBlock,
  InlineBox,
  LaidBlock,
  LaidCell,
  LaidParagraph,
  LaidTable,
  Press,
  Story,
} from './laid.ts';
import { markerOf, setParagraph } from './setText.ts';
import { leastWidths } from './leastWidths.ts';
import { fitContent } from './onScreen.ts';
import { columnEdges, narrowEdges, rowHeights } from './tableGrid.ts';

export interface BlockRoom {
  width: number;
  notes?: readonly NoteReference[] | undefined;
  exclusion?: Exclusion | undefined;
  /** What the notice of a block needs that cannot be shown. */
  reserve?: number | undefined;
}

/** Until somebody has measured its notice. */
const NOTICE_HEIGHT = 96;

/** Lays out a block of the document's scope, unless it is known already. */
export const layBlock = (press: Press, block: number, room: BlockRoom): LaidBlock =>
  press.kept.find(press, block, room, () => layAnew(press, block, room));

function layAnew(press: Press, block: number, room: BlockRoom): LaidBlock {
  const { document } = press;
  const kind = document.blockKind(block);
  if (kind === 'table') return layTable(press, block, room);
  if (kind === 'unreadable') {
    const tooLarge = document.tableDims(block) !== '';
    return { kind, height: room.reserve ?? NOTICE_HEIGHT, tooLarge };
  }
  const read = readParagraph(press, block, room.notes);
  const content = press.isOnScreen ? fitContent(read, room.width) : read;
  const texts = new Map<ShapeRecord, Story>();
  for (const shape of content.shapes) {
    if (shape.blocks === 0) continue;
    const [left, top, right, bottom] = shape.pad;
    const count = document.setShapeScope(block, shape.i);
    if (press.isOnScreen) shape.w = Math.min(shape.w, room.width);
    const text = layStory(press, count, { width: Math.max(LEAST_CELL, shape.w - left - right) });
    // In a narrower box the text gets longer.
    if (press.isOnScreen) shape.h = Math.max(shape.h, top + text.height + bottom);
    texts.set(shape, text);
    document.clearRenderScope();
  }
  return { ...layParagraph(press, content, room), texts };
}

/** Between text and the pictures below it. */
const PICTURE_GAP = 4;
const LEAST_PICTURE = 8;
const NO_TEXTS: ReadonlyMap<ShapeRecord, Story> = new Map();

export function layParagraph(
  { engine, defaultPx }: Press,
  content: ParagraphContent,
  { width, exclusion }: Pick<BlockRoom, 'width' | 'exclusion'>,
): LaidParagraph {
  const { props } = content;
  const indent = Math.max(0, pixels(props.indL));
  const inlineDrawings = [...content.pictures, ...content.shapes].filter(
    ({ float }) => float === 'inline',
  );
  const isEmpty = content.runs.every(({ t }) => t === '');
  const marker = markerOf(engine, content, defaultPx);
  const base = { kind: 'paragraph', content, width, indent, marker, exclusion } as const;
  if (props.hidden) {
    const none = { textHeight: 0, lineHeight: 0, height: 0 };
    return { ...base, ...none, inline: [], texts: NO_TEXTS, empty: true };
  }
  setParagraph(engine, { ...base, defaultPx, scale: 1 });
  const height = engine.contentHeight();
  const lineHeight = height / (engine.lineCount() || 1);
  const textHeight = isEmpty && inlineDrawings.length > 0 ? 0 : height;
  const inline = placeInline(inlineDrawings, content, width - indent, textHeight);
  const bottom = Math.max(textHeight, ...inline.map(({ y, h }) => y + h));
  const empty = isEmpty && !marker && inline.length === 0;
  return { ...base, textHeight, lineHeight, height: bottom, inline, texts: NO_TEXTS, empty };
}

/** Side by side as far as there is room, aligned as the text is. */
function placeInline(
  drawings: readonly (PictureRecord | ShapeRecord)[],
  { align }: ParagraphContent,
  room: number,
  top: number,
): InlineBox[] {
  const boxes: InlineBox[] = [];
  let y = top > 0 ? top + PICTURE_GAP : 0;
  let row: InlineBox[][] = [];
  let [used, height] = [0, 0];
  const close = () => {
    const free = Math.max(0, room - used);
    const shift = align === 'center' ? Math.round(free / 2) : align === 'right' ? free : 0;
    for (const box of row.flat()) boxes.push({ ...box, x: box.x + shift });
    y += height;
    [row, used, height] = [[], 0, 0];
  };
  for (const members of groupsOf(drawings)) {
    const [first] = members;
    if (!first) continue;
    const whole = members.length > 1 && first.group ? first.group : first;
    const w = Math.max(LEAST_PICTURE, Math.min(whole.w, room));
    const scale = whole.w > room ? w / whole.w : 1;
    const h = Math.max(LEAST_PICTURE, whole.h * scale);
    if (row.length > 0 && used + w > room) close();
    row.push(
      members.map((drawing): InlineBox => {
        if (whole === first) return { x: used, y, w, h, drawing };
        const at = drawing.group ?? { x: 0, y: 0 };
        return {
          x: used + at.x * scale,
          y: y + at.y * scale,
          w: drawing.w * scale,
          h: drawing.h * scale,
          drawing,
        };
      }),
    );
    used += w;
    height = Math.max(height, h);
  }
  if (row.length > 0) close();
  return boxes;
}

/** The members of a group keep their places in it. */
function groupsOf<T extends PictureRecord | ShapeRecord>(drawings: readonly T[]): T[][] {
  const groups = new Map<string, T[]>();
  for (const [order, drawing] of drawings.entries()) {
    const { group, off } = drawing;
    const key = group ? JSON.stringify([off, group.w, group.h]) : String(order);
    groups.set(key, [...(groups.get(key) ?? []), drawing]);
  }
  return [...groups.values()];
}

const LEAST_CELL = 8;

function layTable(press: Press, block: number, { width: room, notes = [] }: StoryRoom): LaidTable {
  const { document } = press;
  const record: TableRecord = JSON.parse(document.tableGridJson(block));
  const columns = press.isOnScreen
    ? narrowEdges(record, room, leastWidths(press, block, record))
    : columnEdges(record, room);
  const width = columns.at(-1) ?? 0;

  const cells = record.cells.map((cell): LaidCell => {
    const edges = [columns[cell.ci] ?? 0, columns[cell.ci + cell.cs] ?? width] as const;
    const [x0, x1] = record.rtl ? [width - edges[1], width - edges[0]] : edges;
    const [left, , right] = cell.pad;
    const inner = Math.max(LEAST_CELL, x1 - x0 - pixels(left) - pixels(right));
    const count = document.setCellScope(block, cell.r, cell.ci);
    const own = notes.filter((note) => note.row === cell.r && note.col === cell.ci);
    const story = layStory(press, count, { width: inner, notes: own });
    document.clearRenderScope();
    return { record: cell, x0, x1, y0: 0, y1: 0, ...withOuterSpace(story) };
  });

  const heights = rowHeights(record, cells);
  const rows = [0];
  for (const height of heights) rows.push((rows.at(-1) ?? 0) + height);
  const placed = cells.map((cell) => ({
    ...cell,
    y0: rows[cell.record.r] ?? 0,
    y1: rows[cell.record.r + cell.record.rs] ?? rows.at(-1) ?? 0,
  }));
  const free = Math.max(0, room - width);
  const indent = pixels(record.indL);
  const right = record.rtl ? free - indent : free;
  const x = record.al === 'center' ? free / 2 : record.al === 'right' ? right : indent;
  return { kind: 'table', record, x, width, height: rows.at(-1) ?? 0, rows, cells: placed };
}

/** In a cell, the first paragraph has its space above, and the last one its space below, as office programs show them. */
function withOuterSpace({ blocks, height }: Story): Story {
  const above = spaceBetween(undefined, blocks[0]?.block);
  const below = spaceBetween(blocks.at(-1)?.block, undefined);
  return {
    blocks: above > 0 ? blocks.map((one) => ({ ...one, top: one.top + above })) : blocks,
    height: above + height + below,
  };
}

interface StoryRoom {
  width: number;
  /** Their places count in the whole text, with a sign between its paragraphs. */
  notes?: readonly NoteReference[] | undefined;
}

export function layStory(press: Press, count: number, { width, notes = [] }: StoryRoom): Story {
  const blocks: CellBlock[] = [];
  let y = 0;
  let passed = 0;
  for (let index = 0; index < count; index += 1) {
    const length = bytesOf(press.document.paragraphText(index));
    const own = notes.filter(({ off }) => off >= passed && off <= passed + length);
    const from = passed;
    const within = own.map((note) => ({ ...note, off: note.off - from }));
    const block = layBlock(press, index, { width, notes: within });
    const above = blocks.at(-1)?.block;
    if (above) y += spaceBetween(above, block);
    blocks.push({ top: y, block, index, from });
    y += block.height;
    passed += length + 1;
  }
  return { blocks, height: y };
}

/** The space between blocks: the larger of what both ask for, and none within a list of one style. */
export function spaceBetween(above: LaidBlock | undefined, below: LaidBlock | undefined): number {
  const [upper, lower] = [above, below].map((block) =>
    block?.kind === 'paragraph' ? block.content.props : undefined,
  );
  const isSame = upper !== undefined && upper.style === lower?.style;
  const after = upper && !(upper.ctxSp && isSame) ? pixels(upper.after) : 0;
  const before = lower && !(lower.ctxSp && isSame) ? pixels(lower.before) : 0;
  return Math.max(0, after, before);
}
