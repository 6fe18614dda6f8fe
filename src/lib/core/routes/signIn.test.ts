import { afterEach, expect, test, vi } from 'vitest';
import {
  finishSignUpHref,
  isFinishSignUp,
  isPublicPath,
  nextTarget,
  signInHref,
  signOutTarget,
} from './signIn.ts';

function openPage(address: string) {
  const location = new URL(address, 'https://dovrane.example');
  vi.stubGlobal('window', { location });
  vi.stubGlobal('location', location);
}
afterEach(() => vi.unstubAllGlobals());

test.each([
  ['/library?lang=de', undefined, '/login?lang=de&next=%2Flibrary%3Flang%3Dde'],
  ['/thread/1#m', undefined, '/login?next=%2Fthread%2F1%23m'],
  ['/library', null, '/login'],
  ['/?lang=it', undefined, '/login?lang=it'],
  ['/?signout=1', undefined, '/login'],
  ['/login/help', undefined, '/login'],
  ['/', '/auth/start', '/login'],
  ['/', 'library', '/login'],
  ['/', '/loginless', '/login?next=%2Floginless'],
])('from %s with %s, signing in starts at %s', (page, returnPath, href) => {
  openPage(page);
  expect(signInHref(returnPath)).toBe(href);
});

test.each([
  ['/thread/42?x=1#m', '/thread/42?x=1#m'],
  ['https://dovrane.example/library', '/library'],
  ['//evil.example/library', null],
  ['/\\evil.example', null],
  ['https://evil.example/', null],
  ['javascript:alert(1)', null],
  ['/login/help', null],
  ['/x/../login', null],
  ['/', null],
  ['http://[', null],
])('after signing in, next=%s leads to %s', (next, target) => {
  openPage('/login');
  expect(nextTarget(new URLSearchParams({ next }))).toBe(target);
});

test('a person who has not finished signing up is told so by the address', () => {
  openPage('/library');
  const href = finishSignUpHref(undefined, true);
  expect(href).toBe('/login?fin=enregistrement&next=%2Flibrary');
  expect(isFinishSignUp(new URL(href, location.origin).searchParams)).toBe(true);
  expect(finishSignUpHref(null, false)).toBe('/login');
});

test('signing out ends at the service on the web, and at the sign-in page elsewhere', () => {
  openPage('/library');
  expect(signOutTarget()).toEqual({ href: '/login', external: false });
  expect(signOutTarget({ webMode: true })).toEqual({ href: '/auth/logout', external: true });
  expect(signOutTarget({ webMode: true, issuerHref: null }).external).toBe(false);
});

test('sign-in and the legal texts are open to everybody', () => {
  expect(['/login', '/login/help', '/auth/start', '/legal/terms'].every(isPublicPath)).toBe(true);
  expect(['/', '/loginless', '/library', '/legal'].some(isPublicPath)).toBe(false);
});
