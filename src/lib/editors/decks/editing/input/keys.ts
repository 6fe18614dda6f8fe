import { isShortcutKey, typedCharacter } from '#lib/core/keyboard.ts';
import { isHidden, isPlaced } from '../canvas/shapeKinds.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { pressWhileWriting } from './writingKeys.ts';

/** What somebody who may not change anything can still do. */
const READING = /^(Arrow|Home|End|Tab|Enter|Escape)/;

const MODIFIER = /^(Shift|Control|Alt|AltGraph|Meta)$/;

/** What a key does while the canvas has the focus; true when the browser is to leave it alone. */
export function pressKey(editor: PresentationEditor, event: KeyboardEvent): boolean {
  // What a composition does with its keys comes as input.
  if (event.isComposing || event.keyCode === 229 || MODIFIER.test(event.key)) return false;
  const { text, readOnly, input } = editor;
  const key = event.key.length === 1 ? event.key.toLowerCase() : event.key;
  const isShortcut = isShortcutKey(event);
  if (readOnly && !READING.test(key) && !(isShortcut && key === 'a')) return false;
  if (!key.startsWith('Arrow')) input.settle();
  if (pressUndo(editor, event)) return true;
  if (!text) return pressOnShapes(editor, event, key);
  return text.caret ? pressWhileWriting(editor, event, key) : pressOnShapes(editor, event, key);
}

export function pressUndo(editor: PresentationEditor, event: KeyboardEvent): boolean {
  const key = event.key.toLowerCase();
  if (!isShortcutKey(event) || (key !== 'z' && key !== 'y')) return false;
  if (key === 'y' || event.shiftKey) editor.redo();
  else editor.undo();
  return true;
}

function pressOnShapes(editor: PresentationEditor, event: KeyboardEvent, key: string): boolean {
  const { selection, readOnly, input } = editor;
  const { shiftKey } = event;
  const { selected } = selection;
  const isShortcut = isShortcutKey(event);
  if (key === 'Tab' && !isShortcut && !event.altKey) return chooseNext(editor, shiftKey ? -1 : 1);
  if (isShortcut && key === 'a') {
    const { scene } = editor;
    const free = scene.shapes.flatMap((shape, order) =>
      isPlaced(shape) && !isHidden(scene, shape) ? order : [],
    );
    editor.selectShapes(free);
    return true;
  }
  if (isShortcut && key === 'g') {
    if (shiftKey) editor.ungroupSelected();
    else editor.groupSelected();
    return true;
  }
  if (key === 'Escape') {
    if (selected !== undefined) editor.selectShapes([]);
    input.leaves = true;
    return false;
  }
  if (selected === undefined) return false;
  if (key === 'Enter') return editor.writeIn(selected);
  if (readOnly) return false;
  if (isShortcut && key === 'd') {
    editor.duplicateShape();
    return true;
  }
  if (key === 'Delete' || key === 'Backspace') {
    editor.deleteShape();
    return true;
  }
  // The letter itself goes to the field at the caret, which has the focus then.
  if (typedCharacter(event) !== null && editor.writeIn(selected, { atEnd: true })) return false;
  const isPlain = !event.ctrlKey && !event.metaKey && !event.altKey;
  return key.startsWith('Arrow') && isPlain && input.nudging.nudge(key, shiftKey);
}

/** From shape to shape, in the order in which they are drawn; a group is one. */
function chooseNext(editor: PresentationEditor, step: 1 | -1): boolean {
  const { scene, selection, input } = editor;
  const groups = new Set<number>();
  const stops = scene.shapes.flatMap((shape, order) => {
    const [group] = shape.groups ?? [];
    const isKnown = group !== undefined && groups.has(group);
    if (group !== undefined) groups.add(group);
    return isPlaced(shape) && !isHidden(scene, shape) && !isKnown ? order : [];
  });
  const chosen = selection.all;
  const at = stops.findIndex((stop) => chosen.includes(stop));
  // Who has left the shapes, or goes back from the slide itself, leaves the slide.
  const next = input.leaves || (at < 0 && step < 0) ? undefined : stops[at + step];
  if (next === undefined) {
    if (chosen.length > 0) editor.selectShapes([]);
    return false;
  }
  selection.press(next, { shift: false, alt: false });
  editor.render();
  editor.told();
  return true;
}
