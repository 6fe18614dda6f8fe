import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/composer.ts';

export default translationOf<typeof french>()({
  chat: {
    composer: {
      scope: {
        title: 'The agent works on',
        deck: 'The whole presentation',
        slide: 'This slide',
        selection: 'The selected element',
      },
      start: 'What would you like to do?',
      message: 'Write a message',
      say: 'Add a word for the agent',
      answer: 'Write your answer',
      sendAnswer: 'Send the answer',
      readOnly: 'You can read this conversation, but not write in it.',
      freedom: 'Changing files',
      attach: 'Attach',
      dictate: 'Dictate',
      endDictation: 'End dictation',
      drop: 'Drop your files here',
      model: 'Model',
      chosenModel: 'Model: {{model}}',
      calibre: {
        nano: 'Nano, the quickest',
        flash: 'Flash, for every day',
        max: 'Max, for hard tasks',
      },
      effort: 'Time to think',
      effortLevel: { low: 'Short', medium: 'Usual', high: 'Long' },
    },
    permAuto: 'Work on its own',
    permAutoSub: 'The agent changes files without asking first.',
    permAskEdits: 'Ask before changes',
    permAskEditsSub: 'The agent asks before it changes a file.',
    signInAgain: {
      message: 'Sign in again to send this message. Your text stays here.',
      start: 'Sign in again to start this conversation. Your text stays here.',
      act: 'Sign in again',
      failed: 'Signing in didn’t work. Try again in a moment.',
    },
  },
  slashMenu: { paletteLabel: 'Commands' },
  refPalette: { anchor: 'Shortcut', noSlide: 'No slide' },
});
