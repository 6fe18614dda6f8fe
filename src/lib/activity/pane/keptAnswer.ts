import { ENTERED } from '#lib/core/keptInTab.ts';

/** What was written in this tab to answer an item, and not sent. */
export function keptAnswer(itemId: string): string {
  try {
    return sessionStorage.getItem(keptAs(itemId)) ?? '';
  } catch {
    return ''; // Storage is refused; the page alone keeps it.
  }
}

export function keepAnswer(itemId: string, text: string): void {
  try {
    if (text) sessionStorage.setItem(keptAs(itemId), text);
    else sessionStorage.removeItem(keptAs(itemId));
  } catch {
    // As above; storage may also be full.
  }
}

const keptAs = (itemId: string) => `${ENTERED}answer.${itemId}`;
