/*
 * Checks how a newest window, read again, joins the four turns that are on the screen of a
 * six-turn thread. readAgain takes both from one testThread and adds turns between the reads; the
 * cases vary how much was added and how small the pages are.
 */
import { expect, it } from 'vitest';
import { withOlderWindow } from './historyWindow.ts';
import { joinOlderWindow } from './joinOlderWindow.ts';
import { shownIn, testThread } from './testThread.ts';

/** Two windows of two turns on the screen; then the thread goes on, and its newest turn is read. */
async function readAgain(newTurns: readonly number[], messagesPage?: number, eventsPage?: number) {
  const thread = testThread([2, 2, 2, 2, 2, 2], messagesPage, eventsPage);
  const newest = await thread.read(2);
  const shown = withOlderWindow(newest, await thread.read(2, newest.older));
  newTurns.forEach(thread.addTurn);
  const fresh = await thread.read(1);
  return { thread, shown, fresh, joined: joinOlderWindow(fresh, shown) };
}

it.each([
  { name: 'nothing new', newTurns: [] },
  { name: 'one more turn', newTurns: [3] },
  { name: 'turns that were only read along', newTurns: [1, 1, 1] },
])(
  'keeps the older turns on the screen, without a gap or a double: $name',
  async ({ newTurns }) => {
    const { thread, shown, joined } = await readAgain(newTurns);
    // The thread's own rows replace the window's here, so this lists the whole thread; four shown
    // turns of six begin at q2.
    const all = shownIn({ ...joined, ...thread });
    expect(shownIn(joined)).toEqual(all.slice(all.indexOf('q2')));
    expect([joined.turns, joined.older]).toEqual([shown.turns, shown.older]);
  },
);

it.each([
  { between: 'messages', newTurns: [1, 1, 1, 1, 1], messagesPage: 5, eventsPage: 50 },
  { between: 'events', newTurns: [9, 1], messagesPage: 50, eventsPage: 2 },
])('starts anew where $between are missing in between', async (thread) => {
  const { fresh, joined } = await readAgain(
    thread.newTurns,
    thread.messagesPage,
    thread.eventsPage,
  );
  // The very same object comes back, which proves that nothing was merged.
  expect(joined).toBe(fresh);
});

it('shows a window that could not be read as it is', async () => {
  const { fresh, shown } = await readAgain([]);
  const refused = { ...fresh, messages: [], failure: 'server' as const };
  expect(joinOlderWindow(refused, shown)).toBe(refused);
  expect(joinOlderWindow(fresh, null)).toBe(fresh);
});
