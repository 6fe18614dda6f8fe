import { expect, test } from 'vitest';
import { skillsFilterHref, skillsQueryOf } from './skillsQuery.ts';

test.each([
  ['?q=+letter+&domain=analysis&active=1', '/skills?q=letter&domain=analysis&active=1'],
  ['?q=+++&domain=cooking&active=true', '/skills'],
  [`?q=${'é'.repeat(201)}`, `/skills?${new URLSearchParams({ q: 'é'.repeat(200) })}`],
])('%s is read as %s', (search, address) => {
  expect(skillsFilterHref(skillsQueryOf(new URLSearchParams(search)), {})).toBe(address);
});
