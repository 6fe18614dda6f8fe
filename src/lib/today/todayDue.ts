import type { StartReading } from '#lib/area/atStart.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { todayHref } from '#lib/core/routes/today.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import type { DayItem, DayList } from './channels.ts';

/** How much is left of the day, for the menu. */
export const todayDue = createStateSlot('today-due', 0);

/** What the day still asks for, and what is late. */
export const isLeft = ({ when }: Pick<DayItem, 'when'>): boolean =>
  when === 'overdue' || when === 'today';

export const todayDueOf = ({ items }: DayList): number => items.filter(isLeft).length;

export async function readTodayDue(bridge: RouteBridge): Promise<number | null> {
  const answer = await bridge.invoke('today:list', {});
  return answer.ok ? todayDueOf(answer.data) : null;
}

/** Whether the page of the day is open, which reads all of this itself. */
export const isTodayOpen = (): boolean => location.pathname === todayHref();

export const todayDueAtStart: StartReading<number> = {
  slot: todayDue,
  read: async (bridge) => (isTodayOpen() ? null : readTodayDue(bridge)),
};
