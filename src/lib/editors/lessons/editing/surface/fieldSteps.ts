import { Plugin } from '@tiptap/pm/state';
import { tick } from 'svelte';
import { showStep } from '../blockEditors/editable.ts';
import type { Steps } from '../view/editorKeys.ts';

/**
 * Back and forth in a field of a block are steps of the lesson, as everywhere in its text. Browsers know the letters of one field
 * only, and lose them when an item was added or others wrote there.
 */
export const fieldSteps = (steps: Steps): Plugin =>
  new Plugin({
    view(view) {
      async function onKey(event: KeyboardEvent) {
        const { target: field } = event;
        const step = stepOf(event);
        if (!step || !(field instanceof HTMLElement) || !field.matches('[data-field]')) return;
        event.preventDefault();
        const block = field.closest('.be-editor');
        const fields = () => [...(block?.querySelectorAll<HTMLElement>('[data-field]') ?? [])];
        const at = fields().indexOf(field);
        steps[step]();
        await tick();
        if (field.isConnected) return showStep(field);
        // Its item is gone: one goes on before it.
        if (block?.isConnected) fields()[Math.max(at - 1, 0)]?.focus();
        else view.focus();
      }
      view.dom.addEventListener('keydown', onKey);
      return { destroy: () => view.dom.removeEventListener('keydown', onKey) };
    },
  });

/** Which way somebody wants to go. */
export function stepOf({ key, ctrlKey, metaKey, shiftKey, altKey }: KeyboardEvent) {
  if (altKey || ctrlKey === metaKey) return undefined;
  const letter = key.toLowerCase();
  if (letter === 'z') return shiftKey ? 'redo' : 'undo';
  return letter === 'y' ? 'redo' : undefined;
}
