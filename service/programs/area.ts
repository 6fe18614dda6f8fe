import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { programRoutes } from '#lib/programs/channels.ts';
import type { Area } from '../area/area.ts';
import { words } from '../area/words.ts';
import { answerChannels } from '../common/endpoints.ts';
import { enrolmentChannels } from './enrolmentChannels.ts';
import { leaveWithGoal, programsOfGoals } from './enrolments.ts';
import { makeFirstProgram } from './firstProgram.ts';
import { isDeckTaught } from './handedDecks.ts';
import { pooledChannels } from './pooled/pooledChannels.ts';
import { programChannels } from './programChannels.ts';
import { readsAsParticipant } from './resources.ts';
import { sessionChannels } from './sessionChannels.ts';
import { shareChannels } from './shares/shareChannels.ts';
import { tellFollowers } from './shares/shares.ts';
import { programMigrations } from './tables.ts';
import { offerChannels } from './versions/offerChannels.ts';

/** Goals that somebody writes once, and that many people follow together. */
export const programsArea: Area = {
  migrations: [programMigrations],
  channels: answerChannels(programRoutes, {
    ...programChannels,
    ...sessionChannels,
    ...enrolmentChannels,
    ...offerChannels,
    ...shareChannels,
    ...pooledChannels,
  }),
  onGoal: tellFollowers,
  tells: ['program.changed', 'program.session', 'program.enrolment', 'program.follow'],
  notices: {
    'program.invited': words(
      'Lisez ce qui vous attend avant de décider.',
      'Read what it asks of you before you decide.',
      'Lesen Sie, was Sie erwartet, bevor Sie sich entscheiden.',
      'Leggi che cosa ti aspetta prima di decidere.',
      'Lee lo que te espera antes de decidir.',
      'Leia o que é pedido antes de decidir.',
    ),
  },
  programsOfGoals,
  goesWith: { goal: leaveWithGoal },
  readsArtifact: readsAsParticipant,
  deckInUse: (service, deckId) =>
    isDeckTaught(service, deckId) ? { campaignId: null } : undefined,
  welcome: (service, { id, locale }) => makeFirstProgram(service, id, resolveLocale(locale)),
};
