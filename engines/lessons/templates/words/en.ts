import type { TemplateWords } from '../templates.ts';

export default {
  blank: {
    name: 'Blank page',
    about: 'A title and an empty line.',
    sections: [['', '']],
  },
  explain: {
    name: 'Explain something',
    about: 'A goal, an idea, an example and what to remember.',
    sections: [
      [
        'What is it about?',
        'Say in two sentences why this is worth ten minutes.',
        'After this lesson, you can…',
      ],
      [
        'The idea',
        'Explain the idea in everyday words.',
        'An example',
        'Tell of a case that people really meet.',
      ],
      ['What to remember', 'The one thing that has to stay, in a sentence.'],
    ],
  },
  howTo: {
    name: 'Instructions',
    about: 'What to get ready, then one step after the other.',
    sections: [
      ['Before you begin', 'Name what is needed, and how long it takes.'],
      [
        'Step by step',
        'First step',
        'Say what to do, then how one sees that it worked.',
        'Second step',
        'One thing a step: that is easier to follow.',
      ],
      ['If it doesn’t work', 'The most frequent mistake, and how to mend it.'],
    ],
  },
  case: {
    name: 'Case study',
    about: 'A situation, a question, and what it teaches.',
    sections: [
      [
        'What happened',
        'Begin with the person and the place.',
        'Tell it in order, without judging.',
      ],
      ['What would you do?', 'Ask the question here that has no ready answer.'],
      [
        'What it teaches',
        'Say what helped, and what one would do differently.',
        'A sentence of somebody who was there.',
      ],
    ],
  },
  memo: {
    name: 'Cheat sheet',
    about: 'A subject at a glance, to read again in two minutes.',
    sections: [
      ['In one sentence', 'Say the main thing as you would to a friend.'],
      [
        'Words to know',
        'First word',
        'What it means, in a line.',
        'Second word',
        'What it means, in a line.',
      ],
      ['To go further', 'Name a book, a page or a person to ask.'],
    ],
  },
} satisfies TemplateWords;
