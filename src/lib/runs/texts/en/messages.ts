import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/messages.ts';

export default translationOf<typeof french>()({
  chat: {
    handedOffBy: 'Handed over by {{assistant}}',
    commentedOn: 'About “{{title}}”',
    messageMore: 'Show it all',
    messageLess: 'Show less',
    messagePending: 'Sending',
    copyMessage: 'Copy the message',
    copyAnswer: 'Copy the answer',
    inspectRunHint: 'See how this answer came about',
    previousAnswer: 'Previous answer',
    nextAnswer: 'Next answer',
    answerVariantLabel: 'Answer {{index}} of {{total}}',
    unreadableRow: 'This part of the conversation can’t be shown.',
    mutation: {
      changed: 'Changed',
      undone: 'Change undone:',
      document: 'a document',
      version: 'version {{n}}',
    },
    chip: {
      building: 'Being prepared',
      failed: 'Failed',
      ready: 'Ready',
      site: 'Website',
      file: 'File',
      artifact: 'Document',
    },
    question: { answered: 'Answer: {{answer}}' },
    relaunchQuestion: 'Have an agent work on this again',
  },
  media: {
    readAloud: 'Read aloud',
    stopReading: 'Stop reading',
  },
  memory: {
    line: {
      offThread: 'Memory is off in this conversation.',
      offPerson: 'Memory is off.',
      openSettings: 'Memory settings',
      used: '{{n:Memory|Memories}} used:',
      kept: 'Remembered for other conversations:',
      gone: 'one that was forgotten since',
    },
  },
});
