import { beforeAll, expect, test } from 'vitest';
import { describeCron } from '#lib/core/cron/cronRules.ts';
import { bringTexts, t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { agenda } from './area.ts';
import { cadencePhrases, ordinalDay } from './cadenceText.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(agenda.texts);
});

test.each([
  ['30 8 * * 1', 'Monday at 08:30'],
  ['0 7 * * *', 'Every day at 07:00'],
  ['0 8 1 * *', 'On the 1st of the month at 08:00'],
  ['5 * * * *', 'Every hour at 05'],
  ['5/15 * * * *', '5/15 * * * *'],
])('%s reads %s', (cron, words) => {
  expect(describeCron(cron, cadencePhrases(t, 'en'))).toBe(words);
});

test('days of the month are written as in dates', () => {
  expect([1, 2, 3, 4, 11, 21].map((day) => ordinalDay(day, 'en'))).toEqual([
    '1st',
    '2nd',
    '3rd',
    '4th',
    '11th',
    '21st',
  ]);
  expect([ordinalDay(1, 'fr'), ordinalDay(1, 'it'), ordinalDay(1, 'de')]).toEqual([
    '1er',
    '1º',
    '1',
  ]);
});
