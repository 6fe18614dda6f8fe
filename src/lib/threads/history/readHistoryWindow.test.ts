/*
 * Reads threads built by testThread back to their start and compares the joined windows with the
 * full thread, so that lost, doubled or misplaced rows show up. Further tests count the requests,
 * mix in messages that open no turn, and let the source refuse midway to see what the window and
 * its cursor keep.
 */
import { describe, expect, it, vi } from 'vitest';
import { withOlderWindow } from './historyWindow.ts';
import { readHistoryWindow } from './readHistoryWindow.ts';
import { shownIn, testThread } from './testThread.ts';

/**
 * The number of events in each turn, the oldest turn first; the 40 make one turn far longer than
 * the caps used below.
 */
const LONG_RUN = [2, 3, 40, 1, 4];

describe('a thread that is read back window by window', () => {
  it.each([
    { turns: 1, caps: {} },
    { turns: 2, caps: {} },
    { turns: 3, caps: { messages: 4 } },
    { turns: 3, caps: { events: 6 } },
    { turns: 50, caps: { events: 16 } },
  ])(
    'shows everything once, and no turn before what was told in it: $turns turns, $caps',
    async ({ turns, caps }) => {
      const thread = testThread(LONG_RUN);
      const all = [...thread.messages, ...thread.events].length;
      let shown = await thread.read(turns, null, caps);
      // The row count bounds the loop, so a cursor that never runs out fails the test instead of
      // hanging it.
      for (let reads = 0; shown.older && reads < all; reads += 1) {
        const rows = shownIn(shown);
        // The oldest turn may lack its first events, which then come with the next window.
        const opening = rows.findIndex((id) => id.startsWith('q'));
        const complete = shownIn({ ...shown, ...thread });
        // The negative start takes equally many rows from the end of the thread: with 7 rows and
        // the first question at index 2, the last 4 are compared.
        expect(rows.slice(opening + 1)).toEqual(complete.slice(opening + 1 - rows.length));
        shown = withOlderWindow(shown, await thread.read(turns, shown.older, caps));
      }
      expect(shownIn(shown)).toEqual(shownIn({ ...shown, ...thread }));
      expect(shown.turns).toBe(LONG_RUN.length);
    },
  );

  it('fetches no row twice, and the first events beside the first messages', async () => {
    const { source, read } = testThread(LONG_RUN);
    const messages = vi.spyOn(source, 'messages');
    const events = vi.spyOn(source, 'events');
    const reading = read(1);
    // Counted before the first await on the reading, so both requests must have started without
    // waiting for each other.
    expect([messages.mock.calls.length, events.mock.calls.length]).toEqual([1, 1]);
    let { older } = await reading;
    while (older) ({ older } = await read(1, older));
    const asked = [...messages.mock.calls, ...events.mock.calls].map(([after]) => after);
    expect(messages.mock.calls).toHaveLength(2);
    expect(events.mock.calls).toHaveLength(10);
    // Null, the starting point, is asked for twice, once for messages and once for events. Twelve
    // calls therefore have eleven different cursors, and one more repeat would mean a page fetched
    // again.
    expect(new Set(asked).size).toBe(asked.length - 1);
  });
});

describe('a turn', () => {
  it('is opened neither by words said into a run nor by what the runtime writes', async () => {
    const { messages, read } = testThread([1, 1]);
    const [, , first, last] = messages;
    if (!first || !last) throw new Error('The thread has two turns.');
    const said = { runId: 'r', readAt: first.createdAt };
    // Both rows go between q1 and a1, first s and then m, so the newest-first result is a1, m, s,
    // q1. If either opened a turn, the window could end before q1.
    messages.splice(3, 0, { ...first, messageId: 's', said });
    messages.splice(4, 0, { ...first, messageId: 'm', content: '<!-- DOVRANE:MEMORY_FOLD -->' });
    expect((await read(0)).messages.map(({ messageId }) => messageId)).toEqual([
      'a1',
      'm',
      's',
      'q1',
    ]);
  });
});

describe('a refused read', () => {
  const refused = { kind: 'server', message: '' };

  it('of messages leaves a window without any, and no way further back', async () => {
    const { source } = testThread(LONG_RUN);
    // One real page of two messages comes first, so the refusal strikes in the middle of a read
    // that wants five turns.
    const first = await source.messages(null, 2);
    const messages = vi
      .fn(source.messages)
      .mockResolvedValueOnce(first)
      .mockResolvedValue({ refused });
    const window = await readHistoryWindow({ ...source, messages }, 5, null);
    expect(window).toMatchObject({ messages: [], turns: 0, older: null, messagesRefused: refused });
    // The messages already read are given up, but the events of the newest turn remain.
    expect(window.events.map(({ eventId }) => eventId)).toEqual(['e4.0', 'e4.1', 'e4.2', 'e4.3']);
  });

  it('of events keeps those read so far, and the next window asks again', async () => {
    const { source } = testThread(LONG_RUN);
    const events = vi
      .fn(source.events)
      .mockResolvedValueOnce(await source.events(null, 3))
      .mockResolvedValue({ refused });
    const window = await readHistoryWindow({ ...source, events }, 1, null);
    expect(window.events).toHaveLength(3);
    expect(window.eventsRefused).toBe(refused);
    // The source answers again here. Events run oldest first, so e3.0 in front shows that the
    // cursor led on past the point of the refusal.
    const rest = await readHistoryWindow(source, 1, window.older);
    expect(rest.events[0]?.eventId).toBe('e3.0');
  });
});
