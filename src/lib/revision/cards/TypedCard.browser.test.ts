import type { CardResponse } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import { answerVerdict, type AnswerVerdict } from '../records.ts';
import type { ExerciseCard } from './exerciseCard.ts';
import TypedCard from './TypedCard.svelte';

const check = vi.fn<(response: CardResponse) => Promise<AnswerVerdict>>();
const onDone = vi.fn();

beforeAll(() => speak('en'));
beforeEach(() => {
  vi.resetAllMocks();
});

function says(verdict: object) {
  check.mockResolvedValue(v.parse(answerVerdict, verdict));
}
const show = (card: Pick<ExerciseCard, 'front' | 'body'>) =>
  render(TypedCard, { card: { id: '1', subject: 'Rivers', ...card }, check, onDone });

test('gaps are sent with Enter once all are filled, and only the wrong one is marked', async () => {
  says({
    correct: false,
    parts: [true, false, true],
    expected: { blanks: ['Aare', 'Rhine', 'Ticino'] },
    nextDue: new Date().toISOString(),
    source: { title: 'Atlas', locator: 'p. 4' },
  });
  const page = await show({ front: '{{1}}, {{2}} and {{3}}' });
  const gap = (n: number) => page.getByRole('textbox', { name: `Gap ${n}` });
  await gap(1).fill('Aare');
  await userEvent.keyboard('{Enter}');
  expect(check).not.toHaveBeenCalled();
  await expect.element(gap(2)).toHaveFocus();
  await gap(2).fill('Rhone');
  await gap(3).fill('Ticino');
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByText('Expected: Aare · Rhine · Ticino')).toBeVisible();
  expect(check.mock.calls).toEqual([[{ blanks: ['Aare', 'Rhone', 'Ticino'] }]]);
  expect([1, 2, 3].map((n) => gap(n).element().ariaInvalid)).toEqual([null, 'true', null]);
  await expect.element(page.getByText('Comes back: today')).toBeVisible();
  await expect.element(page.getByText('Atlas — p. 4')).toBeVisible();
  await userEvent.keyboard('{Enter}');
  expect(onDone).toHaveBeenCalledOnce();
});

test('after a failure the answer stands there for another try', async () => {
  check.mockRejectedValueOnce(new Error('The line is down.'));
  const page = await show({
    front: 'Which flows north?',
    body: { choices: ['Rhine', 'Ticino'], multiple: false },
  });
  const send = page.getByRole('button', { name: 'Check' });
  await expect.element(send).toBeDisabled();
  await page.getByText('Ticino').click();
  await page.getByText('Rhine').click();
  await send.click();
  await expect.element(page.getByRole('alert')).toHaveTextContent('The line is down.');
  says({ correct: true, expected: { correct: [0], why: ['It ends in the North Sea.', null] } });
  await send.click();
  await expect.element(page.getByText('It ends in the North Sea.')).toBeVisible();
  expect(check).toHaveBeenLastCalledWith({ picked: [0] });
  await expect.element(page.getByRole('radio', { name: /Rhine/ })).toBeDisabled();
});

test('terms are put on targets, taken off again, and make room for others', async () => {
  says({
    correct: false,
    expected: {
      pairs: [
        { left: 'Bern', right: 'Aare' },
        { left: 'Basel', right: 'Rhine' },
      ],
    },
  });
  const page = await show({
    front: 'Which river?',
    body: { left: ['Bern', 'Basel'], right: ['Rhine', 'Aare'] },
  });
  const press = (name: RegExp) => page.getByRole('button', { name }).click();
  await press(/^Bern$/);
  await expect.element(page.getByText('Bern: choose where it goes.')).toBeVisible();
  await press(/^Rhine/);
  await press(/^Basel$/);
  await press(/^Aare/);
  await expect.element(page.getByRole('button', { name: 'Check (2 of 2)' })).toBeEnabled();
  // Taken up again, and put where the other one lies.
  await press(/^Aare/);
  await expect.element(page.getByRole('button', { name: 'Check (1 of 2)' })).toBeDisabled();
  await press(/^Rhine/);
  await expect.element(page.getByRole('button', { name: 'Check (1 of 2)' })).toBeDisabled();
  await press(/^Bern$/);
  await press(/^Aare/);
  // The wrong way round after all.
  await press(/^Bern$/);
  await press(/^Rhine/);
  await press(/^Basel$/);
  await press(/^Aare/);
  await press(/^Check/);
  await expect.element(page.getByText('Goes here: Bern')).toBeInTheDocument();
  expect(check.mock.calls).toEqual([[{ pairs: [0, 1] }]]);
});

test('an item moves by its buttons, which keep the focus at either end', async () => {
  says({ correct: false, parts: [false, false, true], expected: { order: ['b', 'c', 'a'] } });
  const page = await show({ front: 'In order', body: { items: ['a', 'b', 'c'] } });
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await expect.element(button('Move up: a')).toBeDisabled();
  await expect.element(button('Move down: c')).toBeDisabled();
  await button('Move up: c').click();
  await expect.element(page.getByText('c: now number 2')).toBeInTheDocument();
  await userEvent.keyboard('{Enter}');
  await expect.element(button('Move down: c')).toHaveFocus();
  await page.getByRole('button', { name: 'Check' }).click();
  await expect.element(page.getByText('Goes here: b')).toBeInTheDocument();
  expect(check.mock.calls).toEqual([[{ order: ['c', 'a', 'b'] }]]);
});
