import type { composer as composerFrench, slashMenu as slashMenuFrench } from '../fr/composer.ts';
import { translationOf } from '../dictionary.ts';

export const composer = translationOf<typeof composerFrench>()({
  composer: {
    start: 'What would you like to do?',
    message: 'Write a message',
    say: 'Add a word for the agent',
    answer: 'Write your answer',
    sendAnswer: 'Send the answer',
    readOnly: 'You can read this conversation, but not write in it.',
    freedom: 'Changing files',
    model: 'Model',
    chosenModel: 'Model: {{model}}',
    calibre: {
      nano: 'Nano, the quickest',
      flash: 'Flash, for every day',
      max: 'Max, for hard tasks',
    },
    effort: 'Time to think',
    effortLevel: {
      low: 'Short',
      medium: 'Usual',
      high: 'Long',
    },
    memory: {
      title: 'Memories in this conversation',
      on: 'Use and add to them',
      off: 'Leave them out',
      offInSettings: 'Memory is off in your settings.',
      heldBy: '{{who}} switched them off for this conversation.',
    },
  },
  meters: {
    context: 'Room left',
    contextTitle: 'What the agent can keep in mind',
    contextFresh: 'all of it',
    valueFree: '{{percent}}%',
    contextLeft: '{{name}}: {{percent}}%',
    contextTokens: '{{used}} of {{window}} tokens used',
  },
  signInAgain: {
    message: 'Sign in again to send this message. Your text stays here.',
    start: 'Sign in again to start this conversation. Your text stays here.',
    act: 'Sign in again',
    failed: 'Signing in didn’t work. Try again in a moment.',
  },
});

export const slashMenu = translationOf<typeof slashMenuFrench>()({
  paletteLabel: 'Commands',
});
