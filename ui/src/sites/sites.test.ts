import { expect, test } from 'vitest';
import { displayAddress, hostOf, safeIconPath } from './hosts.ts';
import { hostInitial, siteInitial } from './initials.ts';
import { readableInk } from '../colours/readableInk.ts';

test.each([
  ['https://www.example.org/a/?q=1#b', 'example.org', 'example.org/a?q=1#b'],
  ['https://example.org/', 'example.org', 'example.org'],
  ['http://example.org:8080/a', 'example.org', 'example.org:8080/a'],
  ['/library', '/library', '/library'],
])('%s is on %s and shown as %s', (address, host, shown) => {
  expect([hostOf(address), displayAddress(address)]).toEqual([host, shown]);
});

test.each([
  ['/v1/site-icons/a.png', true],
  ['//example.org/a.png', false],
  ['/\\\\example.org/a.png', false],
  ['https://example.org/a.png', false],
  [undefined, false],
])('an icon is loaded from %s: %s', (path, loaded) => {
  expect(safeIconPath(path)).toBe(loaded ? path : undefined);
});

test.each([
  ['3 ways home', '3'],
  ['« école »', 'É'],
  ['…', '?'],
])('the initial of %s is %s', (title, initial) => {
  expect(siteInitial(title)).toBe(initial);
});

test.each([
  ['https://www.harbour.example', 'H'],
  ['https://fr.museum.example', 'M'],
  ['https://news.museum.example', 'N'],
  ['https://ab.example', 'A'],
])('the mark of %s is %s', (address, initial) => {
  expect(hostInitial(address)).toBe(initial);
});

test.each([
  ['#ffffff', 'var(--color-nuit)'],
  [' #000 ', 'white'],
  ['var(--color-artefact-html)', 'var(--dv-encre-teinte)'],
])('on %s the ink is %s', (tint, ink) => {
  expect(readableInk(tint)).toBe(ink);
});
