import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { Area } from '../area/area.ts';
import { words } from '../area/words.ts';
import { makeFirstDecks } from './firstDecks.ts';
import { planReminder, reminders } from './remind.ts';
import { revisionChannels } from './revisionChannels.ts';
import { revisionMigrations } from './tables.ts';

/** Cards that people revise with, and when they come back. */
export const revisionArea: Area = {
  migrations: [revisionMigrations],
  channels: revisionChannels,
  tells: ['revision.changed'],
  onTime: reminders,
  notices: {
    'revision.due': words(
      'Des cartes attendent d’être revues aujourd’hui.',
      'There are cards to revise today.',
      'Heute warten Karten auf dich.',
      'Oggi ci sono carte da ripassare.',
      'Hoy hay tarjetas que repasar.',
      'Hoje há cartões para rever.',
    ),
  },
  welcome(service, { id, locale }) {
    makeFirstDecks(service, id, resolveLocale(locale));
    planReminder(service, id);
  },
  open(service) {
    // Accounts from before there were cards.
    for (const { id } of service.accounts.all()) planReminder(service, id);
    return {};
  },
};
