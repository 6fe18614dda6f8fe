import { expect, test } from 'vitest';
import { endsTooEarly, fieldsAfter, fieldsOf, participantsIn, patchOf } from './sessionSettings.ts';

const stored = {
  title: 'Spring',
  startsOn: '2027-03-01',
  endsOn: '2027-04-26',
  status: 'open',
  maxParticipants: 30,
} as const;
const fields = fieldsOf(stored);

test.each([
  [{}, {}],
  [{ title: ' Summer ' }, { title: 'Summer' }],
  [{ title: '  ' }, {}],
  [{ endsOn: '' }, { endsOn: null }],
  [{ status: 'closed' }, { status: 'closed' }],
  [{ max: ' 12 ' }, { maxParticipants: 12 }],
  [{ max: 'ten' }, {}],
])('of %o is sent %o', (typed, patch) => {
  expect(patchOf({ ...fields, ...typed }, stored)).toEqual(patch);
});

test.each([
  ['1', 1],
  ['999', 999],
  ['0', undefined],
  ['1000', undefined],
  ['1.5', undefined],
])('%s participants', (max, number) => {
  expect(participantsIn({ ...fields, max })).toBe(number);
});

test('a last day may be the first one, and be left out', () => {
  const early = (endsOn: string) => endsTooEarly({ ...fields, endsOn }, stored);
  expect([early('2027-02-28'), early('2027-03-01'), early('')]).toEqual([true, false, false]);
});

test('what somebody types outlives a session that is read anew', () => {
  const typed = { ...fields, title: 'Summer' };
  const next = { ...fields, title: 'Autumn', max: '40' };
  expect(fieldsAfter(typed, fields, next)).toEqual({ ...fields, title: 'Summer', max: '40' });
});
