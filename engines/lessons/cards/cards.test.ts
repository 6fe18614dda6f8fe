import * as v from 'valibot';
import { expect, test } from 'vitest';
import { cardContents, type CardContents } from './card.ts';
import { piecesOfFront, plainFront } from './front.ts';
import { judgeCard, learnerBody } from './judgeCard.ts';

const card = (contents: unknown): CardContents => v.parse(cardContents, contents);
const river = card({
  kind: 'cloze',
  front: '{{1}} lies on the {{2}}.',
  body: { blanks: [{ answers: ['Paris'] }, { answers: ['Seine', 'river Seine'] }] },
});

test('the front is cut at its gaps', () => {
  expect(piecesOfFront(river.front)).toEqual([
    { text: '', blank: 0 },
    { text: ' lies on the ' },
    { text: '', blank: 1 },
    { text: '.' },
  ]);
  expect(plainFront(river.front)).toBe('… lies on the ….');
});

test.each([
  [
    {
      kind: 'cloze',
      front: 'A {{2}} b {{1}}',
      body: { blanks: [{ answers: ['x'] }, { answers: ['y'] }] },
    },
    /each gap once/,
  ],
  [
    { kind: 'cloze', front: 'A {{1}} b {{1}}', body: { blanks: [{ answers: ['x'] }] } },
    /each gap once/,
  ],
  [{ kind: 'mcq', front: 'A?', body: { choices: [{ text: 'a' }, { text: 'b' }] } }, /right choice/],
  [{ kind: 'sequence', front: 'A?', body: { items: ['a', 'b', 'a'] } }, /differ/],
  [
    {
      kind: 'matching',
      front: 'A?',
      body: {
        pairs: [
          { left: 'a', right: 'x' },
          { left: 'b', right: 'x' },
        ],
      },
    },
    /targets have to differ/,
  ],
])('%j is refused', (contents, reason) => {
  const { success, issues } = v.safeParse(cardContents, contents);
  expect(success).toBe(false);
  expect(issues?.map(({ message }) => message).join()).toMatch(reason);
});

test('typed answers may use what keyboards and phones write', () => {
  expect(judgeCard(river, { blanks: [' paris', 'River  Seine'] }, '')).toMatchObject({
    correct: false,
    parts: [true, false],
    expected: { blanks: ['Paris', 'Seine'] },
  });
  expect(judgeCard(river, { blanks: ['paris', 'seine'] }, '')).toMatchObject({ correct: true });
  expect(judgeCard(river, { picked: [0] }, '')).toBeUndefined();
});

test('what was shown where is what is judged, however it was mixed', () => {
  const question = card({
    kind: 'mcq',
    front: 'Even?',
    body: {
      choices: [1, 2, 3, 4, 5].map((one) => ({
        text: `${one}`,
        correct: one % 2 === 0,
        why: `${one}!`,
      })),
    },
  });
  const pairs = card({
    kind: 'matching',
    front: 'Capitals',
    body: { pairs: ['A', 'B', 'C', 'D'].map((one) => ({ left: one, right: one.toLowerCase() })) },
  });
  const orders = new Set<string>();
  for (const seed of ['card 0', 'card 1', 'card 2', 'card 3']) {
    const shown = learnerBody(question, seed);
    const choices = shown && 'choices' in shown ? shown.choices : [];
    orders.add(choices.join());
    const picked = ['2', '4'].map((one) => choices.indexOf(one));
    const verdict = judgeCard(question, { picked }, seed);
    expect(verdict).toMatchObject({
      correct: true,
      expected: { why: choices.map((one) => `${one}!`) },
    });
    expect(judgeCard(question, { picked: picked.slice(1) }, seed)?.correct).toBe(false);

    const targets = learnerBody(pairs, seed);
    const right = targets && 'right' in targets ? targets.right : [];
    const placed = ['a', 'b', 'c', 'd'].map((one) => right.indexOf(one));
    expect(judgeCard(pairs, { pairs: placed }, seed)?.correct).toBe(true);
    expect(judgeCard(pairs, { pairs: [-1, ...placed.slice(1)] }, seed)?.parts).toEqual([
      false,
      true,
      true,
      true,
    ]);
  }
  expect(orders.size).toBeGreaterThan(1);
});

test('a sequence never begins in its right order', () => {
  const steps = card({ kind: 'sequence', front: 'Order', body: { items: ['one', 'two'] } });
  for (const seed of ['a', 'b', 'c']) {
    expect(learnerBody(steps, seed)).toEqual({ items: ['two', 'one'] });
  }
  expect(judgeCard(steps, { order: ['two', 'one'] }, '')).toMatchObject({ parts: [false, false] });
});
