import { blockText, type TrueAndFalse } from '../../../lessons/blocks/blockText.ts';
import { textIn } from '../../../lessons/kinds/members.ts';
import type { LearningRecord } from '../../read/learningLayer.ts';
import type { SceneShape } from '../../scene.ts';
import { isBlockNode } from '../held/heldBlocks.ts';
import { blocksNow, NODES } from './learningNow.ts';

// Who looks at a slide, but cannot answer there, reads what it asks in the box of the question. Nobody writes there by hand.

type Texts = ReadonlyMap<string, readonly string[]>;
const NONE: Texts = new Map();

export interface BlockTexts {
  /** All blocks of the deck, with all that they say about themselves. */
  blocks: () => readonly LearningRecord[];
  /** Line by line, by the ids of the shapes in which they stand; none for a question that nobody has written yet. */
  on: (slide: string) => Texts;
  /** Whether one of these nodes holds something of a block. */
  isOf: (changed: ReadonlySet<string>) => boolean;
}

export function blockTexts(
  reader: Parameters<typeof blocksNow>[0],
  trueAndFalse: () => TrueAndFalse | undefined,
): BlockTexts {
  let blocks: readonly LearningRecord[] | undefined;
  let known: Map<string, Map<string, string[]>> | undefined;
  const isOf = (changed: ReadonlySet<string>) =>
    changed.has(NODES.objects) || [...changed].some(isBlockNode);
  reader.changes.onChange((changed) => {
    if (isOf(changed)) blocks = known = undefined;
  });
  const blocksOnce = () => (blocks ??= blocksNow(reader));
  return {
    blocks: blocksOnce,
    isOf,
    on: (slide) => (known ??= textsIn(blocksOnce(), trueAndFalse())).get(slide) ?? NONE,
  };
}

function textsIn(
  blocks: readonly LearningRecord[],
  trueAndFalse: TrueAndFalse | undefined,
): Map<string, Map<string, string[]>> {
  const texts = new Map<string, Map<string, string[]>>();
  for (const block of blocks) {
    const link = textIn(block['link']);
    const cut = link.lastIndexOf('/');
    const lines = blockText(block, trueAndFalse);
    if (cut < 0) continue;
    const slide = link.slice(0, cut);
    texts.set(slide, (texts.get(slide) ?? new Map()).set(link.slice(cut + 1), lines));
  }
  return texts;
}

/** In hundredths of a point, as large as players write it. */
export const blockTextSize = ([, height]: readonly [number, number]): number =>
  Math.round((height / 12_700 / 40) * 2) * 50;

/** Lists of a shape with an entry for each paragraph: as its first one has it, but without a bullet of its own. */
const BY_PARAGRAPH: Readonly<Record<string, unknown>> = {
  pa: undefined,
  rtl: undefined,
  lsp: undefined,
  spb: undefined,
  spa: undefined,
  bulc: undefined,
  lk: 0,
  ml: 0,
  ind: 0,
  bul: '',
};

/** A shape that says this, as small as it must be. */
export function sayInShape(shape: SceneShape, lines: readonly string[], sz: number): void {
  delete shape.spfit;
  if (lines.length === 0) {
    shape.awaits = 'question';
    return;
  }
  const { b: _, ...look } = shape.paras?.[0]?.[0] ?? {};
  shape.paras = lines.map((t, at) => [{ ...look, t, sz, ...(at === 0 && { b: 1 as const }) }]);
  for (const [name, own] of Object.entries(BY_PARAGRAPH)) {
    const list: unknown = Reflect.get(shape, name);
    if (Array.isArray(list))
      Reflect.set(
        shape,
        name,
        lines.map(() => own ?? list[0]),
      );
  }
  shape.fscale = 100_000;
  delete shape.awaits;
}
