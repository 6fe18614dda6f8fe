/*
 * Merges by time and then by id. The guards and meet first decide whether the two windows touch;
 * if not, the fresh one is returned untouched. Otherwise rows held in the fresh cursor fill the
 * space between, with messages running newest first and events oldest first.
 */
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import { eventIdOf, toldAt } from './historyRows.ts';
import type { HistoryWindow } from './historyWindow.ts';

/**
 * Joins the newest window, read again, with the longer history that a page shows. What lies between
 * the two is taken from the rows that were read along; where that leaves a gap, the new window
 * stands alone.
 */
export function joinOlderWindow(
  fresh: HistoryWindow,
  shown: HistoryWindow | null | undefined,
): HistoryWindow {
  const freshOldest = fresh.messages.at(-1);
  const shownOldest = shown?.messages.at(-1);
  const shownNewest = shown?.messages[0];
  // A refused or empty window has no messages, and so no times to compare.
  if (!shown || !freshOldest || !shownOldest || !shownNewest) return fresh;

  const freshFloor = messageTimeOf(freshOldest);
  const shownFloor = messageTimeOf(shownOldest);
  if (!meet(fresh, freshFloor, shown, messageTimeOf(shownNewest))) return fresh;
  const older = shown.messages.filter((message) => messageTimeOf(message) < freshFloor);
  // The fresh window already reaches back as far as the shown one, so nothing is left to add.
  if (older.length === 0) return fresh;

  const shownMessages = new Set(shown.messages.map(({ messageId }) => messageId));
  const bridgingMessages = (fresh.older?.messagesHeld ?? []).filter((message) => {
    const at = messageTimeOf(message);
    return at < freshFloor && at >= shownFloor && !shownMessages.has(message.messageId);
  });

  const [oldestEvent] = fresh.events;
  // Without fresh events there is no upper bound, and every shown event passes the time check. An
  // event exactly on the bound passes too, so the ids have to sort out doubles.
  const eventBound = oldestEvent ? toldAt(oldestEvent) : Infinity;
  const freshEvents = new Set(fresh.events.map(eventIdOf));
  const shownEvents = new Set(shown.events.map(eventIdOf));
  const bridgingEvents = (fresh.older?.eventsHeld ?? [])
    .filter((event) => {
      const [id, at] = [eventIdOf(event), toldAt(event)];
      const isBetween = at >= shownFloor && at <= eventBound;
      return isBetween && !freshEvents.has(id) && !shownEvents.has(id);
    })
    .toReversed();
  for (const event of bridgingEvents) freshEvents.add(eventIdOf(event));
  const keptEvents = shown.events.filter(
    (event) => toldAt(event) <= eventBound && !freshEvents.has(eventIdOf(event)),
  );

  // The cursor must be the shown one, since it leads on from the oldest row of the result; the
  // fresh cursor would lead back into rows already there.
  return {
    ...fresh,
    messages: [...fresh.messages, ...bridgingMessages, ...older],
    events: [...keptEvents, ...bridgingEvents, ...fresh.events],
    turns: Math.max(fresh.turns, shown.turns),
    older: shown.older,
  };
}

/** Whether everything between the two windows is known. */
function meet(
  { older }: HistoryWindow,
  freshFloor: number,
  shown: HistoryWindow,
  shownNewest: number,
): boolean {
  if (shownNewest >= freshFloor) return true;
  const heldMessage = older?.messagesHeld.at(-1);
  // With a fresh floor of 100 and the newest shown message at 80, held messages back to 90 leave a
  // gap, while held ones back to 70 close it.
  if (shownNewest < (heldMessage ? messageTimeOf(heldMessage) : freshFloor)) return false;
  if (!older || older.eventsEnded) return true;
  const heldEvent = older.eventsHeld.at(-1);
  const newestEvent = shown.events.at(-1);
  const shownUntil = Math.max(shownNewest, newestEvent ? toldAt(newestEvent) : -Infinity);
  // Events may have more pages to come, so the oldest held one must reach back to the last thing
  // shown.
  return heldEvent !== undefined && toldAt(heldEvent) <= shownUntil;
}
