import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import { isShortcutKey, typedCharacter } from '#lib/core/keyboard.ts';
import type { EditedSlide } from '../slideView.ts';
import type { CanvasTextEditor, TextMark, TextOutcome } from './canvasTextEditor.ts';
import { endOf, placeBeside, START, type Step } from './caretMoves.ts';
import { inOrder, pointsOf, type TextPlace } from './textPlaces.ts';

/** On these systems Alt and an arrow go from word to word; elsewhere they go back to the page before. */
const isApple = () => /mac|iphone|ipad/i.test(navigator.platform);

export type TextKey = Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'metaKey' | 'altKey' | 'shiftKey'> &
  Partial<Pick<KeyboardEvent, 'getModifierState'>>;

const MARKS: Readonly<Record<string, TextMark>> = { b: 'bold', i: 'italic', u: 'underline' };

/** `own` are the paragraphs of the shape that holds the caret. */
export function pressTextKey(
  text: CanvasTextEditor,
  on: EditedSlide,
  own: readonly LaidParagraph[],
  event: TextKey,
): TextOutcome {
  const [core, slide, ...view] = on;
  const { key, shiftKey, altKey } = event;
  const isShortcut = isShortcutKey(event);
  const byWord = isShortcut || altKey;
  // Who writes from right to left goes on to the left.
  const { rightToLeft } = own.find(({ para }) => para === text.caret?.para) ?? {};
  if (altKey && !isApple() && key.startsWith('Arrow')) return null;
  switch (key) {
    case 'ArrowLeft':
      return step(text, own, rightToLeft ? 1 : -1, { extend: shiftKey, byWord });
    case 'ArrowRight':
      return step(text, own, rightToLeft ? -1 : 1, { extend: shiftKey, byWord });
    case 'Home':
      return toEdge(text, own, -1, { extend: shiftKey, ofAll: isShortcut });
    case 'End':
      return toEdge(text, own, 1, { extend: shiftKey, ofAll: isShortcut });
    case 'Enter': {
      core.history.step();
      if (shiftKey) return text.replaceSelected(...on, '\v');
      const isDeleted = text.deleteSelected(core, slide, ...view);
      return text.splitAtCaret(...on) ?? (isDeleted ? 'edited' : null);
    }
    case 'Backspace':
      return erase(text, on, own, { step: -1, byWord });
    case 'Delete':
      return erase(text, on, own, { step: 1, byWord });
    default:
  }
  const mark = isShortcut && !altKey ? MARKS[key.toLowerCase()] : undefined;
  if (mark) {
    core.history.step();
    return text.applyFormat(...on, mark);
  }
  const letter = typedCharacter(event);
  if (letter === null) return null;
  core.history.step(true);
  return text.replaceSelected(...on, letter);
}

interface Move {
  extend: boolean;
  byWord?: boolean;
  /** Of the whole text, not of the paragraph. */
  ofAll?: boolean;
}

function step(
  text: CanvasTextEditor,
  own: readonly LaidParagraph[],
  to: Step,
  { extend, byWord = false }: Move,
): TextOutcome {
  if (!leaveSelection(text, to, extend) && text.caret) {
    text.moveTo(placeBeside(own, text.caret, to, byWord), extend);
  }
  return 'moved';
}

/** What is chosen is left on the side to which one goes. */
function leaveSelection(text: CanvasTextEditor, to: Step, extend: boolean): boolean {
  const range = extend ? undefined : text.selection();
  if (range) text.moveTo(to === 1 ? range.end : range.start);
  return range !== undefined;
}

function toEdge(
  text: CanvasTextEditor,
  own: readonly LaidParagraph[],
  to: Step,
  { extend, ofAll = false }: Move,
): TextOutcome {
  const edge = (): TextPlace => {
    if (ofAll) return to === 1 ? endOf(own) : START;
    const paragraph = own.find(({ para }) => para === text.caret?.para);
    const byte = paragraph && to === 1 ? pointsOf(paragraph).byteLength : 0;
    return { para: text.caret?.para ?? 0, byte };
  };
  if (ofAll || !leaveSelection(text, to, extend)) text.moveTo(edge(), extend);
  return 'moved';
}

/** What is chosen, else what stands beside the caret; at the edge of a paragraph, its end. */
function erase(
  text: CanvasTextEditor,
  on: EditedSlide,
  own: readonly LaidParagraph[],
  { step, byWord }: { step: Step; byWord: boolean },
): TextOutcome {
  const [core, slide] = on;
  const { caret } = text;
  if (!caret) return null;
  const { para, byte } = caret;
  const next = placeBeside(own, caret, step, byWord);
  const isAtEdge = next.para !== para || next.byte === byte;
  const chosen = text.selection();
  const range = chosen ?? inOrder({ para, byte }, next);
  core.history.step(true);
  if (text.deleteSelection(core, slide, own, range, chosen ? -1 : step)) return 'edited';
  return isAtEdge ? 'moved' : null;
}
