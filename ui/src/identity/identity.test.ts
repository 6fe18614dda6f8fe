import { expect, test } from 'vitest';
import { mailParts } from './account.ts';
import { productsFor, reachOf } from './products.ts';
import { signoutHref } from './signoutHref.ts';

test.each([
  [[], ['app', 'academy']],
  [[{ type: 'realm', actions: ['realm:read'] }], ['app', 'academy']],
  [[{ type: 'team', actions: ['realm:manage'] }], ['app', 'academy']],
  [[{ type: 'realm', actions: ['realm:read', 'realm:manage'] }], ['app', 'academy', 'console']],
])('with the grants %j a person reaches %j', (grants, ids) => {
  expect(productsFor(reachOf(grants)).map(({ id }) => id)).toEqual(ids);
});

test.each([
  ['ada@example.org', ['ada', '@example.org']],
  ['"ada@home"@example.org', ['"ada@home"', '@example.org']],
  ['ada', ['ada', '']],
])('the mail address %s is split before its domain', (email, parts) => {
  expect(mailParts(email)).toEqual(parts);
});

test('the question whether to sign out comes and goes with the address', () => {
  const url = new URL('https://example.org/threads?kind=note&/archive=');
  const asking = signoutHref(url, true);
  expect(asking).toBe('/threads?kind=note&signout=1');
  expect(signoutHref(new URL(asking, url), false)).toBe('/threads?kind=note');
});
