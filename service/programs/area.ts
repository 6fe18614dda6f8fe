import { programRoutes } from '#lib/programs/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels } from '../common/endpoints.ts';
import { enrolmentChannels } from './enrolmentChannels.ts';
import { pooledChannels } from './pooled/pooledChannels.ts';
import { programChannels } from './programChannels.ts';
import { sessionChannels } from './sessionChannels.ts';
import { shareChannels } from './shares/shareChannels.ts';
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
  tells: ['program.changed', 'program.session', 'program.enrolment', 'program.follow'],
};
