import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/seeds.ts';

export default translationOf<typeof french>()({
  scheduler: {
    seedMailWatchName: 'Mail to read',
    seedMailWatchObjective:
      'Tell me of new mails in “{{mailbox}}” that somebody has written to me.',
  },
  exampleTask: {
    mailMorning: {
      name: 'The morning’s mail',
      objective:
        'Sum up the new mails in “{{mailbox}}”, draft answers to those who have written to me, and file the newsletters in the folders you may use.',
    },
    cardsToday: {
      name: 'Today’s cards',
      objective: 'Tell me which cards are due today, by deck, and how many minutes they take.',
    },
    dayAhead: {
      name: 'The day ahead',
      objective: 'Tell me what the day asks for: cards, tests and goals, with what is late first.',
    },
    yesterday: {
      name: 'What happened yesterday',
      objective:
        'Remind me of yesterday’s conversations, and of the documents that were made or changed.',
    },
    projectWeek: {
      name: 'The week of “{{project}}”',
      objective:
        'Sum up the week of the project “{{project}}”: its conversations, and its new and changed documents.',
    },
    goalsWeek: {
      name: 'How far my goals are',
      objective: 'Tell me how far I am with each track of my goals.',
    },
    missedCards: {
      name: 'Cards I missed',
      objective:
        'Gather the cards that I got wrong in the last seven days in a document, with their answers.',
    },
    revisionMonth: {
      name: 'A month of revision',
      objective:
        'Compare my last 30 days of revision with the 30 before: the answers, and how much I remembered.',
    },
    oldDocuments: {
      name: 'Tidy up',
      objective:
        'List the documents of my library that nobody has changed for three months, so that I can put some away.',
    },
    quietProjects: {
      name: 'Quiet projects',
      objective: 'Tell me in which projects nothing has happened for a month.',
    },
    oldFind: {
      name: 'A find',
      objective: 'Draw an old document from my library by lot.',
    },
    threeQuestions: {
      name: 'Three questions',
      objective:
        'Put three questions from my cards, drawn by lot, into a document, with the answers at its end.',
    },
    oneThing: {
      name: 'Just one thing',
      objective: 'Draw one thing of my day by lot, to do now.',
    },
    projectNews: {
      name: 'News in “{{project}}”?',
      objective: 'Tell me of new and changed documents in the project “{{project}}”.',
    },
    quietDecks: {
      name: 'Forgotten decks',
      objective:
        'Tell me of decks with cards that are due, and that I haven’t revised for two weeks.',
    },
    lateSteps: {
      name: 'Late steps',
      objective: 'Tell me of steps of my goals whose day has passed.',
    },
  },
});
