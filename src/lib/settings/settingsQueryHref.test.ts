import { expect, test } from 'vitest';
import { settingsQueryHref } from './settingsQueryHref.ts';

test.each([
  ['?/addSecret&scope=person', { new: '' }, '/settings?scope=person&new'],
  ['?new&scope=person', { new: null, scope: undefined }, '/settings'],
  ['?renew=', { scope: 'a b' }, '/settings?renew=&scope=a+b'],
])('%s with %o gives %s', (query, members, href) => {
  expect(settingsQueryHref(new URL(`https://app.example/settings${query}`), members)).toBe(href);
});
