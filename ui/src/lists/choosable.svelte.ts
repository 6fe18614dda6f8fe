import type { ListSelection } from './listSelection.ts';
import { longPress } from './longPress.ts';

/** Attaches to a row that can be chosen: by key, by its check box, or with a finger that holds it. */
export function choosable(selection: ListSelection, id: string) {
  return (row: HTMLElement): (() => void) => {
    row.dataset['selectId'] = id;
    $effect(() => {
      row.toggleAttribute('data-selecting', selection.selecting);
    });
    const release = longPress(() => selection.hold(id))(row);
    return () => {
      release();
      for (const mark of MARKS) row.removeAttribute(mark);
    };
  };
}

const MARKS = ['data-select-id', 'data-selecting'];
