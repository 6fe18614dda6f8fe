import { fetchFrom } from './fetchFrom.ts';
import { areasWithKinds } from './kinds.ts';

/** What a person wants to reach. */
export interface GoalToPlan {
  id: string;
  title: string;
  detail?: string;
  deadline: string | null;
}

/** What an area hands in that plans goals. */
export interface GoalPlans {
  requestPlan(goal: GoalToPlan): Promise<void>;
}

/** Asks for a plan, and opens the conversation in which it comes. Rejects when nobody could be asked. */
export async function planGoal(goal: GoalToPlan): Promise<void> {
  const area = areasWithKinds().find(({ plansGoals }) => plansGoals);
  if (!area?.plansGoals) throw new Error('No area plans goals.');
  const { requestPlan } = await fetchFrom(area, area.plansGoals);
  await requestPlan(goal);
}
