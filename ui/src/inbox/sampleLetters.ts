import { agenda, help, invoice, mail } from '../icons/roles.ts';

const question = { icon: help, hue: 'violet', word: 'Question' } as const;
const letter = { icon: mail, hue: 'bleu', word: 'Letter' } as const;
const bill = { icon: invoice, hue: 'vert', word: 'Invoice' } as const;
const date = { icon: agenda, hue: 'orange', word: 'Appointment' } as const;

/** For the gallery and the tests. */
export const sampleLetters = [
  {
    id: 'ferry',
    kind: question,
    from: 'Research agent',
    subject: 'Which ferry should the class take?',
    text: 'The tide allows the crossing at nine or at four. The early ferry has places for all twenty.',
    when: '09:12',
  },
  {
    id: 'hall',
    kind: letter,
    from: 'Noor',
    subject: 'The customs house is free on Thursday',
    text: 'We can have the large room until ten in the evening, if somebody locks up.',
    when: '08:40',
  },
  {
    id: 'paper',
    kind: bill,
    from: 'Harbour Paper',
    subject: 'Invoice 2031-118',
    text: 'Forty exercise books and a box of chalk. Thank you for your order.',
    when: 'Monday',
  },
  {
    id: 'walk',
    kind: date,
    from: 'Émile du Châtelet',
    subject: 'Walk to the island',
    text: 'Meet at the slip at half past one, with boots.',
    when: '3 May',
  },
];
