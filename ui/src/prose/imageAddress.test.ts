/*
 * Checks both halves of the decision: the path as written in the text, and the address that the
 * page finds for it.
 */
import { expect, test } from 'vitest';
import { imageAddress } from './imageAddress.ts';

// Control characters are removed before the test, so `/\t/a.example` becomes `//a.example`, which
// names a host. Browsers read a backslash there as a slash.
test.each([
  ['charts/rail.png', '/files/charts/rail.png', '/files/charts/rail.png'],
  ['rail.png', 'https://a.example/rail.png', undefined],
  ['rail.png', '//a.example/rail.png', undefined],
  ['rail.png', '/\t/a.example/rail.png', undefined],
  ['rail.png', '/\\a.example/rail.png', undefined],
  ['rail.png', null, undefined],
  ['', '/files', undefined],
  ['/rail.png', '/files/rail.png', undefined],
  ['\\rail.png', '/files/rail.png', undefined],
  ['\u0001https://a.example/rail.png', '/files/rail.png', undefined],
  ['data:image/png,a', '/files/rail.png', undefined],
])('the image %j, found at %j, is loaded from %j', (path, found, address) => {
  expect(imageAddress(path, () => found)).toBe(address);
  expect(imageAddress(path, undefined)).toBeUndefined();
});
