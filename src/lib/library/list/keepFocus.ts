import { focusTargetOf, keyAt, rowElement } from './rowElements.ts';

/**
 * Attaches to the rows of a list. When the row that has the focus leaves, as after a deletion, the one that takes its
 * place gets it: whoever works by keyboard goes on where they were.
 */
export function keepFocus(keys: () => readonly string[]) {
  return (list: HTMLElement): (() => void) => {
    /** The row that has the focus, and those that followed it. */
    let held: { element: Element; following: readonly string[] } | undefined;

    const hold = (element: Element, key: string) => {
      const all = keys();
      held = { element, following: all.slice(all.indexOf(key) + 1) };
    };

    function take({ target }: FocusEvent) {
      const key = keyAt(target);
      const element = key === undefined ? null : rowElement(list, key);
      held = undefined;
      if (key !== undefined && element) hold(element, key);
    }

    function lose() {
      // Later: a row that is removed loses the focus as well.
      setTimeout(() => {
        if (held?.element.isConnected && !list.contains(document.activeElement)) held = undefined;
      });
    }

    function pass() {
      if (!held) return;
      if (held.element.isConnected) {
        hold(held.element, keyAt(held.element) ?? '');
      } else if (!document.activeElement || document.activeElement === document.body) {
        const left = new Set(keys());
        const next = held.following.find((key) => left.has(key)) ?? keys().at(-1);
        const row = next === undefined ? null : rowElement(list, next);
        focusTargetOf(row)?.focus({ preventScroll: true });
      }
    }

    const changes = new MutationObserver(pass);
    changes.observe(list, { childList: true, subtree: true });
    list.addEventListener('focusin', take);
    list.addEventListener('focusout', lose);
    return () => {
      changes.disconnect();
      list.removeEventListener('focusin', take);
      list.removeEventListener('focusout', lose);
    };
  };
}
