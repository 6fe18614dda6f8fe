import { untrack } from 'svelte';

/**
 * Attaches to a field that takes the focus when it is drawn, with its whole text selected if wished. What listens to
 * the focus may read more: that does not bring the focus back when it changes.
 */
export function takesFocus(when: () => boolean, selects: () => boolean = () => false) {
  return (element: HTMLElement): void => {
    // A dialog that opens later looks for this mark.
    element.autofocus = when();
    if (!element.autofocus) return;
    const all = selects();
    untrack(() => {
      element.focus();
      if (all && 'select' in element && typeof element.select === 'function') element.select();
    });
  };
}
