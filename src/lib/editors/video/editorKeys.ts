import { isShortcutKey } from '#lib/core/keyboard.ts';
import type { VideoEditing } from './editing.svelte.ts';
import type { Playback } from './playback/createPlayback.ts';

/** Whoever types or chooses there needs the keys. */
const TAKES_KEYS =
  'input:not([type="range"]), textarea, select, [contenteditable]:not([contenteditable="false"]), [popover] *';
/** Space presses them; not so what stands on the timeline, which is chosen as it takes the focus. */
const PRESSED_BY_SPACE = 'button:not([data-thing]), a, summary';

/** Does what a key stands for in the editor; what nobody asked for is left to the browser. */
export function handleEditorKey(
  event: KeyboardEvent,
  editing: VideoEditing,
  playback: Playback,
): void {
  const { target } = event;
  if (event.defaultPrevented || (target instanceof Element && target.matches(TAKES_KEYS))) return;
  const act = actOf(event, editing, playback);
  if (!act) return;
  if (event.key === ' ' && target instanceof Element && target.closest(PRESSED_BY_SPACE)) return;
  event.preventDefault();
  act();
}

function actOf(
  event: KeyboardEvent,
  editing: VideoEditing,
  playback: Playback,
): (() => void) | undefined {
  const { key, shiftKey, altKey } = event;
  if (altKey) return undefined;
  if (isShortcutKey(event)) {
    switch (key.toLowerCase()) {
      case 'z':
        return () => (shiftKey ? editing.redo() : editing.undo());
      case 'y':
        return () => editing.redo();
      case 'c':
        return () => editing.copy();
      case 'v':
        return () => editing.paste();
      case 'd':
        return () => editing.duplicate();
      default:
        return undefined;
    }
  }
  const step = shiftKey ? 5 : 0.5;
  switch (key) {
    case ' ':
      return () => playback.toggle();
    case 'ArrowLeft':
      return () => playback.seek(editing.playhead - step);
    case 'ArrowRight':
      return () => playback.seek(Math.min(editing.playhead + step, editing.length));
    case 'Backspace':
    case 'Delete':
      return () => editing.remove();
    case 's':
    case 'S':
      return () => editing.split();
    default:
      return undefined;
  }
}
