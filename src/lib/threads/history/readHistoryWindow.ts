import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import type { Failure } from '#lib/bridge/failures/bridgeError.ts';
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import { eventIdOf, opensTurn, toldAt } from './historyRows.ts';
import type { OlderCursor } from './historyWindow.ts';

export type HistoryPage<Row> =
  { rows: readonly Row[]; next: string | null; refused?: undefined } | { refused: Failure };

/** Where a thread's history is read from. Pages go back in time. */
export interface HistorySource {
  /** The newest message of a page first. */
  messages(after: string | null, count: number): Promise<HistoryPage<ThreadMessage>>;
  /** The oldest event of a page first. */
  events(after: string | null, count: number): Promise<HistoryPage<RunEvent>>;
  eventsPage: number;
}

/** The most rows that one window holds. */
export interface WindowCaps {
  messages?: number;
  events?: number;
}

export const WINDOW_MESSAGE_CAP = 200;
export const WINDOW_EVENT_CAP = 1_000;

export interface ReadHistory {
  messages: readonly ThreadMessage[];
  events: readonly RunEvent[];
  turns: number;
  older: OlderCursor | null;
  messagesRefused: Failure | null;
  eventsRefused: Failure | null;
}

const NEWEST: OlderCursor = {
  messagesAfter: null,
  messagesHeld: [],
  eventsEnded: false,
  eventsNext: null,
  eventsHeld: [],
  eventIds: new Set(),
  shownFrom: Infinity,
};

/** Reads the last turns of a thread, or those before a cursor, with everything told in them. */
export async function readHistoryWindow(
  source: HistorySource,
  turns: number,
  cursor: OlderCursor | null,
  {
    messages: messageCap = WINDOW_MESSAGE_CAP,
    events: eventCap = WINDOW_EVENT_CAP,
  }: WindowCaps = {},
): Promise<ReadHistory> {
  const from = cursor ?? NEWEST;
  const firstEvents = readAhead(source, from, eventCap);
  const said = await takeMessages(source, turns, cursor, messageCap);
  const told = await takeEvents(source, from, floorOf(said), eventCap, firstEvents);
  if (told.cut) leaveTurnsWithoutEvents(said, told.events, from.shownFrom);

  const { messages, exhausted } = said;
  const { next: eventsNext, ended: eventsEnded, held: eventsHeld, ids: eventIds } = told;
  const isStart = exhausted && said.held.length === 0 && eventsEnded && eventsHeld.length === 0;
  const oldest = messages.at(-1);
  return {
    messages: said.refused ? [] : messages,
    events: told.events,
    turns: said.refused ? 0 : messages.filter(opensTurn).length,
    older:
      said.refused || isStart
        ? null
        : {
            messagesAfter: exhausted ? null : said.next,
            messagesHeld: said.held,
            eventsEnded,
            eventsNext,
            eventsHeld,
            eventIds,
            shownFrom: oldest ? messageTimeOf(oldest) : from.shownFrom,
          },
    messagesRefused: said.refused,
    eventsRefused: told.refused,
  };
}

/** Asks for the first events before the messages are there, so that the two requests overlap. */
function readAhead(
  source: HistorySource,
  { eventsHeld, eventsEnded, eventsNext }: OlderCursor,
  cap: number,
): Promise<HistoryPage<RunEvent>> | undefined {
  if (eventsHeld.length > 0 || eventsEnded) return undefined;
  const page = source.events(eventsNext, Math.min(source.eventsPage, cap));
  // Whoever takes the page meets its failure; nobody may come to take it.
  page.catch(() => {});
  return page;
}

interface TakenMessages {
  messages: ThreadMessage[];
  held: readonly ThreadMessage[];
  next: string | null;
  exhausted: boolean;
  refused: Failure | null;
}

/** Takes messages up to the one that opens the last turn that is wanted. */
async function takeMessages(
  source: HistorySource,
  turns: number,
  cursor: OlderCursor | null,
  cap: number,
): Promise<TakenMessages> {
  const messages: ThreadMessage[] = [];
  let held = [...(cursor?.messagesHeld ?? [])];
  let next = cursor?.messagesAfter ?? null;
  let exhausted = cursor !== null && next === null;
  let missing = Math.max(turns, 1);
  while (missing > 0 && messages.length < cap) {
    const message = held.shift();
    if (message) {
      messages.push(message);
      if (opensTurn(message)) missing -= 1;
      continue;
    }
    if (exhausted) break;
    const page = await source.messages(next, cap - messages.length);
    if (page.refused) return { messages, held, next, exhausted, refused: page.refused };
    held = [...page.rows];
    next = page.next;
    exhausted = next === null;
  }
  return { messages, held, next, exhausted, refused: null };
}

/** The time from which on events belong to the window. */
function floorOf({ messages, held, exhausted }: TakenMessages): number {
  if (exhausted && held.length === 0) return -Infinity;
  const oldest = messages.at(-1);
  return oldest ? messageTimeOf(oldest) : Infinity;
}

interface TakenEvents {
  /** The oldest first. */
  events: RunEvent[];
  held: readonly RunEvent[];
  next: string | null;
  ended: boolean;
  ids: ReadonlySet<string>;
  /** The window has room for no more, though there are more. */
  cut: boolean;
  refused: Failure | null;
}

async function takeEvents(
  source: HistorySource,
  cursor: OlderCursor,
  floor: number,
  cap: number,
  firstPage: Promise<HistoryPage<RunEvent>> | undefined,
): Promise<TakenEvents> {
  const ids = new Set(cursor.eventIds);
  const isNew = (event: RunEvent) => !ids.has(eventIdOf(event) ?? '');
  const taken: RunEvent[] = [];
  let waiting = firstPage;
  let held = [...cursor.eventsHeld];
  let next = cursor.eventsNext;
  let ended = cursor.eventsEnded;
  let refused: Failure | null = null;
  let cut = false;
  while (held.length > 0 || !ended) {
    const event = held[0];
    if (event && toldAt(event) < floor) break;
    if (taken.length >= cap) {
      cut = true;
      break;
    }
    if (event) {
      held.shift();
      if (!isNew(event)) continue;
      const id = eventIdOf(event);
      if (id !== null) ids.add(id);
      taken.push(event);
      continue;
    }
    const page = await (waiting ?? source.events(next, source.eventsPage));
    waiting = undefined;
    if (page.refused) {
      refused = page.refused;
      break;
    }
    held = page.rows.filter(isNew).toReversed();
    next = page.next;
    ended = next === null || held.length === 0;
  }
  return { events: taken.toReversed(), held, next, ended, ids, cut, refused };
}

/**
 * Puts back the turns whose events had no room any more, so that nothing is shown without its
 * events. When those of a turn that a newer window shows had no room either, all of them wait.
 */
function leaveTurnsWithoutEvents(
  said: TakenMessages,
  events: readonly RunEvent[],
  shownFrom: number,
): void {
  const [oldest] = events;
  if (!oldest) return;
  const from = toldAt(oldest);
  const opening =
    from >= shownFrom
      ? -1
      : said.messages.findIndex((message) => opensTurn(message) && messageTimeOf(message) <= from);
  if (opening === -1 && from < shownFrom) return;
  said.held = [...said.messages.splice(opening + 1), ...said.held];
}
