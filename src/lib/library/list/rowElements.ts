import { drawNow } from '@dovrane/ui';

/** Rows and tiles say in the document which row they are; what is asked of them goes by that. */

export function keyAt(target: EventTarget | null): string | undefined {
  const row = target instanceof Element ? target.closest<HTMLElement>('[data-select-id]') : null;
  return row?.dataset['selectId'];
}

/** In the order of the list. */
export const rowElements = (list: Element) => [
  ...list.querySelectorAll<HTMLElement>('[data-select-id]'),
];

export const rowElement = (list: Element, key: string) =>
  list.querySelector<HTMLElement>(`[data-select-id="${CSS.escape(key)}"]`);

/** What has the focus when a row does: the link of its name or, where it leads nowhere, its check box. */
export const focusTargetOf = (row: Element | null) =>
  row?.querySelector<HTMLElement>('a[href]') ??
  row?.querySelector<HTMLElement>('input[type="checkbox"]');

export function focusRow(list: Element, key: string): void {
  const row = rowElement(list, key);
  if (row) drawNow([row]);
  focusTargetOf(row)?.focus();
}
