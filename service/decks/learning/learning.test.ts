import { blankDeck } from '@dovrane/engines/deck/edit/new/blankDeck.ts';
import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { expect, test } from 'vitest';
import { askedOn, changeLearning, rulesOf } from './changeLearning.ts';
import { questionsAbout } from './questionsAbout.ts';

const words = { asks: (title: string) => `${title}?`, belongs: (title: string) => `See ${title}` };

test('each slide is asked about in its own words, and wrong answers say where they belong', () => {
  const slides = [
    { key: 'a', title: 'Bees', points: ['They dance', 'They fly'] },
    { key: 'b', title: 'Ants', points: ['They dance', 'They walk'] },
    { key: 'c', title: 'Empty', points: [] },
  ];
  const [first, second, ...more] = questionsAbout(slides, words);
  expect(more).toEqual([]);
  expect(first).toMatchObject({ key: 'a', members: { question: 'Bees?' } });
  // What both say belongs to neither.
  expect(first?.members).toHaveProperty('options', [
    { text: 'They fly', correct: true, feedback: '' },
    { text: 'They walk', correct: false, feedback: 'See Ants' },
  ]);
  expect(second?.key).toBe('b');
});

test('a single slide is asked about by a word that is left out', () => {
  const [only] = questionsAbout(
    [{ key: 'a', title: 'Bees', points: ['They dance together.'] }],
    words,
  );
  expect(only).toMatchObject({
    kind: 'fillBlank',
    members: { template: 'They dance {{b1}}.', blanks: [{ correct: ['together'] }] },
  });
});

test('an agent asks, changes and removes a question, and hears what is wrong with one', () => {
  startTogether();
  using deck = new OpenDeck(blankDeck());
  const [key = ''] = slideKeys(deck);
  const options = [{ text: 'So', correct: true }, { text: 'No' }];
  const add = { does: 'ask' as const, slide: 1, kind: 'mcq', with: { question: 'Why?', options } };
  expect(changeLearning(deck, { ...add, with: { options: [{ text: 'No' }] } })).toBe(
    'no option is right',
  );
  expect(changeLearning(deck, { ...add, with: { answers: [] } })).toBe('mcq has no answers');
  expect(changeLearning(deck, { ...add, kind: 'riddle' })).toContain('riddle');
  expect(askedOn(deck, key)).toEqual([]);
  expect(changeLearning(deck, add)).toBe('');
  const id = /Asks (\w+), mcq/.exec(askedOn(deck, key)[0] ?? '')?.[1] ?? '';
  const rule = { trigger: 'correct', target: id, actions: [{ kind: 'nextSlide' }] };
  expect(changeLearning(deck, { does: 'rule', with: rule })).toBe('');
  expect(rulesOf(deck)[0]).toContain(JSON.stringify(rule.actions));
  expect(changeLearning(deck, { does: 'ask', slide: 1, id, with: { question: 'How?' } })).toBe('');
  expect(askedOn(deck, key)[0]).toMatch(/How\?.*So.*No/);
  expect(changeLearning(deck, { does: 'ask', slide: 1, id })).toBe('');
  expect(askedOn(deck, key)).toEqual([]);
});
