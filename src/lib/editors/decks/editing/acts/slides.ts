import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import {
  addSlide as putSlide,
  addSlideAfter,
} from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { placeIn } from '../canvas/shapeSelection.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { caretAfterStep } from '../text/caretAfterStep.ts';
import type { TextCaret } from '../text/caretInText.ts';

export function goto(editor: EditedDeck, slide: number): void {
  const { input, preview, text, selection, slideCount } = editor;
  const next = Math.min(Math.max(0, slide), Math.max(0, slideCount - 1));
  if (next === editor.current) return;
  input.settle();
  preview.stop();
  text?.leave();
  selection.hover = undefined;
  editor.current = next;
  input.showFocus();
  editor.render();
  editor.told();
}

/** Keeps slide, shapes and caret where they were while the deck has changed. */
export function follow(editor: EditedDeck, key: string): void {
  const { slides, selection, text, current } = editor;
  const before = slides.held(key);
  const place = slides.keys.indexOf(key);
  editor.current = place < 0 ? Math.max(0, Math.min(current, slides.count - 1)) : place;
  slides.renew(editor.current);
  const { shapes } = editor.scene;
  if (place < 0) {
    text?.leave();
    return;
  }
  if (!before || before.shapes === shapes) return;
  selection.follow(before.shapes, shapes);
  if (!text?.caret) return;
  const shape = placeIn(before.shapes, text.caret.shape, shapes);
  if (shape === undefined) text.leave();
  else text.caret = withinText({ ...text.caret, shape }, shapes[shape]);
}

/** Where the text ends now, the caret can go no further. */
function withinText(caret: TextCaret, { paras = [] }: Partial<SceneShape> = {}): TextCaret {
  const para = Math.min(caret.para, Math.max(0, paras.length - 1));
  const words = (paras[para] ?? []).map(({ t }) => t).join('');
  const length = new TextEncoder().encode(words).length;
  return { ...caret, para, byte: para < caret.para ? length : Math.min(caret.byte, length) };
}

/** Behind the slide in sight; "" takes the layout that it has. */
export function addSlide(editor: EditedDeck, layoutId: string): boolean {
  const here = editor.slideUid();
  const added = editor.edit((core) =>
    layoutId ? putSlide(core, here, layoutId) : addSlideAfter(core, here),
  );
  if (added) editor.goto(editor.slideIndexOfUid(added));
  return added !== '';
}

/** Goes to where something has changed, if that is not in sight. */
export function takeBack(editor: EditedDeck, act: (core: OpenDeck) => boolean): boolean {
  const { input, readOnly, slides, core, text, scene: old } = editor;
  if (readOnly) return false;
  input.settle();
  const written = old.shapes[text?.caret?.shape ?? -1];
  const before = slides.revisions();
  const keys = [...slides.keys];
  if (!act(core)) return false;
  editor.changed();
  const now = editor.scene.shapes[text?.caret?.shape ?? -1];
  const place = written && now && caretAfterStep(written, now);
  if (place) {
    text?.moveTo(place);
    editor.render();
    editor.told();
  }
  // When slides come, the numbers of all others may have changed too.
  const come = slides.keys.flatMap((key, slide) => (keys.includes(key) ? [] : slide));
  const revisions = slides.revisions();
  const changed =
    come.length > 0
      ? come
      : slides.keys.flatMap((key, slide) =>
          revisions[slide] === before[keys.indexOf(key)] ? [] : slide,
        );
  const [first] = changed;
  if (first !== undefined && !changed.includes(editor.current)) editor.goto(first);
  return true;
}
