import * as v from 'valibot';
import { assistantRoutes, NO_ROLE } from '#lib/bridge/channels/assistant.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { notFound, refuse } from '../../common/refusal.ts';
import { findGoal } from '../goals.ts';
import { callCoach } from './callCoach.ts';
import { asksForPlan } from './coachExamples.ts';

/** The coach is everybody's assistant. What they hear with a goal they answer about that goal. */
export const chatChannels = answerChannels(assistantRoutes, {
  'assistant:chat': endpoint({
    body: v.object({
      messages: v.pipe(v.array(v.object({ content: v.string() })), v.minLength(1)),
      context: v.optional(v.object({ goalId: v.optional(v.string()) })),
    }),
    handle({ service, account, body: { messages, context } }) {
      const words = messages.at(-1)?.content.trim();
      if (!words) return refuse(400, 'Nothing was said.');
      const goalId = context?.goalId;
      const goal = goalId === undefined ? undefined : findGoal(service, account.id, goalId);
      if (goalId !== undefined && !goal) return notFound('goal');
      const scenario = goal && asksForPlan(words, goal.title) ? 'coachPlans' : 'coachTalks';
      const called = callCoach(service, account.id, {
        words,
        goal,
        plays: goal && { scenario, known: { goal: goal.id } },
      });
      if (!called) return refuse(409, 'You have no assistant.', { reason: NO_ROLE });
      return reply({ dovrane: called }, { status: 202 });
    },
  }),
});
