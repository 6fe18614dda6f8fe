import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { Area } from '../area/area.ts';
import { words } from '../area/words.ts';
import { cardsSkill } from './agent/cardsSkill.ts';
import { cardTools } from './agent/cardTools.ts';
import { cardAgain, cardsOfText, newerCards } from './example/cardExamples.ts';
import { studyTools } from './example/studyTools.ts';
import { revisionIdeas } from './ideas.ts';
import { serveDeckExport } from './serveExport.ts';
import { makeFirstDecks } from './firstDecks.ts';
import { mindAskedRun } from './impacts/askForWording.ts';
import { followSource, planLostComparisons, sourceTimes } from './impacts/compareSources.ts';
import { proposeCards } from './impacts/proposeCards.ts';
import { impactMigrations } from './impacts/tables.ts';
import { planReminder, reminders } from './remind.ts';
import { revisionChannels } from './revisionChannels.ts';
import { revisionMigrations } from './tables.ts';

const tools = { ...cardTools, ...studyTools, cards_propose: proposeCards };
export type CardTools = typeof tools;

/** Cards that people revise with, and when they come back. */
export const revisionArea: Area = {
  migrations: [revisionMigrations, impactMigrations],
  channels: revisionChannels,
  tells: ['revision.changed'],
  tools,
  toolGroup: {
    name: 'revision cards',
    does: 'make, read and change them',
    joinsFor: ({ database: { sql } }, { place }) =>
      sql.get`SELECT 1 FROM decks WHERE account_id = ${place.accountId}
        AND thread_id = ${place.threadId}` !== undefined,
  },
  skills: [cardsSkill],
  examples: [cardAgain, newerCards, cardsOfText],
  ideas: revisionIdeas,
  routes: serveDeckExport,
  onTime: { ...reminders, ...sourceTimes },
  onArtifact: followSource,
  onRun: mindAskedRun,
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
    planLostComparisons(service);
    return {};
  },
};
