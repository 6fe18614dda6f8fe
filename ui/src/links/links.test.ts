import { expect, test } from 'vitest';
import { leavesTheProduct, outward } from './outward.ts';
import { safeAddress } from './safeAddress.ts';

test.each([
  ['  https://example.org/a?b=c#d ', 'https://example.org/a?b=c#d'],
  ['HTTP://example.org', 'HTTP://example.org'],
  ['/library?q=a', '/library?q=a'],
  ['notes.md#part', 'notes.md#part'],
  ['mailto:ada@example.org', 'mailto:ada@example.org'],
  ['https://exa\u0000mple.org', 'https://example.org'],
  ['javascript:alert(1)', null],
  [' java\nscript:alert(1)', null],
  ['\u0001javascript:alert(1)', null],
  ['data:text/html,<script>', null],
  ['blob:https://example.org/1', null],
  ['file:///etc/passwd', null],
  ['tel:+41441234567', null],
  ['https:example.org/a', 'https://example.org/a'],
  ['HTTP:/\\example.org', 'http://example.org/'],
  ['https://', null],
  ['/auth/logout', null],
  ['/./%61uth/logout', null],
  ['../../native/sign-in', null],
  ['https://example.org/auth/logout', 'https://example.org/auth/logout'],
  ['/authors', '/authors'],
  ['   ', null],
  [undefined, null],
])('the address %j becomes the link %j', (address, link) => {
  expect(safeAddress(address)).toBe(link);
});

test('telephone numbers are let through where they are asked for, scripts never', () => {
  expect(safeAddress('tel:+41441234567', { phone: true })).toBe('tel:+41441234567');
  expect(safeAddress('javascript:alert(1)', { phone: true })).toBeNull();
});

test.each([
  [' HTTPS://example.org', true],
  ['//example.org', true],
  ['/\\example.org', true],
  ['/\t/example.org', true],
  ['/library//x', false],
  ['#top', false],
  ['mailto:ada@example.org', false],
  [null, false],
])('%j leaves the product: %s', (href, leaves) => {
  expect(leavesTheProduct(href)).toBe(leaves);
});

test('a link that leaves opens apart, without a way back; any other keeps what it was given', () => {
  expect(outward('https://example.org', { rel: 'Opener nofollow noopener' })).toEqual({
    target: '_blank',
    rel: 'nofollow noopener noreferrer',
  });
  expect(outward('https://example.org', { target: 'side' }).target).toBe('side');
  expect(outward('/library', { target: 'side', rel: 'opener' })).toEqual({
    target: 'side',
    rel: 'opener',
  });
  expect(outward('/library')).toEqual({});
});
