import type { SceneRun, SceneShape } from '@dovrane/engines/deck/scene.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { CommonLook } from '../text/commonLook.ts';

/** What a change of the text would reach: the chosen letters, or all in the chosen shapes. */
export interface ChosenText {
  runs: Chosen[];
  paragraphs: { shape: SceneShape; para: number }[];
}

interface Chosen {
  shape: SceneShape;
  para: number;
  run: Pick<SceneRun, 't'> & CommonLook;
}

type Editor = Pick<PresentationEditor, 'scene' | 'view' | 'selectedShapes'> & {
  text?: Pick<
    NonNullable<PresentationEditor['text']>,
    'caret' | 'selectionRunSegments' | 'selectionParagraphs' | 'caretRunChar' | 'look'
  >;
};

export function chosenText(editor: Editor): ChosenText | null {
  const { text, scene, view } = editor;
  if (!text) return null;
  if (!text.caret) return textOf(editor.selectedShapes.map((at) => scene.shapes[at]));
  const all = scene.shapes.flatMap(runsOf);
  const pieces = text.selectionRunSegments(...view);
  const atCaret = all[text.caretRunChar(...view)?.run ?? -1];
  const coming = atCaret ? [{ ...atCaret, run: { ...atCaret.run, ...text.look(...view) } }] : [];
  return {
    runs: pieces.length > 0 ? pieces.flatMap(({ run }) => all[run] ?? []) : coming,
    paragraphs: text.selectionParagraphs(...view).flatMap(({ shape, para }) => {
      const own = scene.shapes[shape];
      return own ? { shape: own, para } : [];
    }),
  };
}

function textOf(shapes: readonly (SceneShape | undefined)[]): ChosenText | null {
  const written = shapes.flatMap((shape) => (shape?.paras && shape.img === undefined ? shape : []));
  if (written.length === 0) return null;
  return {
    runs: written.flatMap(runsOf),
    paragraphs: written.flatMap((shape) => (shape.paras ?? []).map((_, para) => ({ shape, para }))),
  };
}

const runsOf = (shape: SceneShape): Chosen[] =>
  (shape.paras ?? []).flatMap((runs, para) => runs.map((run) => ({ shape, para, run })));
