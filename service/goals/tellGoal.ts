import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import type { Service } from '../common/service.ts';
import { zoneOfAccount } from '../settings/profile.ts';

/** Open pages read their goals anew. */
export const tellGoal = ({ events }: Service, accountId: string, goalId: string): void =>
  events.note(accountId, 'goal.changed', { goalId });

/** The day that it is for the person. */
export const todayOf = (service: Service, accountId: string): string =>
  calendarDayOf(service.clock.now(), zoneOfAccount(service, accountId));
