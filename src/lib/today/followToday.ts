import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { queueLiveInvalidation } from '#lib/bridge/live/invalidationQueue.ts';
import { loadZone } from '#lib/bridge/loads/zone.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import { DEP_TODAY } from '#lib/core/loadKeys.ts';
import { pollWhileVisible } from '#lib/loading/polling.ts';
import { isTodayOpen, readTodayDue, todayDue } from './todayDue.ts';

const GOAL_REST_MS = 2_000;
/** Whoever revises answers a card every few seconds, and looks at the menu when they are through. */
const CARDS_REST_MS = 15_000;
const DAY_CHECK_MS = 60_000;

/** Keeps the number in the menu, also when a new day begins. */
export function followToday(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let day = dayNow();

  function refreshIn(ms: number) {
    clearTimeout(timer);
    timer = setTimeout(() => void refresh(), ms);
  }
  function turnDay() {
    if (day === dayNow()) return;
    day = dayNow();
    queueLiveInvalidation([DEP_TODAY]);
    refreshIn(0);
  }

  const stops = [
    onLive(['goal.changed', 'resync'], () => refreshIn(GOAL_REST_MS)),
    onLive('revision.changed', () => refreshIn(CARDS_REST_MS)),
    pollWhileVisible(turnDay, DAY_CHECK_MS),
    () => clearTimeout(timer),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

const dayNow = () => calendarDayOf(Date.now(), loadZone());

async function refresh(): Promise<void> {
  if (isTodayOpen() || !hasBridge()) return;
  try {
    const left = await readTodayDue(getBridge());
    if (left !== null) todayDue.set(left);
  } catch {
    // The last number stays until the next change.
  }
}
