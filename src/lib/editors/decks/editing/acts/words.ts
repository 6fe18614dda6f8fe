import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { deleteText, insertText, runText } from '@dovrane/engines/deck/edit/text/editText.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { pickPictures } from '#lib/core/pickFiles.ts';
import type { EditedDeck } from '../editedDeck.ts';
import type { EditedSlide } from '../slideView.ts';
import type { CanvasTextEditor, TextOutcome } from '../text/canvasTextEditor.ts';
import { addImageFile } from './addFiles.ts';
import { blockOf, openBlock } from './blocks.ts';
import { select } from './shapes.ts';

export type TextAct = (text: CanvasTextEditor, on: EditedSlide) => TextOutcome;

const hasText = (shape: SceneShape | undefined) => Boolean(shape?.paras?.length) && !shape?.img;

const isEmpty = (shape: SceneShape | undefined) =>
  (shape?.paras ?? []).flat().every(({ t }) => t === '');

/** Puts the caret into a shape; false when it holds no text. The place of a picture asks for one, and a question is opened. */
export function writeIn(
  editor: EditedDeck,
  shape: number,
  { all = false, atEnd = false } = {},
): boolean {
  const { text, scene, selection, input } = editor;
  if (scene.shapes[shape]?.awaits === 'picture' && !atEnd && !editor.readOnly) {
    select(editor, [shape]);
    void pickPictures().then(([file]) => file && addImageFile(editor, file, { w: 0, h: 0 }));
    return true;
  }
  if (blockOf(editor, shape) !== undefined) return !atEnd && openBlock(editor, shape);
  if (!text || !hasText(scene.shapes[shape]) || scene.shapes[shape]?.locked) return false;
  selection.choose([shape]);
  text.leave();
  text.caret = { shape, para: 0, byte: 0 };
  if (all || atEnd) text.selectAll(...editor.view);
  if (atEnd) text.clearAnchor();
  input.focus();
  input.showFocus();
  editor.render();
  editor.told();
  return true;
}

/** Whether a click anywhere on a shape is meant for what it holds: cells, empty places, and boxes that show nothing else. */
export function isForText(shape: SceneShape | undefined): boolean {
  if (shape?.awaits === 'picture') return true;
  if (!shape || !hasText(shape)) return false;
  return shape.cell !== undefined || (isEmpty(shape) && !shape.fill && !shape.line && !shape.grad);
}

/** Does something with the text at the caret, or with all text of the shapes that are chosen. */
export function editText(editor: EditedDeck, act: TextAct): boolean {
  const { text, selection } = editor;
  if (!text) return false;
  const on = (): EditedSlide => [editor.core, editor.current, ...editor.view];
  const shapes = selection.all.filter(
    (shape) => hasText(editor.scene.shapes[shape]) && blockOf(editor, shape) === undefined,
  );
  const [only] = shapes;
  // Where nothing is written yet, it is meant for what comes.
  if (
    !text.caret &&
    only !== undefined &&
    shapes.length === 1 &&
    isEmpty(editor.scene.shapes[only])
  )
    editor.writeIn(only);
  if (text.caret) {
    const isEdited = editor.edit(() => act(text, on()) === 'edited');
    if (!isEdited) editor.told();
    return isEdited;
  }
  if (shapes.length === 0) return false;
  return editor.edit(() => {
    const outcomes = shapes.map((shape) => {
      text.caret = { shape, para: 0, byte: 0 };
      text.selectAll(...editor.view);
      return act(text, on());
    });
    text.leave();
    return outcomes.includes('edited');
  });
}

/** The paragraphs at the caret, or all of the shapes that are chosen, by one run each. */
export function editParagraphs(
  editor: EditedDeck,
  act: (core: OpenDeck, slide: number, run: number) => boolean,
): boolean {
  const { text, view, selection, scene } = editor;
  const runs = text?.caret
    ? text.selectionParagraphs(...view).map(({ run }) => run)
    : selection.all.flatMap((shape) =>
        blockOf(editor, shape) === undefined ? firstRunsOf(scene.shapes, shape) : [],
      );
  if (runs.length === 0) return false;
  return editor.edit((core, slide) => runs.map((run) => act(core, slide, run)).some(Boolean));
}

/** Runs are numbered across the slide. */
function firstRunsOf(shapes: readonly SceneShape[], shape: number): number[] {
  let run = shapes.slice(0, shape).flatMap(({ paras = [] }) => paras.flat()).length;
  return (shapes[shape]?.paras ?? []).map((runs) => {
    const first = run;
    run += runs.length;
    return first;
  });
}

/** The whole text of a run. */
export function setRunText(editor: EditedDeck, run: number, text: string): boolean {
  return editor.edit((core, slide) => {
    const before = [...runText(core, slide, run)].length;
    const isDeleted = before > 0 && deleteText(core, slide, run, 0, before);
    return (text !== '' && insertText(core, slide, run, 0, text) !== undefined) || isDeleted;
  });
}
