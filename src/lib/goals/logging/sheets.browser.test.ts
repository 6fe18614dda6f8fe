import '@dovrane/ui/styles.css';
import type { GoalTrack, HabitProgress } from '@dovrane/engines/goals/records.ts';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { speak } from '#lib/shell/testTexts.ts';
import LogSheet from '../LogSheet.svelte';

const onLogged = vi.fn();
const onClose = vi.fn();
const invoke = vi.fn();
const save = page.getByRole('button', { name: 'Save' });
const alert = page.getByRole('status');

const habit = { method: 'habit', settings: { rhythm: { every: 'day' } } } as const;
const weight = { method: 'measure', settings: { unit: 'kg', better: 'down' } } as const;
const pressure = { method: 'measure', settings: { unit: 'mmHg', better: 'down' } } as const;
const steps = { method: 'milestones', settings: {} } as const;
const pieces = { method: 'repertoire', settings: {} } as const;
const progress = { method: 'habit' } as HabitProgress;

function open(track: Pick<GoalTrack, 'method' | 'settings'> & Partial<GoalTrack>) {
  const full = { id: 't', goalId: 'g', name: 'Mine', items: [], progress: null, ...track };
  return render(LogSheet, { props: { track: full, anchor: null, onClose, onLogged } });
}
const sent = () => invoke.mock.calls.map(([, payload]) => payload);

beforeAll(() => speak('en'));
beforeEach(() => {
  vi.clearAllMocks();
  invoke.mockResolvedValue({ ok: true, data: { entry: { id: 'e' }, progress, created: true } });
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
});

test('sent again after a failure, an entry is the same one; changed, it is another', async () => {
  await open(habit);
  invoke.mockRejectedValue(new Error('The line is down.'));
  await save.click();
  await expect
    .element(page.getByRole('alert'))
    .toHaveTextContent('This couldn’t be saved. Try again.');
  await save.click();
  await page.getByLabelText('Note').fill(' after work ');
  await save.click();
  await expect.poll(() => sent().length).toBe(3);
  const [first, again, other] = sent();
  expect(again).toEqual(first);
  expect(first.measures).toEqual({});
  expect(other).toMatchObject({ note: 'after work', occurredAt: first.occurredAt });
  expect(other.clientKey).not.toBe(first.clientKey);
  expect(onClose).not.toHaveBeenCalled();

  invoke.mockResolvedValue({ ok: true, data: { entry: { id: 'e' }, progress, created: false } });
  await save.click();
  await expect.poll(() => onLogged.mock.calls).toEqual([[{ id: 'e' }, progress]]);
  expect(onClose).toHaveBeenCalledOnce();
});

test('without a day nothing can be saved, and the field says why', async () => {
  await open(habit);
  const day = page.getByLabelText('Day');
  await day.fill('');
  await expect.element(day).toHaveAccessibleDescription('Choose a day.');
  await expect.element(save).toBeDisabled();
});

const item = (id: string, planned = {}) => ({ id, label: `Item ${id}`, planned, position: 0 });

test.each([
  ['a habit kept three times', habit, { 'How many times': '3' }, { measures: { value: 3 } }],
  ['a habit kept half', habit, { 'How many times': '0.5' }, 'Write a whole number from 1 on.'],
  ['a weight', weight, { 'Value (Kilograms)': '80,5' }, { measures: { value: 80.5 } }],
  ['half a blood pressure', pressure, { Systolic: '120' }, 'The second value is missing.'],
  [
    'a blood pressure',
    pressure,
    { Systolic: '120', Diastolic: '80' },
    { measures: { value: 120, value2: 80 } },
  ],
  ['no step left', steps, {}, 'All steps are reached.'],
  [
    'the step that is due first',
    { ...steps, items: [item('a', { due: '2027-03-01' }), item('b', { due: '2027-02-01' })] },
    {},
    { itemId: 'b', measures: {} },
  ],
  ['a piece', { ...pieces, items: [item('a')] }, {}, { itemId: 'a', measures: { outcome: 'ok' } }],
])('%s', async (_, track, typed, expected) => {
  await open(track);
  for (const [label, text] of Object.entries(typed)) await page.getByLabelText(label).fill(text);
  if (typeof expected === 'string') {
    await expect.element(alert).toHaveTextContent(expected);
    await expect.element(save).toBeDisabled();
  } else {
    await save.click();
    await expect.poll(() => sent()[0]).toMatchObject(expected);
  }
});
