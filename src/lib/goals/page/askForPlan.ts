import { toast } from '@dovrane/ui/toasts/toasts.svelte.ts';
import type { GoalToPlan } from '#lib/area/planGoal.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import { askAssistant } from '#lib/threads/askAssistant.ts';
import { planFallbackText, planRequestText } from '../requestTexts.ts';
import { dayText } from '../summaries/written.ts';

/** Asks the coach for a plan, or for another one, and leads to the conversation in which they answer. */
export async function requestPlan(goal: GoalToPlan, request = planRequestText): Promise<void> {
  const { id: goalId, title, deadline } = goal;
  const until = deadline === null ? null : dayText(deadline, currentLocale());
  await askAssistant(request(t, goal), { goalId, title }, planFallbackText(t, goal, until));
}

/** The same, for pages on which it stands when nobody could be asked. */
export async function askForPlan(goal: GoalToPlan, request = planRequestText): Promise<void> {
  try {
    await requestPlan(goal, request);
  } catch (failure) {
    console.warn('[goals] nobody could be asked for a plan', failure);
    toast(t('personalGoals.planFailed'), 'bad');
  }
}
