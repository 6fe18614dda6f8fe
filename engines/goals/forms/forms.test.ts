import * as v from 'valibot';
import { expect, test } from 'vitest';
import { trackBody } from '../trackBody.ts';
import { habitBody, habitFormOf, habitProblems } from './habitForm.ts';
import { makeKey } from './makeKey.ts';
import { measureBody, measureFormOf, measureProblems } from './measureForm.ts';
import { isDueWrong, milestoneProblems, milestonesBody } from './milestonesForm.ts';
import { readNumber, typedNumber } from './numbers.ts';
import {
  piecesIn,
  repertoireBody,
  repertoireFormOf,
  repertoireProblems,
} from './repertoireForm.ts';
import { rhythmFormOf } from './rhythmForm.ts';
import { addWeekRow, sessionTypesIn, trainBody, trainProblems, type WeekRow } from './trainForm.ts';

const WRITTEN = { en: 'en-GB', de: 'de-CH', pt: 'pt-PT', fr: 'fr', it: 'it', es: 'es' };

test.each(Object.entries(WRITTEN))('what %s writes reads back', (locale, written) => {
  const format = new Intl.NumberFormat(written, { maximumFractionDigits: 3 });
  for (const number of [
    0, 7, 0.125, 12.5, 1.234, 1234, 12_345.6, 1_234_567, -1234.567, 999_999.999,
  ]) {
    expect(readNumber(format.format(number), locale)).toBe(number);
    expect(readNumber(typedNumber(number, locale), locale)).toBe(number);
  }
});

test.each([
  ['12,5', 12.5, 12.5],
  ['1,234', 1234, 1.234],
  ['1.234', 1.234, 1.234],
  ['0,125', 0.125, 0.125],
  ['1234,567', 1234.567, 1234.567],
  [' 1’234.5 ', 1234.5, 1234.5],
  ['1.234.567,8', 1_234_567.8, 1_234_567.8],
  [',5', 0.5, 0.5],
  ['', null, null],
  ['  ', null, null],
  ['12 kg', null, null],
  ['1,2,3', null, null],
  ['1e5', null, null],
  ['.', null, null],
])('"%s" is %s in English, %s in French', (text, english, french) => {
  expect([readNumber(text, 'en'), readNumber(text, 'fr')]).toEqual([english, french]);
});

test('a key is the same for the same text, whatever its letters, and free', () => {
  // The published values of the hash.
  expect(makeKey('', 'a', new Set())).toBe((0xe40c292c).toString(36));
  expect(makeKey('', 'foobar', new Set())).toBe((0xbf9cf968).toString(36));
  const key = makeKey('s', 'Sign up', new Set());
  expect(makeKey('s', 'sign UP', new Set([key, `${key}-2`]))).toBe(`${key}-3`);
});

test('a habit is kept once a day unless another number is written', () => {
  const form = habitFormOf();
  expect(habitBody('Read', form)?.settings).toEqual({ rhythm: { every: 'day' } });
  expect(habitBody('Read', { ...form, quota: ' 3 ' })?.settings.quota).toBe(3);
  for (const quota of ['0', '2.5', '101', 'often'])
    expect(habitProblems({ ...form, quota })).toEqual(['quotaBad']);
  const rhythm = { ...form.rhythm, kind: 'days' as const };
  expect(habitProblems({ ...form, rhythm })).toEqual(['noWeekday']);
  expect(habitBody('Read', { ...form, rhythm })).toBeNull();
});

test('a measure takes as many values as its unit, read as the language writes them', () => {
  const form = { ...measureFormOf('fr'), better: 'down' as const, start: '82,5', target: '75' };
  expect(measureBody('Weight', form, 'fr')).toMatchObject({
    settings: { unit: 'kg', better: 'down', start: 82.5 },
    target: { value: 75 },
  });
  const pressure = { ...form, unit: 'mmHg' as const, start: '140', start2: '90', target: '120' };
  expect(measureProblems(pressure, 'fr')).toEqual(['targetHalf']);
  expect(measureProblems({ ...pressure, target2: 'x' }, 'fr')).toEqual(['targetBad']);
  const body = measureBody('Pressure', { ...pressure, target2: '80' }, 'fr');
  expect(body).toMatchObject({ settings: { start2: 90 }, target: { value: 120, value2: 80 } });
  expect(v.is(trackBody, body)).toBe(true);
  expect(measureProblems({ ...form, better: null }, 'fr')).toEqual(['betterMissing']);
});

