import { expect, it } from 'vitest';
import { opCardOf, settleOpCard } from '../../opCards.ts';
import { answersLine } from './questionKind.ts';

it.each([
  [{ question: 'When?' }, ['When?']],
  [{ questions: [{ question: 'When?' }, 'broken', { question: 'Where?' }] }, ['When?', 'Where?']],
])('keeps what was asked with %o, and what was answered', (args, questions) => {
  const call = opCardOf('ask_user_question', JSON.stringify(args), 's1', 5);
  expect(call).toMatchObject({ kind: 'questionop', questions });
  const answered = call && settleOpCard(call, '', { answers: ['now'] });
  expect(answered).toMatchObject({ status: 'result', answers: ['now'] });
});

it('says several answers in one line', () => {
  expect(answersLine({ when: ' now ', where: ['Bern', '', 3], why: null })).toBe('now, Bern, 3');
});
