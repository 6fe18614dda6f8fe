import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { TextEngine } from '../canvas/canvasEngine.ts';
import { flatRuns } from '../canvas/writeText.ts';
import { writingOf } from './writing.ts';

/** A line of a text, to its line feed. Places are bytes. */
export interface TextBlock {
  index: number;
  start: number;
  end: number;
  raw: string;
  /** Nothing but blanks. */
  empty: boolean;
}

export function textBlocks(engine: TextEngine): TextBlock[] {
  let next = 0;
  return (writingOf(engine)?.text.split('\n') ?? []).map((raw, index) => {
    const start = next;
    const end = start + new ByteOffsets(raw).toBytes(raw.length);
    next = end + 1;
    return { index, start, end, raw, empty: raw.trim() === '' };
  });
}

/** To the place before the block `slot`, or to the end. Each line keeps its looks. */
export function moveTextBlock(engine: TextEngine, from: number, slot: number): boolean {
  const writing = writingOf(engine);
  const blocks = textBlocks(engine);
  const moved = blocks[from];
  if (!writing || !moved || from === slot || slot < 0 || slot > blocks.length) return false;
  const order = blocks.toSpliced(from, 1);
  order.splice(slot > from ? slot - 1 : slot, 0, moved);
  const shifts = new Map<TextBlock, number>();
  let start = 0;
  for (const block of order) {
    shifts.set(block, start - block.start);
    start += block.end - block.start + 1;
  }
  const { spans: before, ...shape } = writing.shape;
  const runs = flatRuns(before);
  const spans = order.flatMap((block) =>
    runs
      .filter((run) => run.start < block.end && run.end > block.start)
      .map((run) => ({ ...run, ...shifted(block, run.start, run.end) })),
  );
  function shifted(block: TextBlock, first: number, last: number) {
    const shift = shifts.get(block) ?? 0;
    return { start: Math.max(first, block.start) + shift, end: Math.min(last, block.end) + shift };
  }
  const text = order.map(({ raw }) => raw).join('\n');
  const [first = 0, caret = 0] = engine.editorSelectionRange();
  engine.replaceShape(writing.id, { ...shape, text, ...(spans.length > 0 && { spans }) });
  // The caret goes along with its line.
  const own = blocks.findLast((block) => block.start <= caret) ?? moved;
  const chosen = shifted(own, first, caret);
  engine.editorSetSelection(chosen.start, chosen.end);
  return true;
}
