import { randomUUID } from 'node:crypto';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { REVIEW_REFUSALS } from '#lib/goals/channels.ts';
import { words } from '../area/words.ts';
import { iso } from '../common/clock.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { clearTime, type OnTime } from '../common/timetable.ts';
import { callCoach, hasCoach } from './coach/callCoach.ts';
import { findGoal } from './goals.ts';
import { planReview, REVIEW } from './reviewTimes.ts';
import { tellGoal } from './tellGoal.ts';

/** From then on the coach looks at the goal each week. */
export function startReview(
  service: Service,
  accountId: string,
  goalId: string,
  name: string,
): { nextRun: string } | Refusal {
  const goal = findGoal(service, accountId, goalId);
  if (!goal) return notFound('goal');
  const no = (reason: (typeof REVIEW_REFUSALS)[number], detail: string) =>
    refuse(409, detail, { reason });
  if (!hasCoach(service, accountId)) return no('no_coach', 'Nobody can review it.');
  if (goal.weeklyReview) return no('review_exists', 'It is reviewed already.');
  if (goal.status === 'done') return no('goal_reached', 'It is reached.');
  if (!goal.tracks?.length) return no('no_plan', 'There is nothing to review yet.');
  if (goal.pendingProposal) return no('plan_held', 'A proposal waits for an answer first.');
  const id = randomUUID();
  return service.database.transaction(() => {
    service.database.sql.run`INSERT INTO goal_reviews VALUES (${id}, ${goalId}, ${name})`;
    const nextRun = iso(planReview(service, accountId, id));
    tellGoal(service, accountId, goalId);
    return { nextRun };
  });
}

export function resumeReview(
  service: Service,
  accountId: string,
  scheduleId: string,
): { nextRun: string } | Refusal {
  const goal = reviewedGoal(service, accountId, scheduleId);
  if (!goal) return notFound('review');
  if (goal.status === 'done') return refuse(409, 'It is reached.', { reason: 'goal_reached' });
  return service.database.transaction(() => {
    const nextRun = iso(planReview(service, accountId, scheduleId));
    tellGoal(service, accountId, goal.id);
    return { nextRun };
  });
}

function reviewedGoal(service: Service, accountId: string, scheduleId: string) {
  const row = service.database.sql
    .get`SELECT goal_id AS goalId FROM goal_reviews WHERE id = ${scheduleId}`;
  return row && findGoal(service, accountId, String(row['goalId']));
}

/** Who had closed their computer on Sunday evening gets the review when they open it again. */
const review: OnTime = (service, { id, accountId }) => {
  const goal = reviewedGoal(service, accountId, id);
  if (!goal) return clearTime(service, REVIEW, id);
  // By the clock of where the person is now.
  planReview(service, accountId, id);
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  callCoach(service, accountId, {
    words: ASKED[locale].replace('{{title}}', () => goal.title),
    goal,
    plays: { scenario: 'coachReviews', known: { goal: goal.id } },
  });
  tellGoal(service, accountId, goal.id);
};

export const reviewTimes = { [REVIEW]: review };

const ASKED = words(
  'Fais le point sur les deux dernières semaines de mon objectif « {{title}} ». Propose un changement du plan s’il y a une raison.',
  'Review the last two weeks of my goal “{{title}}”. Propose a change of the plan if there is a reason.',
  'Sieh dir die letzten zwei Wochen meines Ziels «{{title}}» an. Schlage eine Änderung des Plans vor, wenn es einen Grund gibt.',
  'Fai il punto sulle ultime due settimane del mio obiettivo «{{title}}». Proponi un cambiamento del piano se c’è un motivo.',
  'Revisa las dos últimas semanas de mi objetivo «{{title}}». Propón un cambio del plan si hay un motivo.',
  'Vê as últimas duas semanas do meu objetivo «{{title}}». Propõe uma mudança do plano se houver motivo.',
);
