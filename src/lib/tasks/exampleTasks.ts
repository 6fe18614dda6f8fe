import type { IconDefinition } from '@dovrane/ui/icons/definition.ts';
import {
  archive,
  asleep,
  chrono,
  comment,
  document,
  folder,
  goal,
  history,
  mail,
  memory,
  project,
  review,
  revision,
  stats,
  today,
  waiting,
} from '@dovrane/ui/icons/roles.ts';
import { MAIL_WATCH_CRON } from './mailWatchTask.ts';
import type { ExampleKey, TaskKind } from './records.ts';

export const RHYTHMS = ['morning', 'weekly', 'monthly', 'offbeat', 'watches'] as const;
export type Rhythm = (typeof RHYTHMS)[number];

export interface ExampleTask {
  key: ExampleKey;
  rhythm: Rhythm;
  cron: string;
  kind: TaskKind;
  icon: IconDefinition;
  /** Its words name one of the person's projects. */
  hasProject?: true;
  /** Or one of their mailboxes. */
  hasMailbox?: true;
}

/** Tasks to begin with. Agents do them without a model as well, so each line says what a result holds. */
export const exampleTasks: readonly ExampleTask[] = [
  // The cards that wait today, by deck, and the minutes that they take.
  { key: 'cardsToday', rhythm: 'morning', cron: '30 7 * * *', kind: 'recurring', icon: review },
  // What the day asks for: cards, tests and goals, with what is late first.
  { key: 'dayAhead', rhythm: 'morning', cron: '0 7 * * 1-5', kind: 'recurring', icon: today },
  // The conversations of the day before, and the documents that were made or changed.
  { key: 'yesterday', rhythm: 'morning', cron: '0 8 * * *', kind: 'recurring', icon: history },
  // The new mails: what people wrote, with a draft for each, and what was sent to many, filed away.
  {
    key: 'mailMorning',
    rhythm: 'morning',
    cron: '30 7 * * 1-5',
    kind: 'recurring',
    icon: mail,
    hasMailbox: true,
  },

  // The week in one project: its conversations, and its new and changed documents.
  {
    key: 'projectWeek',
    rhythm: 'weekly',
    cron: '0 17 * * 5',
    kind: 'recurring',
    icon: project,
    hasProject: true,
  },
  // How far the person is with each track of their goals.
  { key: 'goalsWeek', rhythm: 'weekly', cron: '0 18 * * 0', kind: 'recurring', icon: goal },
  // A document with the cards that were answered wrongly in the last seven days, and their answers.
  { key: 'missedCards', rhythm: 'weekly', cron: '0 8 * * 1', kind: 'recurring', icon: document },

  // The last 30 days of revision beside the 30 before: answers, and the share that was remembered.
  { key: 'revisionMonth', rhythm: 'monthly', cron: '0 8 1 * *', kind: 'recurring', icon: stats },
  // The documents of the library that nobody has changed for three months, to put some away.
  { key: 'oldDocuments', rhythm: 'monthly', cron: '0 9 1 * *', kind: 'recurring', icon: archive },
  // The projects in which nothing has happened for a month.
  { key: 'quietProjects', rhythm: 'monthly', cron: '0 9 15 * *', kind: 'recurring', icon: asleep },

  // One document from the library, drawn by lot among the older half.
  { key: 'oldFind', rhythm: 'offbeat', cron: '0 12 * * 3', kind: 'recurring', icon: memory },
  // A document with three questions from the person's cards, drawn by lot, and the answers at its end.
  {
    key: 'threeQuestions',
    rhythm: 'offbeat',
    cron: '0 12 * * 5',
    kind: 'recurring',
    icon: comment,
  },
  // One thing of today's list, drawn by lot, to do now.
  { key: 'oneThing', rhythm: 'offbeat', cron: '0 16 * * 2', kind: 'recurring', icon: chrono },

  // Documents of one project that are new or changed since the last look.
  {
    key: 'projectNews',
    rhythm: 'watches',
    cron: '0 8-18 * * 1-5',
    kind: 'watch',
    icon: folder,
    hasProject: true,
  },
  // New mails that somebody has written to the person.
  {
    key: 'mailWatch',
    rhythm: 'watches',
    cron: MAIL_WATCH_CRON,
    kind: 'watch',
    icon: mail,
    hasMailbox: true,
  },
  // Decks with cards that wait, and that nobody has revised for two weeks.
  { key: 'quietDecks', rhythm: 'watches', cron: '0 18 * * *', kind: 'watch', icon: revision },
  // Steps of goals whose day has passed.
  { key: 'lateSteps', rhythm: 'watches', cron: '0 8 * * *', kind: 'watch', icon: waiting },
];
