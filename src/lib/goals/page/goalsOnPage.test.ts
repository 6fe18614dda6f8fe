import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { clearToasts, toasts } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { GoalsOnPage } from './goalsOnPage.svelte.ts';

const invalidate = vi.hoisted(() => vi.fn(async () => {}));
vi.mock('$app/navigation', () => ({ invalidate, goto: vi.fn() }));
vi.mock('$app/state', () => ({ page: { data: { zone: 'UTC' } }, navigating: { to: null } }));

const goal: PersonalGoal = {
  id: 'toes',
  title: 'Touch my toes',
  category: 'health',
  status: 'active',
  createdAt: '2027-01-01T00:00:00.000Z',
  doneAt: null,
  deadline: null,
};
const invoke = vi.fn();

beforeAll(() => speak('en'));
beforeEach(() => {
  vi.clearAllMocks();
  vi.stubGlobal('window', { dovrane: { invoke } });
});
afterEach(() => {
  vi.unstubAllGlobals();
  clearToasts();
});

test.each([
  ['no_coach', 'info', 'You have no coach who could review it.', 0],
  ['review_exists', 'info', 'The coach already reviews this goal.', 1],
  ['plan_held', 'info', 'A proposal by the coach waits for your answer first.', 1],
  [undefined, 'bad', 'The weekly review couldn’t be started. Try again.', 0],
])('why a review cannot start: %s', async (reason, tone, text, readAgain) => {
  const details = { reason };
  invoke.mockResolvedValue({ ok: false, error: { kind: 'conflict', message: '', details } });
  expect(await new GoalsOnPage(() => [goal]).startReview(goal)).toBe(false);
  expect(toasts.items).toMatchObject([{ tone, text }]);
  expect(invalidate).toHaveBeenCalledTimes(readAgain);
});

test('while a goal is being changed no other act begins', async () => {
  const kept = new GoalsOnPage(() => [goal]);
  const { promise, resolve } = Promise.withResolvers<object>();
  invoke.mockReturnValue(promise);
  const first = kept.switchStatus(goal);
  expect(await kept.remove(goal)).toBe(false);
  resolve({ ok: true, data: { ...goal, status: 'done' } });
  expect(await first).toBe(true);
  expect(invoke).toHaveBeenCalledOnce();
  expect(kept.goals.map(({ status }) => status)).toEqual(['done']);
});
