import { deviceZone } from '#lib/core/dates/zones.ts';
import { cleanPresetText } from '#lib/core/texts/cleanPresetText.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { Idea } from './channels.ts';
import { isBeforeEvening } from './evening.ts';

const MOST_NAME = 80;

type PlannedIdea = Extract<Idea, { kind: 'tonight' | 'cadence' | 'dormant' | 'projectDigest' }>;

/** The scheduled task that an idea proposes. Without a model it is done as the example that is closest to it. */
export function ideaTask(idea: PlannedIdea, t: Translate) {
  const once = {
    kind: 'once' as const,
    cronExpression: isBeforeEvening() ? '0 18 * * *' : '0 8 * * *',
  };
  const every = (cronExpression: string) => ({ kind: 'recurring' as const, cronExpression });
  return { enabled: true, tz: deviceZone(), ...planned() };

  function planned() {
    switch (idea.kind) {
      case 'tonight':
        return {
          ...once,
          name: t(isBeforeEvening() ? 'ideas.tonightTitle' : 'ideas.tomorrowTitle'),
          objective: t('ideas.tonightObjective'),
          example: 'cardsToday' as const,
        };
      case 'cadence': {
        const deck = cleanPresetText(idea.deckName, MOST_NAME);
        return {
          ...every('0 8 * * *'),
          name: t('ideas.cadenceName', { deck }),
          objective: t('ideas.cadenceObjective', { deck, id: idea.deckId }),
          example: 'cardsToday' as const,
        };
      }
      case 'dormant': {
        const subject = cleanPresetText(idea.subject, MOST_NAME);
        const days = `${idea.days}`;
        return {
          ...once,
          name: t('ideas.dormantName', { subject }),
          objective: t('ideas.dormantObjective', { subject, days, id: idea.deckId }),
          example: 'cardsToday' as const,
        };
      }
      case 'projectDigest': {
        const project = cleanPresetText(idea.projectName, MOST_NAME);
        return {
          ...every('0 8 * * 1'),
          name: t('ideas.projectDigestName', { project }),
          objective: t('ideas.projectDigestObjective', { project }),
          projectId: idea.projectId,
          example: 'projectWeek' as const,
        };
      }
    }
  }
}
