import { Plugin } from '@tiptap/pm/state';

/**
 * "Select all" in a field of a block means the field. It lies within the larger text of the lesson, all of which browsers would
 * choose, and the next key would delete.
 */
export const fieldSelection = new Plugin({
  view({ dom }) {
    let isPointing = false;
    const follow = ({ type, button }: PointerEvent) => {
      isPointing = type === 'pointerdown' && button === 0;
    };
    const keep = (event: Event) => {
      const field = dom.ownerDocument.activeElement;
      if (isPointing || !field?.matches('[data-field]') || !dom.contains(field)) return;
      if (event.target instanceof Node && field.contains(event.target)) return;
      event.preventDefault();
      dom.ownerDocument.getSelection()?.selectAllChildren(field);
    };
    const own = new AbortController();
    const { signal } = own;
    for (const type of ['pointerdown', 'pointerup', 'pointercancel'] as const)
      dom.ownerDocument.addEventListener(type, follow, { signal, capture: true });
    dom.addEventListener('selectstart', keep, { signal });
    return { destroy: () => own.abort() };
  },
});
