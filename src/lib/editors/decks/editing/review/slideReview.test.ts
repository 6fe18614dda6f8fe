/*
 * Checks how comments travel between the file of a deck and the store of its artefact, with a
 * small store in memory for the service. `open` reads a file, lets `takeOverComments` fill the
 * store, and returns a `save` that writes the store's comments into the deck before it exports.
 * Passing the saved bytes to `open` again, with the same store or a fresh one, shows what a file
 * carries and that nothing is taken twice. The last two tests call the conversions directly,
 * without a deck.
 */
import { setImmediate } from 'node:timers/promises';
import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import { sampleDeck } from '@dovrane/engines/deck/edit/samples/openSample.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { beforeAll, expect, it, vi } from 'vitest';
import type { CommentRecord, ImportedComment } from '#lib/bridge/wire/comments.ts';
import type { CommentsStore } from '#lib/collab/commentsStore.ts';
import { HeldSlides } from '../canvas/heldSlides.ts';
import { commentsForFile, takeOverComments } from './deckComments.ts';
import { slideReviewFromStore, slideReviewImport, writeSlideReview } from './slideReview.ts';

beforeAll(startTogether);

/**
 * The body repeats the id unless `more` says otherwise, so expected texts such as `Done` or `gone`
 * are ids as well.
 */
const stored = (id: string, more: Partial<CommentRecord> = {}): CommentRecord => ({
  id,
  clientId: null,
  parentId: null,
  author: { id: 'bo', name: 'Bo' },
  fileAuthor: null,
  body: id,
  mentions: [],
  anchor: null,
  status: 'open',
  resolvedBy: null,
  resolvedAt: null,
  createdAt: '2027-01-02T10:00:00.000Z',
  updatedAt: null,
  canDelete: true,
  ...more,
});

/** The comments of an artefact, as the service keeps them. */
function commentsOf({ loaded = true } = {}) {
  const comments: CommentRecord[] = [];
  let count = 0;
  // Gives each comment an id of the store's own, `stored-1` and so on, and turns the `resolved`
  // flag into a status. The status is written last so that nothing spread before it can replace
  // it.
  const keep = (parentId: string | null, { author, ...said }: Omit<ImportedComment, 'key'>) => {
    const id = `stored-${(count += 1)}`;
    const status = said.resolved ? 'resolved' : 'open';
    comments.push(stored(id, { parentId, fileAuthor: author, ...said, status }));
    return id;
  };
  const state = { comments, pending: [], canComment: true, loaded, stale: false };
  const store: Pick<CommentsStore, 'state' | 'subscribe' | 'importFromFile'> = {
    state: { ...state, handOvers: new Map() },
    subscribe(tell) {
      // Tells the state at once, so the take-over starts within `takeOverComments` itself. This
      // store tells nothing later; a second attempt comes from changes of the deck.
      tell(store.state);
      return () => {};
    },
    async importFromFile(news) {
      for (const one of news) {
        const id = keep(null, one);
        // What a reply does not state is filled in from its comment. The anchor is cleared, as the
        // place belongs to the comment that opens the thread.
        for (const reply of one.replies) keep(id, { ...one, ...reply, anchor: null });
      }
      return true;
    },
  };
  return { comments, store };
}

async function open(bytes: Uint8Array, { store }: ReturnType<typeof commentsOf>) {
  const core = CrdtPresentation.fromPptx(bytes);
  const deck = {
    core,
    slides: new HeldSlides(core, () => {}),
    readOnly: false,
    isDestroyed: false,
  };
  const taken = vi.fn();
  takeOverComments(deck, store, taken);
  // The take-over goes on after an awaited import, so one turn of the event loop has to pass
  // before its outcome can be checked.
  await setImmediate();
  return {
    core,
    taken,
    save() {
      const comments = commentsForFile(deck, store);
      // Undefined leaves the deck's own comments alone, whereas an empty list is written and so
      // removes them.
      if (comments) writeSlideReview(core, comments);
      return core.toPptx('en');
    },
  };
}

