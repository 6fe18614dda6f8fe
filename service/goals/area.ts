import type { Area } from '../area/area.ts';
import { words } from '../area/words.ts';
import { coachThread } from './coach/callCoach.ts';
import { chatChannels } from './coach/chat.ts';
import { coachExamples } from './coach/coachExamples.ts';
import { coachSkill } from './coach/coachSkill.ts';
import { coachTools } from './coach/coachTools.ts';
import { goalChannels } from './goalChannels.ts';
import { goalsOf } from './goals.ts';
import { planReminders, reminders } from './reminders.ts';
import { reviewTimes } from './reviews.ts';
import { goalMigrations } from './tables.ts';
import { deckIdsOf, findTrack } from './tracks.ts';

export type { GoalTools } from './coach/coachTools.ts';

/** What people want to reach, what they log for it, and the coach who looks at it with them. */
export const goalsArea: Area = {
  migrations: [goalMigrations],
  channels: [...goalChannels, ...chatChannels],
  tells: ['goal.changed'],
  tools: coachTools,
  toolGroup: {
    name: 'goals',
    does: 'read them, plan them, propose changes',
    joinsFor: (service, { place: { accountId, threadId } }) =>
      coachThread(service, accountId) === threadId,
  },
  skills: [coachSkill],
  examples: coachExamples,
  ideas: (service, accountId) =>
    goalsOf(service, accountId)
      .filter(({ status, tracks, pendingProposal }) => {
        const isPlanned = (tracks?.length ?? 0) > 0 || pendingProposal != null;
        return status === 'active' && !isPlanned;
      })
      .map(({ id: goalId, title, detail = '' }) => ({
        kind: 'goalPlan',
        key: `goalPlan:${goalId}`,
        goalId,
        title,
        detail,
      })),
  onTime: { ...reminders, ...reviewTimes },
  notices: {
    'agenda.reminder': words(
      'C’est prévu aujourd’hui.',
      'This is planned for today.',
      'Das ist für heute geplant.',
      'È previsto per oggi.',
      'Está previsto para hoy.',
      'Está previsto para hoje.',
    ),
  },
  decksOfTrack(service, accountId, trackId) {
    const track = findTrack(service, accountId, trackId);
    return track?.method === 'memorize' ? deckIdsOf(track) : undefined;
  },
  welcome: (service, { id }) => void planReminders(service, id),
  open(service) {
    // Accounts from before there were goals.
    for (const { id } of service.accounts.all()) planReminders(service, id);
    return {};
  },
};