const step = (label: string, due: string, how = '') => ({ label, due, how });

test.each([
  [[step('', '')], ['noStep']],
  [[step('Sign up', '')], ['dueMissing']],
  [[step(' ', '2027-02-01')], ['labelMissing']],
  [[step('Sign up', '2027-01-02')], ['beforeToday']],
  [[step('Sign up', '2027-06-02')], ['afterDeadline']],
  [[step('Sign up', '2027-01-03'), step('Run', '2027-06-01'), step('', '')], []],
])('steps %j have the problems %j', (steps, problems) => {
  expect(milestoneProblems({ steps }, '2027-06-01', '2027-01-03')).toEqual(problems);
  const body = milestonesBody('Race', { steps }, '2027-06-01', '2027-01-03');
  expect(v.is(trackBody, body)).toBe(problems.length === 0);
});

test('a programme knows no today, so a step of yesterday is fine there', () => {
  const yesterday = step('Sign up', '2027-01-02');
  expect(isDueWrong(yesterday, null, '2027-01-03')).toBe(true);
  expect(isDueWrong(yesterday, null, null)).toBe(false);
});

test('pieces stand one a line, each once, with the how of its place', () => {
  const pieces = ' Prelude \n\nprelude\nClair de lune';
  expect(piecesIn(pieces)).toEqual(['Prelude', 'Clair de lune']);
  const form = { ...repertoireFormOf(), pieces, hows: ['', ' Left hand ', 'nobody'] };
  expect(repertoireBody('Concert', form)).toEqual({
    method: 'repertoire',
    name: 'Concert',
    items: [{ label: 'Prelude' }, { label: 'Clair de lune', planned: { how: 'Left hand' } }],
  });
  expect(repertoireBody('Concert', { ...form, keepDays: 7 })?.settings).toEqual({ keepDays: 7 });
  const many = Array.from({ length: 101 }, (_, n) => `Piece ${n}`).join('\n');
  expect(repertoireProblems({ ...form, pieces: many })).toEqual(['tooMany']);
});

const week = (number: number, km = '', sessions = ''): WeekRow => ({
  week: number,
  km,
  sessions,
  focus: '',
});

test('a week that is missing comes in its place, as much as the one before', () => {
  const weeks = [week(0, '10', '2'), week(1, '12,5', '3'), week(3, '20', '4')];
  expect(addWeekRow({ weeks, types: [] })).toBe(2);
  expect(weeks[2]).toEqual(week(2, '12,5', '3'));
  const full = Array.from({ length: 60 }, (_, number) => week(number));
  expect(addWeekRow({ weeks: full, types: [] })).toBe(-1);
  expect(full).toHaveLength(60);
});

test.each([
  [[week(0)], null, []],
  [[week(0, '300', '14')], null, []],
  [[week(0, '301')], null, ['weekBad']],
  [[week(0, '', '2.5')], null, ['weekBad']],
  [[week(0, '', '1e1')], null, ['weekBad']],
  [[week(0, '', '15')], null, ['weekBad']],
  [[week(1), week(1)], null, ['weekTwice']],
  [[week(60)], null, ['tooFar']],
  [[week(2)], 14, []],
  [[week(3)], 20, ['afterDeadline']],
])('weeks %j until day %s have the problems %j', (weeks, days, problems) => {
  expect(trainProblems({ weeks, types: [] }, days, 'en')).toEqual(problems);
});

test('kinds of sessions stand between commas', () => {
  expect(sessionTypesIn('Easy,, Long run ,Hills')).toEqual(['Easy', 'Long run', 'Hills']);
  expect(sessionTypesIn(Array.from({ length: 15 }, (_, n) => `T${n}`).join(','))).toHaveLength(12);
  expect(sessionTypesIn('x'.repeat(100))).toEqual(['x'.repeat(80)]);
  expect(trainBody('Running', [], [])).toEqual({ method: 'train', name: 'Running' });
  expect(trainBody('Running', ['Easy'], ['slowly']).items).toEqual([
    { label: 'Easy', planned: { how: 'slowly' } },
  ]);
});

test('another rhythm can be looked at without losing the first', () => {
  const usual = { kind: 'week', times: 3 } as const;
  expect(rhythmFormOf({ every: 'days', days: [1, 5] }, usual)).toEqual({
    kind: 'days',
    times: 3,
    days: [1, 5],
  });
  expect(rhythmFormOf(undefined, usual)).toEqual({ kind: 'week', times: 3, days: [] });
});
