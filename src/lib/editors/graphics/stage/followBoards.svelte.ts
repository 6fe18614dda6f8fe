import { boxAround } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { untrack } from 'svelte';
import type { BoardState } from '../board/state/boardState.svelte.ts';
import { fitBox, fittedBox } from '../board/view/view.ts';

/** While an agent draws, the view goes on to each new board, and shows all of them in the end. Whoever looks elsewhere stays there. */
export function followBoards(board: () => BoardState | undefined, isDrawn: () => boolean): void {
  let count = 0;
  let follows = false;
  $effect(() => {
    const open = board();
    const goesOn = isDrawn();
    if (!open) return;
    const { boards } = open;
    untrack(() => {
      const isLeft = open.fitted !== null && fittedBox(open) === undefined;
      const last = boards.at(-1);
      const all = boxAround(boards);
      if (goesOn && last && boards.length !== count && !isLeft) fitBox(open, last);
      else if (!goesOn && follows && all && !isLeft) fitBox(open, all);
      follows = goesOn;
      count = boards.length;
    });
  });
}
