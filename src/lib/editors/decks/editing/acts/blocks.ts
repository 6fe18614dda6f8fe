import { blockAt } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import { askOnSlide } from '@dovrane/engines/deck/edit/slides/askOnSlide.ts';
import type { InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { isJudgedKind } from '@dovrane/engines/lessons/kinds/judgedKinds.ts';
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
  const id = editor.edit((core, slide) => askOnSlide(core, slide, kind, first));
  const { shapes } = editor.scene;
  openBlock(
    editor,
    shapes.findIndex((_, shape) => id !== '' && blockOf(editor, shape) === id),
  );
}
