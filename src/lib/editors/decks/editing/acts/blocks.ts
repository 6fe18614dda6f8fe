import { changeBlock } from '@dovrane/engines/deck/edit/learning/blocks.ts';
import { removeRecord } from '@dovrane/engines/deck/edit/learning/records.ts';
import { blockAt } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { askBeside, askInBox, askOnSlide } from '@dovrane/engines/deck/edit/slides/askOnSlide.ts';
import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import { insertableBlocks } from '@dovrane/engines/lessons/kinds/insertableBlocks.ts';
import type { InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { isJudgedKind } from '@dovrane/engines/lessons/kinds/judgedKinds.ts';
import { flagIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { select } from './shapes.ts';

// A question stands in the box of a shape, and is written on a card of its own. What the box says comes from there.

/** The id of what a shape of the slide in sight asks. */
export const blockOf = (editor: EditedDeck, shape = -1): string | undefined =>
  blockAt(editor.core, editor.slideUid(), editor.scene.shapes[shape]?.id);

/** False for a shape that asks nothing, and for those who may only look. */
export function openBlock(editor: EditedDeck, shape: number): boolean {
  const block = editor.readOnly ? undefined : blockOf(editor, shape);
  if (block === undefined) return false;
  select(editor, [shape]);
  editor.options.onBlock?.(block);
  return true;
}

/** Puts it on the slide in sight, and opens it. */
export function insertBlock(editor: EditedDeck, kind: InteractiveKind): void {
  const first = isJudgedKind(kind)
    ? { points: 1, ...(kind === 'matching' && { shuffle: true }) }
    : {};
  const category = insertableBlocks.find(({ v }) => v === kind)?.cat;
  // What is only looked at or pressed leaves the places of the slide to what is read.
  const isSmall = category === 'data' || category === 'nav';
  const id = insert(editor, (core, slide) =>
    (isSmall ? askBeside : askOnSlide)(core, slide, kind, first),
  );
  if (id !== '') editor.options.onBlock?.(id);
}

/** In a box of its own. Answers its id; "" when there is no slide for it. */
export const insertInteractive = (editor: EditedDeck, kind: InteractiveKind): string =>
  insert(editor, (core, slide) => askInBox(core, slide, kind));

function insert(editor: EditedDeck, act: (core: OpenDeck, slide: number) => string): string {
  const id = editor.edit(act);
  const shape = editor.scene.shapes.findIndex((_, at) => id !== '' && blockOf(editor, at) === id);
  if (shape >= 0) select(editor, [shape]);
  return id;
}

/** Its box stays. */
export const removeInteractive = (editor: EditedDeck, id: string): boolean =>
  editor.edit((core) => removeRecord(core, 'objects', id));

export const change = (
  editor: EditedDeck,
  id: string,
  kind: InteractiveKind,
  members: LearningRecord,
): boolean => editor.edit((core) => changeBlock(core, id, kind, members));

/** Whether learners may answer once more; nothing for what is neither right nor wrong. */
export function retryOf(editor: EditedDeck, id: string | undefined) {
  const block = editor.core.now.blockTexts.blocks().find((one) => one['id'] === id);
  const kind = textIn(block?.['kind']);
  if (!block || id === undefined || !isJudgedKind(kind)) return undefined;
  const isAllowed = flagIn(block['allowRetry']);
  return {
    isAllowed,
    toggle: () => change(editor, id, kind, { allowRetry: !isAllowed }),
  };
}

export interface BlocksOfSlide {
  slide: number;
  objects: { id: string; kind: string; question?: string; label?: string }[];
}

/** What is asked on each slide, in their order. What belongs to none is left out. */
export function blocksBySlide(
  blocks: readonly LearningRecord[],
  slideOf: (uid: string) => number,
): BlocksOfSlide[] {
  const placed = blocks.flatMap(({ id, kind, link, question, label }) => {
    const cut = textIn(link).lastIndexOf('/');
    const slide = cut < 0 ? -1 : slideOf(textIn(link).slice(0, cut));
    if (slide < 0 || !id) return [];
    const said = {
      ...(question != null && { question: textIn(question) }),
      ...(label != null && { label: textIn(label) }),
    };
    return { slide, object: { id: textIn(id), kind: textIn(kind), ...said } };
  });
  return [...Map.groupBy(placed, ({ slide }) => slide)]
    .map(([slide, all]) => ({ slide, objects: all.map(({ object }) => object) }))
    .toSorted((one, other) => one.slide - other.slide);
}
