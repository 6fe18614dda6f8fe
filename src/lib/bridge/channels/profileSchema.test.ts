import { describe, expect, test } from 'vitest';
import {
  profileSettingsFromSync,
  profileUpserts,
  profileValueProblem,
  type ProfileAppKey,
} from './profileSchema.ts';

const cases: [key: ProfileAppKey, accepted: string[], refused: string[]][] = [
  [
    'maxConcurrentAgents',
    ['', '1', '12', '9007199254740991'],
    ['0', '01', '1.5', '9007199254740992'],
  ],
  ['defaultModel', ['', 'dovrane-nano', 'dovrane-max'], ['max', 'Dovrane-max']],
  [
    'readonlyPaths',
    ['/data,/srv/texts', 'C:\\Texts', 'c:/texts', '\\\\server\\texts'],
    ['/data,,/srv', '/data, /srv', '/data ', 'texts', 'C:texts'],
  ],
];

test.each(cases)('%s accepts only what it can use', (key, accepted, refused) => {
  for (const value of accepted)
    expect([value, profileValueProblem(key, value)]).toEqual([value, null]);
  for (const value of refused) expect([value, profileValueProblem(key, value)]).not.toContain(null);
});

test('says what a value has to be', () => {
  expect(profileValueProblem('defaultModel', 'other')).toBe(
    'defaultModel must be one of dovrane-nano, dovrane-flash, dovrane-max, or empty',
  );
});

describe('the synced form', () => {
  const row = { namespace: 'profile', key: 'location', value: 'Bern', rev: 3 };
  const pull = (...rows: unknown[]) => ({ domains: { user_settings: { rows } } });

  test('is read from the live rows of the profile, the last one of a key counting', () => {
    expect(
      profileSettingsFromSync(
        pull(
          row,
          { ...row, value: 'Basel', rev: 4 },
          { ...row, key: 'maxConcurrentAgents', value: 4, rev: '7' },
          { ...row, key: 'firstName', deletedAt: '2026-01-01' },
          { ...row, key: 'lastName', namespace: 'theme' },
          { ...row, key: 5 },
          null,
        ),
      ),
    ).toEqual({ values: { location: 'Basel', maxConcurrentAgents: '4' }, revs: { location: 4 } });
    expect(profileSettingsFromSync({ domains: {} })).toEqual({ values: {}, revs: {} });
  });

  test('is sent with the revision that each change was made on', () => {
    const changes = { location: '', email: 'a@b.ch', firstName: undefined, lastName: null };
    expect(profileUpserts(changes, { location: 4 }, 'd1')).toMatchObject([
      { key: 'location', value: '', baseRev: 4, originDeviceId: 'd1' },
      { key: 'email', value: 'a@b.ch', baseRev: 0 },
    ]);
  });
});
