import type { OfferedReview } from '#lib/artifacts/panelView.ts';
import { threadByKey } from '#lib/collab/threadByKey.ts';
import type { BoardState } from '../board/state/boardState.svelte.ts';
import type { WordTalk } from '../board/state/wordTalk.ts';
import { anchorOf } from './boardAnchors.ts';

/** A comment on words is one on their shape; the words know by which name it was sent. */
export function wordTalk(
  board: BoardState,
  { store, focus }: OfferedReview['comments'],
  openComments: () => void,
): WordTalk {
  const placeOf = (id: string) => anchorOf(board, board.byId.get(id));
  return {
    ...threadByKey(store),
    canAdd: (id) => store.state.canComment && placeOf(id) !== null,
    add(id, body) {
      const anchor = placeOf(id);
      if (!anchor) return undefined;
      const mark = crypto.randomUUID();
      void store.add(body, anchor, [], mark);
      return mark;
    },
    has: (mark) =>
      store.state.comments.some(({ clientId }) => clientId === mark) ||
      store.state.pending.some(({ create }) => create.clientId === mark),
    show(mark) {
      focus.set(mark);
      openComments();
    },
  };
}
