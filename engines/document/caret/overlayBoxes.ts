import type { Decoration } from '../canvas/paintDecorations.ts';
import { textAt, type Active } from '../commands/activeText.ts';
import { CodePoints } from '../../text/codePoints.ts';
import type { FindHit } from '../find/collectFindHits.ts';
import type { FormFieldRecord } from '../records.ts';
import type { CaretController } from './caretController.ts';
import type { PageBox } from '../pages/textPlaces.ts';
import { bytesIn } from '../places.ts';
import { boxesOf } from './lineEdge.ts';

/** What lies over a page, in the order in which it is painted. `marks` are proposed changes. */
export function overlayBoxes(
  caret: CaretController,
  page: number,
  marks: readonly Decoration[],
): Decoration[] {
  const { view } = caret;
  const onPage = <Box extends { page: number }>(boxes: readonly Box[]) =>
    boxes.filter((box) => box.page === page);
  const blocks = view.blocksOnPage(page).map(({ block }) => block);
  const fields = fieldBoxes(caret, blocks, onPage);
  const found = findBoxes(caret, blocks, onPage);
  const selected = onPage(blocks.flatMap((block) => chosenIn(caret, block)));
  return [
    ...fields.fills,
    ...found.fills,
    ...fields.edges,
    ...found.edges,
    ...marks,
    ...selected.map((box): Decoration => ({ box, token: '--dv-surligne', way: 'multiply' })),
  ];
}

/** How much of a line's end is marked where a paragraph is chosen with it, so that empty ones are seen too. */
const LINE_END = 5;

function chosenIn({ view, state, crdt }: CaretController, block: number): PageBox[] {
  const { span } = state;
  if (!span || block < span.startBlock || block > span.endBlock) return [];
  const { startBlock, lo, endBlock, hi, cell = null } = span;
  if (startBlock === endBlock) return boxesOf(view, { block, cell }, lo, hi);
  if (crdt.blockKind(block) !== 'paragraph') return view.blockBoxes(block);
  const length = bytesIn(crdt.paragraphText(block));
  const from = block === startBlock ? lo : 0;
  const letters = view.selectionRectsFor(block, from, block === endBlock ? hi : length);
  const end = block === endBlock ? undefined : view.caretAt(block, length);
  return end
    ? [...letters, { page: end.page, x: end.x, y: end.y, w: LINE_END, h: end.h }]
    : letters;
}

type OnPage = <Box extends { page: number }>(boxes: readonly Box[]) => Box[];

function fieldBoxes(
  { crdt, view, state }: CaretController,
  blocks: readonly number[],
  onPage: OnPage,
) {
  const fills: Decoration[] = [];
  const edges: Decoration[] = [];
  for (const block of blocks) {
    const json = crdt.formFieldsJson(block);
    const fields: FormFieldRecord[] = json ? JSON.parse(json) : [];
    if (fields.length === 0) continue;
    const text = new CodePoints(crdt.paragraphText(block));
    for (const { key, from, to, readOnly } of fields) {
      const boxes = onPage(view.selectionRectsFor(block, text.toBytes(from), text.toBytes(to)));
      const isCurrent = block === state.block && key === state.field?.key;
      for (const box of boxes) {
        if (!readOnly) fills.push({ box, token: '--dv-champ', way: 'multiply' });
        if (isCurrent) edges.push({ box, token: '--dv-champ-bord', way: 'edge' });
      }
    }
  }
  return { fills, edges };
}

function findBoxes(caret: CaretController, blocks: readonly number[], onPage: OnPage) {
  const fills: Decoration[] = [];
  const edges: Decoration[] = [];
  const near = new Set(blocks);
  const { found, current } = caret.findState;
  for (const [index, hit] of found.entries()) {
    const at = activeOf(hit);
    // Until the search has run again, what was written since has moved some.
    if (!at || !near.has(at.block) || textAt(caret.crdt, at) !== hit.text) continue;
    const points = new CodePoints(hit.text);
    const boxes = boxesOf(caret.view, at, points.toBytes(hit.from), points.toBytes(hit.to));
    for (const box of onPage(boxes)) {
      const token = index === current ? '--dv-trouve-courant' : '--dv-trouve';
      fills.push({ box, token, way: 'multiply' });
      if (index === current) edges.push({ box, token: '--dv-trouve-bord', way: 'edge' });
    }
  }
  return { fills, edges };
}

function activeOf({ place }: FindHit): Active | undefined {
  if (place.kind === 'body') return { block: place.block, cell: null };
  if (place.kind !== 'cell') return undefined;
  return { block: place.block, cell: { row: place.row, col: place.col } };
}
