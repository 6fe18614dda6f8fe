import { beforeAll, expect, test } from 'vitest';
import { startTogether } from '../together/loroInNode.ts';
import { sourceElementAt } from './locators.ts';
import { PageDoc } from './pageDoc.ts';
import { elementSourceOf, locatorFromSource } from './sourceAnchors.ts';

beforeAll(startTogether);

const BEFORE = `<html><body>
  <p>One</p>
  <img src="a.png" alt="A">
  <p>Two</p>
</body></html>`;

const pageWith = (text: string) =>
  PageDoc.seed({ entry: 'a.html', title: '', assetsDir: null }, [{ path: 'a.html', text }]);

test.each([
  ['lines above it', '  <p>One', '  <h1>New</h1>\n  <p>One', 'img', 'a.png'],
  [
    'another one like it above it',
    '  <p>One',
    '  <img src="b.png" alt="A">\n  <p>One',
    'img',
    'a.png',
  ],
  ['another look', 'alt="A"', 'alt="A" style="width: 50%"', 'img', 'a.png'],
  [
    'its attributes in another order',
    'src="a.png" alt="A"',
    "alt='A'  src='a.png'",
    'img',
    'a.png',
  ],
])('an element is found again after a change: %s', (_, from, to, tag, src) => {
  const page = pageWith(BEFORE);
  const source = elementSourceOf(page, 'a.html', { locator: '1/1', tag: 'img', text: '' });
  if (!source) throw new Error('not in the source');
  page.setText('a.html', BEFORE.replace(from, to));
  const text = page.text('a.html') ?? '';
  const found = sourceElementAt(text, locatorFromSource(page, source) ?? '');
  expect([found?.tag, text.slice(found?.start, found?.end)]).toEqual([
    tag,
    expect.stringContaining(src),
  ]);
});

test('an element that is gone is not taken for another one', () => {
  const page = pageWith(BEFORE);
  const source = elementSourceOf(page, 'a.html', { locator: '1/1', tag: 'img', text: '' });
  page.setText('a.html', BEFORE.replace(/ {2}<img.*\n/, ''));
  expect(source && locatorFromSource(page, source)).toBeNull();
});

test('what a script has written into an element is no reason to lose it, when its place is sure', () => {
  const page = pageWith(BEFORE);
  const element = { locator: '1/0', tag: 'p' };
  expect(elementSourceOf(page, 'a.html', { ...element, text: 'Eins' })).toBeNull();
  expect(elementSourceOf(page, 'a.html', element)).toMatchObject({ tag: '<p>' });
  expect(elementSourceOf(page, 'a.html', { ...element, tag: 'h1' })).toBeNull();
});
