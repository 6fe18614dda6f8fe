import type { SharedText } from './editor.ts';

/**
 * The area's own undo would take back what others wrote: the history of the shared text takes its place. Answers what is
 * to be told where a change of the text ends; `moved` hears it when that is the person's own undo.
 */
export function shareHistory(
  area: HTMLTextAreaElement,
  { undo, redo }: SharedText,
  moved: (at: number) => void,
): (end: number) => void {
  let isMoving = false;

  function step(move: () => boolean) {
    // The text may tell of the change before or after this.
    isMoving = true;
    if (!move()) isMoving = false;
  }

  function press(event: KeyboardEvent) {
    const key = event.key.toLowerCase();
    const isHistory = (event.ctrlKey || event.metaKey) && !event.altKey && /^[yz]$/.test(key);
    if (!isHistory || !undo || !redo) return;
    event.preventDefault();
    step(key === 'y' || event.shiftKey ? redo : undo);
  }

  /** From a menu, or by shaking a phone. */
  function enter(event: InputEvent) {
    if (!undo || !redo || !event.inputType.startsWith('history')) return;
    event.preventDefault();
    step(event.inputType === 'historyRedo' ? redo : undo);
  }

  area.addEventListener('keydown', press);
  area.addEventListener('beforeinput', enter);
  return (end) => {
    if (isMoving) moved(end);
    isMoving = false;
  };
}
