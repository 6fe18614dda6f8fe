import { hasLayer } from '@dovrane/ui/dialogs/hasLayer.ts';

export type TodayCommand = 'next' | 'previous' | 'run' | 'logHabit';

/** Where the focus is: nowhere yet, in the page, on one of its rows, or in a habit. */
export interface Focused {
  inMain: boolean;
  onRow: boolean;
  inHabit: boolean;
}

type KeyPress = Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'metaKey' | 'altKey' | 'shiftKey'>;

/** The arrows scroll the page until somebody has come to its rows. */
export function commandOf(
  press: KeyPress,
  { inMain, onRow, inHabit }: Focused,
): TodayCommand | null {
  const { key, ctrlKey, metaKey, altKey, shiftKey } = press;
  if (!inMain || ctrlKey || metaKey || altKey || shiftKey) return null;
  const letter = key.toLowerCase();
  if (letter === 'j' || (onRow && key === 'ArrowDown')) return 'next';
  if (letter === 'k' || (onRow && key === 'ArrowUp')) return 'previous';
  if (letter === 'h' && inHabit) return 'logHabit';
  return key === 'Enter' && onRow ? 'run' : null;
}

const ROW = '[data-today-row]';
const HABIT = '[data-today-habit]';
const ACT = '.today-act, .now-card__go';

/** The keys of the page. Whoever writes, or looks at something above it, means other things by them. */
export function todayKeydown(event: KeyboardEvent, page: HTMLElement): void {
  const focused = document.activeElement;
  const isWriting = focused?.matches('input, textarea, select, [contenteditable]') ?? false;
  if (event.defaultPrevented || isWriting || hasLayer()) return;
  const command = commandOf(event, {
    // Whoever has just come has the focus around the page.
    inMain: !focused || focused.contains(page) || page.contains(focused),
    onRow: focused?.matches(ROW) ?? false,
    inHabit: Boolean(focused?.closest(HABIT)),
  });
  const acts = {
    next: () => moveFocus(page, 1),
    previous: () => moveFocus(page, -1),
    run: () => pressAct(ROW),
    logHabit: () => pressAct(HABIT),
  };
  if (command && acts[command]()) event.preventDefault();
}

/** To the next row, or to the one before; from outside the rows to the first. Answers whether it moved. */
function moveFocus(page: HTMLElement, by: 1 | -1): boolean {
  // Those in folded sections are not there for anybody.
  const rows = [...page.querySelectorAll<HTMLElement>(ROW)].filter((row) => row.checkVisibility());
  const at = rows.findIndex((row) => row.contains(document.activeElement));
  const row = at < 0 && by < 0 ? undefined : rows[at + by];
  row?.focus();
  return row !== undefined;
}

/** Presses what a row, or the card, has to press. Answers whether there was something. */
function pressAct(within: string): boolean {
  const act = document.activeElement?.closest(within)?.querySelector<HTMLElement>(ACT);
  act?.click();
  return Boolean(act);
}
