import { expect, test } from 'vitest';
import { sharedCookie, sharedCookieDomain } from './sharedCookie.ts';

test.each([
  ['dovrane.example', 'dovrane.example'],
  ['app.dovrane.example', 'dovrane.example'],
  ['notdovrane.example', undefined],
  ['localhost', undefined],
])('pages on %s share cookies under %s', (host, shared) => {
  expect(sharedCookieDomain(host, 'dovrane.example')).toBe(shared);
});

test('without a domain of the product nothing is shared', () => {
  expect(sharedCookieDomain('localhost', '')).toBeUndefined();
});

test.each([
  ['dark', undefined, 'theme=dark; Path=/; SameSite=Lax; Max-Age=31536000'],
  ['', undefined, 'theme=; Path=/; SameSite=Lax; Max-Age=0'],
  [
    'dark',
    'dovrane.example',
    'theme=dark; Path=/; SameSite=Lax; Domain=dovrane.example; Secure; Max-Age=31536000',
  ],
])('the value "%s" for the domain %s is written as %s', (value, domain, cookie) => {
  expect(sharedCookie('theme', value, domain)).toBe(cookie);
});
