import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { ideaTask } from './ideaTask.ts';

beforeAll(() => speak('en'));
afterEach(() => vi.useRealTimers());

test.each([
  [16, 59, 'Revise tonight', '0 18 * * *'],
  [17, 0, 'Revise tomorrow morning', '0 8 * * *'],
])('at %i:%i an idea becomes "%s" at %s', (hour, minute, name, cronExpression) => {
  vi.useFakeTimers({ now: new Date(2027, 0, 4, hour, minute) });
  expect(ideaTask({ kind: 'tonight', key: 'k' }, t)).toMatchObject({
    name,
    cronExpression,
    kind: 'once',
  });
});

test('names from elsewhere are short and clean in what the agent is asked', () => {
  const deckName = `*${'x'.repeat(90)}*`;
  const task = ideaTask({ kind: 'cadence', key: 'k', deckId: 'd1', deckName }, t);
  expect(task.name).toBe(`Revise: ${'x'.repeat(80)}`);
  expect(task.objective).toMatch(/ x{80} .*d1/);
});
