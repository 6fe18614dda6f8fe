import { scrollBoxOf } from '@dovrane/ui/threads/edgeScrolling.ts';
import { focusRow, keyAt } from './rowElements.ts';

/** Where a person was in a list. */
export interface ListPlace {
  top: number;
  /** The row that had the focus. */
  row: string | undefined;
}

const boxOf = (list: HTMLElement) => scrollBoxOf(list) ?? document.documentElement;

export function placeInList(list: HTMLElement): ListPlace {
  const focused = document.activeElement;
  return {
    top: boxOf(list).scrollTop,
    row: focused && list.contains(focused) ? keyAt(focused) : undefined,
  };
}

export function returnToPlace(list: HTMLElement, { top, row }: ListPlace): void {
  if (row !== undefined) focusRow(list, row);
  boxOf(list).scrollTop = top;
}

/** For another folder in the same list: the page stays, and so would how far it was scrolled. */
export function beginAtTop(list: HTMLElement): void {
  boxOf(list).scrollTop = 0;
}
