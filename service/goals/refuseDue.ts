import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { todayOf } from './tellGoal.ts';

/** Steps are planned from today to the deadline of their goal. */
export function refuseDue(
  service: Service,
  accountId: string,
  goalId: string,
  dues: readonly (string | undefined)[],
): Refusal | undefined {
  const today = todayOf(service, accountId);
  if (dues.some((due) => due !== undefined && due < today))
    return refuse(422, `Nothing can be planned before today, ${today}.`, {
      reason: 'plan_before_today',
    });
  const deadline = service.database.sql.get`SELECT deadline FROM goals WHERE id = ${goalId}`?.[
    'deadline'
  ];
  return typeof deadline === 'string' && dues.some((due) => due !== undefined && due > deadline)
    ? refuse(422, `Nothing can be planned after the deadline of the goal, ${deadline}.`)
    : undefined;
}
