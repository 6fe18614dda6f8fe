/*
 * Exercises the reader against a small fake page that holds one cursor and one reading flag. Each
 * test makes a wish, settles the pending read through answer, and then looks at what was joined,
 * how often read was called and whether the wish remains.
 */
import { expect, it, vi } from 'vitest';
import { NO_HISTORY, type HistoryWindow, type OlderCursor } from './historyWindow.ts';
import { createOlderWindowReader } from './olderWindowReader.ts';
import { testThread } from './testThread.ts';

/** A page of one thread, whose reads end when the test says so. */
async function openPage() {
  const { older: first } = await testThread([1, 1, 1, 1]).read(1);
  const page = { cursor: first, reading: false };
  const joined: OlderCursor[] = [];
  let end: (window: HistoryWindow | Error) => void = () => {};
  const read = vi.fn(
    () =>
      new Promise<HistoryWindow>((resolve, reject) => {
        // Each call of read replaces end, so answer settles the latest read.
        end = (window) => (window instanceof Error ? reject(window) : resolve(window));
      }),
  );
  const reader = createOlderWindowReader({
    window: () => page.cursor,
    reading: () => page.reading,
    setReading: (_, reading) => void (page.reading = reading),
    read,
    join(_, cursor) {
      joined.push(cursor);
      // With no cursor left, the thread counts as read to its start.
      page.cursor = null;
    },
  });
  const answer = async (window: HistoryWindow | Error) => {
    end(window);
    // A timer runs after the pending promise steps, so the reader has cleared its flag and retried
    // by the time answer returns.
    await new Promise((resolve) => setTimeout(resolve));
  };
  return { page, joined, read, reader, answer };
}

it('reads one window for any number of wishes', async () => {
  const { page, joined, read, reader, answer } = await openPage();
  const { cursor } = page;
  reader.wish('t');
  // The first wish has already set the reading flag, so this one starts no second read.
  reader.wish('t');
  await answer(NO_HISTORY);
  expect([read.mock.calls.length, joined]).toEqual([1, [cursor]]);
  expect([reader.wishes('t'), page.reading]).toEqual([false, false]);
});

it('waits for another read of the thread', async () => {
  const { page, read, reader } = await openPage();
  page.reading = true;
  reader.wish('t');
  expect(read).not.toHaveBeenCalled();
  page.reading = false;
  reader.retry('t');
  expect(read).toHaveBeenCalledOnce();
});

it('drops what it read when the thread was read anew meanwhile, and reads on from there', async () => {
  const { page, joined, read, reader, answer } = await openPage();
  reader.wish('t');
  // The copy has equal contents but is another object, and the reader compares cursors by
  // identity. The first result is therefore dropped, the wish stays, and the retry reads with the
  // copy, which makes two calls.
  const fresh = page.cursor && { ...page.cursor };
  page.cursor = fresh;
  await answer(NO_HISTORY);
  expect([joined, read.mock.calls.length, reader.wishes('t')]).toEqual([[], 2, true]);
  await answer(NO_HISTORY);
  expect(joined).toEqual([fresh]);
});

// A rejected read and a window that carries a failure must end alike. The cursor is still there
// afterwards, so dropping the wish is what prevents another read.
it.each([new Error('lost'), { ...NO_HISTORY, failure: 'server' as const }])(
  'gives up after a failure, until the person looks back again',
  async (failure) => {
    const { joined, read, reader, answer } = await openPage();
    reader.wish('t');
    await answer(failure);
    expect([joined, read.mock.calls.length, reader.wishes('t')]).toEqual([[], 1, false]);
  },
);
