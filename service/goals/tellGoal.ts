import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import type { Service } from '../common/service.ts';
import { zoneOfAccount } from '../settings/profile.ts';

/** Open pages read their goals anew, and whoever follows the goal hears of it. */
export function tellGoal(service: Service, accountId: string, goalId: string): void {
  service.events.note(accountId, 'goal.changed', { goalId });
  for (const { onGoal } of service.handedIn) onGoal?.(service, accountId, goalId);
}

/** The day that it is for the person. */
export const todayOf = (service: Service, accountId: string): string =>
  calendarDayOf(service.clock.now(), zoneOfAccount(service, accountId));
