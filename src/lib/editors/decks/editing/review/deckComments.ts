import {
  isReviewImported,
  markReviewImported,
} from '@dovrane/engines/deck/edit/review/comments.ts';
import type { CommentsStore } from '#lib/collab/commentsStore.ts';
import { lackingIn } from '#lib/collab/importedThread.ts';
import type { EditedDeck } from '../editedDeck.ts';
import {
  commentsIn,
  slideReviewFromStore,
  slideReviewImport,
  type DeckComment,
} from './slideReview.ts';

type CommentedDeck = Pick<EditedDeck, 'core' | 'slides' | 'readOnly' | 'isDestroyed'>;

/**
 * Takes over what a deck itself says about its slides, from its file or from slides that came later: it is then kept with the
 * artefact. `taken` tells that the deck has noted it. Answers how to stop.
 */
export function takeOverComments(
  deck: CommentedDeck,
  store: Pick<CommentsStore, 'state' | 'subscribe' | 'importFromFile'>,
  taken: () => void,
): () => void {
  const { core } = deck;
  if (deck.readOnly) return () => {};
  let isTaking = false;
  async function take() {
    const { loaded, stale, comments } = store.state;
    if (isTaking || !loaded || stale || isTakenOver(core)) return;
    isTaking = true;
    const news = lackingIn(comments, slideReviewImport(newsIn(deck, store), readerOf(deck)));
    const isKept = await store.importFromFile(news);
    if (!isKept) console.warn('[slides] comments stay in the deck alone');
    else if (!deck.isDestroyed) {
      markReviewImported(core);
      taken();
    }
    isTaking = false;
  }
  const stops = [
    store.subscribe(() => void take()),
    core.onChange((keys) => {
      if (keys.has('')) void take();
    }),
  ];
  return () => stops.forEach((stop) => stop());
}

const isTakenOver = (core: CommentedDeck['core']) =>
  isReviewImported(core) || commentsIn(core).length === 0;

/** What the deck says and nobody keeps yet. A file that we wrote may have been answered elsewhere. */
function newsIn({ core }: CommentedDeck, { state }: Pick<CommentsStore, 'state'>): DeckComment[] {
  const known = new Set(state.comments.map(({ id }) => id));
  const isNew = ({ id = '' }: { id?: string }) => !known.has(id);
  return commentsIn(core).flatMap((comment) => {
    if (isNew(comment)) return [comment];
    const [first, ...replies] = comment.replies.filter(isNew);
    return first ? [{ ...comment, ...first, replies }] : [];
  });
}

const readerOf = ({ slides }: CommentedDeck) => ({
  slideUidAt: (slide: number) => slides.keys[slide] ?? '',
  /** The text on which somebody has put the comment. */
  commentContext({ slide, x = 0, y = 0 }: DeckComment) {
    const under = slides.of(slide).shapes.findLast(({ x: left, y: top, w = 0, h = 0 }) => {
      if (left === undefined || top === undefined) return false;
      return x > left && x < left + w && y > top && y < top + h;
    });
    const lines = (under?.paras ?? []).map((runs) => runs.map(({ t }) => t).join(''));
    return lines.join('\n').trim();
  },
});

/**
 * What a file is to say about the slides: all that is kept with the artefact. Undefined while that is not known, or the deck's
 * own comments are not among it: then these stay.
 */
export function commentsForFile(
  { core }: Pick<CommentedDeck, 'core'>,
  { state }: Pick<CommentsStore, 'state'>,
): DeckComment[] | undefined {
  const { loaded, stale, comments } = state;
  if (!loaded || stale || !isTakenOver(core)) return undefined;
  return slideReviewFromStore(comments, (slideId) => core.now.indexOf(slideId));
}
