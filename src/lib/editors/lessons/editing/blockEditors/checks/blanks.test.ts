import { expect, test } from 'vitest';
import { rewrittenBlanks } from './blanks.ts';

const river = { id: 'river', correct: ['Seine'], own: 1 };

/** One sentence after another, as somebody types them, and the blanks of the last one. */
const typed = (...sentences: string[]) =>
  sentences.reduce(
    ({ before, ...written }, now) => ({ ...rewrittenBlanks(before, now, written), before: now }),
    { before: '{{river}} runs', blanks: [river], nameless: undefined } as Parameters<
      typeof rewrittenBlanks
    >[2] & { before: string },
  ).blanks;

test.each([
  {
    what: 'blanks follow the sentence, each name once, without the spaces around it',
    sentences: ['{{ town }} on {{river}} and {{town}}, {{ }}'],
    blanks: [{ id: 'town', correct: [] }, river],
  },
  {
    what: 'a corrected name keeps its answers',
    sentences: ['{{rive}} runs', '{{stream}} runs'],
    blanks: [{ ...river, id: 'stream' }],
  },
  {
    what: 'so does one that was deleted letter by letter and written anew',
    sentences: ['{{r}} runs', '{{}} runs', '{{}} runs!', '{{s}} runs!', '{{st}} runs!'],
    blanks: [{ ...river, id: 'st' }],
  },
  {
    what: 'a name that is another one for a moment does not mix them up',
    sentences: ['{{river}} {{rive}}', '{{rive}} {{rive}}', '{{rived}} {{rive}}'],
    blanks: [
      { ...river, id: 'rived' },
      { id: 'rive', correct: [] },
    ],
  },
  {
    what: 'without its mark, a blank is gone with its answers',
    sentences: ['{{river} runs', '{{river}} runs'],
    blanks: [{ id: 'river', correct: [] }],
  },
  {
    what: 'words in a colour are no blank',
    sentences: ['{{river}} {{accent:runs}}'],
    blanks: [river],
  },
])('$what', ({ sentences, blanks }) => expect(typed(...sentences)).toEqual(blanks));
