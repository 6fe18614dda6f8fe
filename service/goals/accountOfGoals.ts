import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Service } from '../common/service.ts';
import { accountOf } from './coach/accountOf.ts';
import { findGoal, goalsOf } from './goals.ts';
import { todayOf } from './tellGoal.ts';

/** How far somebody is with one goal, or with all that they follow: a line for each track. */
export function accountOfGoals(
  service: Service,
  accountId: string,
  locale: Locale,
  { goalId, isNew = false }: { goalId?: string; isNew?: boolean } = {},
): string {
  const today = todayOf(service, accountId);
  const goals = goalId
    ? [findGoal(service, accountId, goalId) ?? []].flat()
    : goalsOf(service, accountId).filter(({ status }) => status === 'active');
  return goals
    .flatMap(({ tracks = [] }) => tracks.map((track) => accountOf(track, { today, locale, isNew })))
    .join('\n');
}
