import { isShortcutKey } from '#lib/core/keyboard.ts';
import { hasLayer } from '@dovrane/ui';

interface PageKeys {
  /** The field that finds something on this page. */
  search: () => HTMLElement | null | undefined;
  toggleShortcuts: () => void;
  /** Takes the latest act back; false when there is none. */
  undo: () => boolean;
}

/** The keys of the whole page. Whoever types, or looks at something above the page, means other things by them. */
export function pageKeys({ search, toggleShortcuts, undo }: PageKeys) {
  return (event: KeyboardEvent): void => {
    const { key, target, defaultPrevented } = event;
    const inLayer = target instanceof Element && target.closest('[popover], dialog') !== null;
    if (defaultPrevented || inLayer || hasLayer()) return;
    if (isShortcutKey(event)) {
      const field = key.toLowerCase() === 'f' && !event.shiftKey ? search() : undefined;
      if (field) {
        event.preventDefault();
        field.focus();
        if (field instanceof HTMLInputElement) field.select();
      } else if (key.toLowerCase() === 'z' && !event.shiftKey && !isWriting(target) && undo()) {
        event.preventDefault();
      }
    } else if (key === '?' && !isWriting(target)) {
      event.preventDefault();
      toggleShortcuts();
    }
  };
}

const isWriting = (target: EventTarget | null) =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('textarea, input:not([type="checkbox"])'));
