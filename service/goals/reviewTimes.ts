import type { Service } from '../common/service.ts';
import { clearTime, setTime } from '../common/timetable.ts';
import { zoneOfAccount } from '../settings/profile.ts';

/** Its kind in the timetable. */
export const REVIEW = 'goals.review';
const SUNDAY_EVENING = '0 18 * * 0';

/** Each Sunday at six in the evening, by the person's own clock. Answers when it comes first. */
export const planReview = (service: Service, accountId: string, id: string): number =>
  setTime(
    service,
    { kind: REVIEW, id, accountId },
    { cron: SUNDAY_EVENING, zone: zoneOfAccount(service, accountId) },
  );

/** It stays with the goal and can be resumed. */
export function pauseReview(service: Service, goalId: string): void {
  const review = service.database.sql.get`SELECT id FROM goal_reviews WHERE goal_id = ${goalId}`;
  if (review) clearTime(service, REVIEW, String(review['id']));
}
