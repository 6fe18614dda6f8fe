import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureKindOfStatus } from '#lib/bridge/api/classifyHttpFailure.ts';
import { nextCursorOf } from '#lib/bridge/channels/paging.ts';
import type { Failure } from '#lib/bridge/failures/bridgeError.ts';
import { failureKind, failureOf } from '#lib/bridge/failures/failure.ts';
import { isUuidLike } from '#lib/bridge/wire/identifiers.ts';
import { NO_HISTORY, type HistoryWindow, type OlderCursor } from './historyWindow.ts';
import {
  readHistoryWindow,
  type HistoryPage,
  type HistorySource,
  type ReadHistory,
  type WindowCaps,
} from './readHistoryWindow.ts';
import {
  EVENTS_PAGE,
  MESSAGES_PAGE,
  pathWithQuery,
  threadEventsPath,
  threadMessagesPath,
  type PathWithQuery,
} from './threadPaths.ts';

/** How many turns a thread is opened with, and how many each look back adds. */
export const DEFAULT_TURNS = 10;

/** Reads a thread's newest window, or the one that a cursor leads to. Never rejects. */
export async function readThreadWindow(
  threadId: string,
  turns: number = DEFAULT_TURNS,
  cursor: OlderCursor | null = null,
  caps?: WindowCaps,
): Promise<HistoryWindow> {
  if (cursor === null && !isUuidLike(threadId)) return NO_SUCH_THREAD;
  let wait: number | null = null;
  const source = threadHistorySource(threadId, ({ retryAfterSeconds }) => {
    if (retryAfterSeconds !== undefined) wait = Math.max(wait ?? 0, retryAfterSeconds * 1000);
  });
  const read = await readHistoryWindow(source, turns, cursor, caps);
  return { ...windowOf(read), retryAfterMs: wait };
}

/** A thread's history over the bridge; `onRefused` hears of every read that failed. */
export function threadHistorySource(
  threadId: string,
  onRefused: (failure: Failure) => void,
): HistorySource {
  const orRefused = async <Row>(
    page: Promise<{ rows: readonly Row[]; next: string | null }>,
  ): Promise<HistoryPage<Row>> => {
    try {
      return await page;
    } catch (cause) {
      const refused = failureOf(cause);
      onRefused(refused);
      return { refused };
    }
  };
  const page = (after: string | null, count: number, most: number) => ({
    threadId,
    limit: Math.min(count, most),
    ...(after !== null && { after }),
  });
  return {
    messages: (after, count) =>
      orRefused(getBridge().invoke('thread:messages', page(after, count, MESSAGES_PAGE))),
    events: (after, count) =>
      orRefused(getBridge().invoke('thread:events', page(after, count, EVENTS_PAGE))),
    eventsPage: EVENTS_PAGE,
  };
}

/** The answer to a GET; null when nothing answered. */
export type GetAnswer = { status: number; body: unknown; link: string | null } | null;

/** The newest window for whoever has no bridge at hand: `get` asks the service itself. */
export async function readThreadWindowRest(
  get: (target: string) => Promise<GetAnswer>,
  threadId: string,
  turns: number = DEFAULT_TURNS,
  caps?: WindowCaps,
): Promise<Omit<HistoryWindow, 'retryAfterMs'>> {
  if (!isUuidLike(threadId)) return NO_SUCH_THREAD;
  const read = async <Row>(from: PathWithQuery, unreadable: () => HistoryPage<Row>) => {
    const answer = await get(pathWithQuery(from));
    const kind = answer ? failureKindOfStatus(answer.status) : 'network';
    if (kind !== null) return refusedAs(kind);
    // The service's own rows, as the channels of the bridge hand them on.
    const rows = answer?.body as readonly Row[];
    return Array.isArray(rows) ? { rows, next: nextCursorOf(answer?.link) } : unreadable();
  };
  const source: HistorySource = {
    messages: (after, count) =>
      read(threadMessagesPath(threadId, Math.min(count, MESSAGES_PAGE), after), () =>
        refusedAs('server'),
      ),
    events: (after, count) =>
      read(threadEventsPath(threadId, Math.min(count, EVENTS_PAGE), after), () => ({
        rows: [],
        next: null,
      })),
    eventsPage: EVENTS_PAGE,
  };
  return windowOf(await readHistoryWindow(source, turns, null, caps));
}

const NO_SUCH_THREAD: HistoryWindow = { ...NO_HISTORY, failure: 'not_found' };

function refusedAs(kind: string): { refused: Failure } {
  return { refused: { kind, message: '' } };
}

function windowOf({ messagesRefused, eventsRefused, ...read }: ReadHistory) {
  return {
    ...read,
    failure: messagesRefused && failureKind(messagesRefused),
    eventsFailure: eventsRefused && failureKind(eventsRefused),
  };
}
