import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { NO_HISTORY, type HistoryWindow, type OlderCursor } from './historyWindow.ts';
import { readHistoryWindow, type HistorySource, type WindowCaps } from './readHistoryWindow.ts';

/** A thread in memory: each turn is a request, some events and an answer, one second apart. */
export function testThread(eventsOfTurns: readonly number[], messagesPage = 7, eventsPage = 5) {
  const messages: ThreadMessage[] = [];
  const events: RunEvent[] = [];
  let second = 0;
  const next = () => new Date((second += 1) * 1000).toISOString();
  const addTurn = (count: number) => {
    const turn = messages.length / 2;
    messages.push({ messageId: `q${turn}`, role: 'user', content: '', createdAt: next() });
    for (let index = 0; index < count; index += 1) {
      events.push({ eventId: `e${turn}.${index}`, eventType: 'step.update', createdAt: next() });
    }
    messages.push({ messageId: `a${turn}`, role: 'assistant', content: '', createdAt: next() });
  };
  eventsOfTurns.forEach(addTurn);

  /** Cursors count from the start, as those of the service do. */
  const pageOf = <Row>(all: readonly Row[], after: string | null, count: number) => {
    const end = after === null ? all.length : Number(after);
    const start = Math.max(0, end - count);
    return { rows: all.slice(start, end), next: start > 0 ? String(start) : null };
  };
  const source: HistorySource = {
    async messages(after, count) {
      const { rows, next } = pageOf(messages, after, Math.min(count, messagesPage));
      return { rows: rows.toReversed(), next };
    },
    events: async (after, count) => pageOf(events, after, Math.min(count, eventsPage)),
    eventsPage,
  };
  const read = async (
    turns: number,
    cursor: OlderCursor | null = null,
    caps?: WindowCaps,
  ): Promise<HistoryWindow> => {
    const {
      messagesRefused: _,
      eventsRefused: _2,
      ...window
    } = await readHistoryWindow(source, turns, cursor, caps);
    return { ...NO_HISTORY, ...window };
  };
  return { messages, events, addTurn, source, read };
}

/** What a window shows, from its start to its end. */
export function shownIn({ messages, events }: HistoryWindow): string[] {
  const rows = [
    ...messages.map(({ messageId, createdAt }) => ({ id: messageId, at: createdAt })),
    ...events.map(({ eventId = '', createdAt = '' }) => ({ id: eventId, at: createdAt })),
  ];
  return rows.toSorted((one, other) => (one.at < other.at ? -1 : 1)).map(({ id }) => id);
}
