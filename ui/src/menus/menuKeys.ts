import { cycleIndex } from '../text/cycleIndex.ts';
import { foldDiacritics } from '../text/foldDiacritics.ts';

/** Letters typed within this time of each other make one word. */
const WORD_MS = 600;

/** Follows the keys pressed on the entries of an open menu; those in a field within it are the field's. */
export function menuKeys(): (event: KeyboardEvent, menu: HTMLElement) => void {
  let word = '';
  let typedAt = 0;

  function typeAhead(event: KeyboardEvent, entries: HTMLElement[], from: number) {
    if (event.timeStamp - typedAt > WORD_MS) word = '';
    typedAt = event.timeStamp;
    word += foldDiacritics(event.key);
    // The same letter again goes on to the next entry that begins with it.
    const again = [...word].every((letter) => letter === word[0]);
    const start = again ? from + 1 : from;
    const ordered = [...entries.slice(Math.max(0, start)), ...entries.slice(0, Math.max(0, start))];
    return ordered.find((entry) =>
      foldDiacritics(entry.textContent.trim()).startsWith(again ? word.charAt(0) : word),
    );
  }

  return (event, menu) => {
    const entries = entriesOf(menu);
    const from = entries.findIndex((entry) => entry === event.target);
    const entry = entries[from];
    if ((!entry && event.target !== menu) || event.ctrlKey || event.metaKey || event.altKey) return;
    const { key } = event;

    const back = wayBack(key, entry);
    if (key.length > 1) word = '';

    if (back) back.click();
    else if (opens(key, entry)) entry?.click();
    else if (key === 'ArrowDown' || key === 'ArrowUp') {
      entries[cycleIndex(from, entries.length, key)]?.focus();
    } else if (key === 'Home') entries[0]?.focus();
    else if (key === 'End') entries.at(-1)?.focus();
    else if (key.length === 1 && key !== ' ') typeAhead(event, entries, from)?.focus();
    else return;
    event.preventDefault();
  };
}

/** Moves the focus into a menu that has opened: to the current choice, else to the first or the last entry. */
export function enterMenu(menu: HTMLElement, end: 'first' | 'last' = 'first'): void {
  const focused = document.activeElement;
  if (focused !== menu && menu.contains(focused)) return;
  const entries = entriesOf(menu);
  const current = entries.find((entry) => entry.matches('[role=menuitemradio][aria-checked=true]'));
  (current ?? entries.at(end === 'first' ? 0 : -1) ?? menu).focus();
  if (entries.length === 0) enterWhenFilled(menu, end);
}

/** The entries are on their way; whoever has gone on meanwhile is left alone. */
function enterWhenFilled(menu: HTMLElement, end: 'first' | 'last'): void {
  const filling = new MutationObserver(() => {
    filling.disconnect();
    requestAnimationFrame(() => {
      if (document.activeElement === menu) enterMenu(menu, end);
    });
  });
  filling.observe(menu, { childList: true, subtree: true });
}

/** Those of a popover within the menu are not its own. */
function entriesOf(menu: HTMLElement): HTMLElement[] {
  return [...menu.querySelectorAll<HTMLElement>('[role^="menuitem"]')].filter(
    (entry) => entry.closest('[popover]') === menu && entry.checkVisibility(),
  );
}

/** Where a key activates the entry though the platform would not. */
function opens(key: string, entry: HTMLElement | undefined): boolean {
  if (!entry) return false;
  return key === 'ArrowRight' ? entry.ariaHasPopup === 'menu' : key === ' ' && entry.matches('a');
}

/** Out of the entries under another: the first entry there leads back. */
function wayBack(key: string, entry: HTMLElement | undefined): HTMLElement | null | undefined {
  if (key !== 'Escape' && key !== 'ArrowLeft') return null;
  return entry?.closest('[data-drilled]')?.querySelector<HTMLElement>('[role^="menuitem"]');
}