it('carries comments out of a file and back into one, each of them once', async () => {
  using first = CrdtPresentation.fromPptx(sampleDeck());
  first.setAuthor('Ada', '', '');
  const asked = first.addComment(1, 0, 0, '2027-01-01T10:00:00Z', 'Wider?', '[]');
  first.addReply(asked, '2027-01-01T11:00:00Z', 'Yes', '[]');
  const kept = commentsOf();
  const opened = await open(first.toPptx('en'), kept);
  expect(opened.taken).toHaveBeenCalledOnce();
  expect(kept.comments.map(({ body }) => body)).toEqual(['Wider?', 'Yes']);
  expect(kept.comments[0]).toMatchObject({
    createdAt: '2027-01-01T10:00:00.000Z',
    anchor: { type: 'slide', slideId: opened.core.slideUid(1) },
  });

  // A reply that exists in the store only. Saving has to bring it into the file.
  kept.comments.push(stored('Done', { parentId: kept.comments[0]?.id ?? '' }));
  const file = opened.save();
  // The store knows what the file says by now, so the count stays at three. A fresh store, below,
  // receives the same three.
  await open(file, kept);
  expect(kept.comments).toHaveLength(3);
  const elsewhere = commentsOf();
  const { save } = await open(file, elsewhere);
  expect(elsewhere.comments.map(({ body }) => body)).toEqual(['Wider?', 'Yes', 'Done']);

  // Somebody has removed them all: that counts too.
  elsewhere.comments.length = 0;
  using empty = CrdtPresentation.fromPptx(save());
  expect(JSON.parse(empty.reviewJson()).comments).toEqual([]);
});

it('takes over what comes with slides of another file', async () => {
  using other = CrdtPresentation.fromPptx(sampleDeck());
  const asked = other.addComment(1, 0, 0, '2027-01-01T10:00:00Z', 'Wider?', '[]');
  other.addReply(asked, '2027-01-01T11:00:00Z', 'Yes', '[]');
  const kept = commentsOf();
  // This deck has no comments at first, so nothing is taken over until slides arrive.
  const { core } = await open(sampleDeck(), kept);
  const last = core.slideUid(core.slideCount() - 1);
  const file = other.toPptx('en');
  core.importSlidesFrom(file, last);
  // The import sets off the take-over through the deck's change listener, so the test waits for
  // the mark instead of a fixed time.
  await vi.waitFor(() => expect(core.isReviewImported()).toBe(true));
  expect(kept.comments.map(({ body }) => body)).toEqual(['Wider?', 'Yes']);
  // The new slides stand behind the four of the deck, so index 1 of the other file becomes 4 + 1 =
  // 5.
  expect(kept.comments[0]?.anchor).toEqual({ type: 'slide', slideId: core.slideUid(5) });
});

it('leaves its own comments in a file while the others are not known', async () => {
  using deck = CrdtPresentation.fromPptx(sampleDeck());
  deck.addComment(0, 0, 0, '2027-01-01T10:00:00Z', 'Why?', '[]');
  // While the store is not loaded nothing is taken over, and `commentsForFile` gives undefined, so
  // `save` exports the deck with the comment it came with.
  const { save } = await open(deck.toPptx('en'), commentsOf({ loaded: false }));
  using again = CrdtPresentation.fromPptx(save());
  expect(JSON.parse(again.reviewJson()).comments).toHaveLength(1);
});

it('takes over what says something, within what the service takes', () => {
  // One letter more than fits into a body: the first 10,000 stay and the last `x` goes on as the
  // first reply, before `y`.
  const said = { author: 'Ada', date: 'once', text: 'x'.repeat(10_001), resolved: false };
  const reply = { author: 'Bo', date: '', text: 'y' };
  const [long, ...others] = slideReviewImport(
    [
      { ...said, id: 'long', slide: 0, replies: [reply, { ...reply, text: ' ' }] },
      { ...said, id: 'blank', slide: 0, text: ' ', replies: [reply] },
    ],
    { slideUidAt: () => '', commentContext: () => '' },
  );
  // A blank comment is dropped together with its reply, although that reply says something.
  expect(others).toEqual([]);
  expect([long?.anchor, long?.body.length, long?.replies.map(({ body }) => body)]).toEqual([
    null,
    10_000,
    ['x', 'y'],
  ]);
});

it('puts comments on no slide, or on one that is gone, on the first', () => {
  const on = (slideId: string) => ({ anchor: { type: 'slide' as const, slideId } });
  // `late` stands first in the store but comes out behind `gone`. The lookup gives -1 for the
  // slide `gone`, which puts that comment on slide 0, and a reply whose comment is unknown is left
  // out.
  const found = slideReviewFromStore(
    [
      stored('late', { ...on('second'), createdAt: '2027-01-03' }),
      stored('gone', on('gone')),
      stored('lost reply', { parentId: 'unknown' }),
      stored('reply', { parentId: 'gone' }),
    ],
    (id) => ['first', 'second'].indexOf(id),
  );
  expect(found.map(({ text, slide, replies }) => [text, slide, replies.length])).toEqual([
    ['gone', 0, 1],
    ['late', 1, 0],
  ]);
});
