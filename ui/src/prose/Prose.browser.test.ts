/*
 * Draws markdown with `Prose` in a real browser and reads the resulting elements, since only there
 * do addresses, layout and focus behave as they do for a reader. The cases run from hostile texts
 * over links, spacing, formulas and headings to the controls on tables and code. The last one
 * redraws a growing text and watches which nodes change.
 */
import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import Prose from './Prose.svelte';

const labels = {
  copy: 'Copy',
  copied: 'Copied',
  copyCsv: 'Copy as CSV',
  code: 'Code',
  table: 'Table',
};
const draw = (markdown: string, props = {}) => render(Prose, { markdown, labels, ...props });

/** Each does harm where a text is taken as markup or an address as it comes; here only words are left of it. */
test.each([
  ['a script address', '[read](javascript:harm())', 'read'],
  ['one with entities', '[read](java&#115;cript&colon;harm())', 'read'],
  ['one with a control character', '[read](<java\u0001script:harm()>)', 'read'],
  ['one with a tab as an entity', '[read](java&Tab;script:harm())', 'read'],
  ['one by reference', '[read][1]\n\n[1]: vbscript:harm()', 'read'],
  ['one without a text', '<javascript:harm()>', 'javascript:harm()'],
  ['a page as an address', '[read](data:text/html,<script>harm()</script>)', 'read'],
  ['a script', '<script>harm()</script>', '<script>harm()</script>'],
  ['an event attribute', 'a <img src=x onerror=harm()> b', 'a <img src=x onerror=harm()> b'],
  ['markup as entities', '&lt;img src=x onerror=harm()&gt;', '<img src=x onerror=harm()>'],
  ['an attribute in an address', '[read](https://a.example/"onclick="harm())', 'read'],
  ['markup in code', '`<img src=x onerror=harm()>`', '<img src=x onerror=harm()>'],
  ['markup in a block of code', '```"><b/onclick=harm()>\n<b>\n```', '"><b/onclick=harm()>', '<b>'],
  ['markup in a table', '|<b onclick=harm()>|\n|-|\n|`<i>`|', '<b onclick=harm()>', '<i>'],
  ['an image of another host', '![seen](https://a.example/pixel.png)', 'seen'],
  ['one that names its host later', '![seen](//a.example/pixel.png)', 'seen'],
  ['ten thousand levels', `${'> '.repeat(10_000)}deep`, 'deep'],
  ['fifty levels', `${'- '.repeat(50)}deep`, 'deep'],
])('%s is harmless', async (_, markdown, ...words) => {
  // Every path is resolved to one of the page's own, so an image that is missing was refused for
  // the path in its text and not for want of a resolver.
  const { container } = await draw(markdown, { resolveImage: (path: string) => `/${path}` });
  for (const word of words) expect(container.textContent).toContain(word);
  // The samples write `b` and `i` as raw tags, so finding either element would mean that markup
  // was taken as such.
  expect(container.querySelector('script, img, iframe, b, i')).toBeNull();
  for (const element of container.querySelectorAll('*')) {
    expect(element.getAttributeNames().filter((name) => name.startsWith('on'))).toEqual([]);
  }
  // `protocol` is what the browser makes of the address, after entities and control characters.
  // Texts whose link was dropped have nothing to check here.
  for (const link of container.querySelectorAll('a')) expect(link.protocol).toBe('https:');
});

test.each([
  ['[a](https://a.example/?b=1&amp;c=2)', 'https://a.example/?b=1&c=2', 'noopener noreferrer'],
  ['https://a.example/?b=1&copy=2', 'https://a.example/?b=1&copy=2', 'noopener noreferrer'],
  ['[a](MAILTO:ada@a.example)', 'MAILTO:ada@a.example', ''],
  ['[a](notes/today.md)', 'notes/today.md', ''],
])('%s links to %s', async (markdown, href, rel) => {
  const { container } = await draw(markdown);
  const link = container.querySelector('a');
  // The attribute is read because the property `href` would resolve the relative path and put
  // `MAILTO:` in small letters. In the second case `&copy` has no semicolon, so it is no character
  // reference and stays.
  expect(link?.getAttribute('href')).toBe(href);
  expect(link?.rel).toBe(rel);
});

test('no space comes in between words and what stands among them', async () => {
  const { container } = await draw('*a*`b`, [c](d)**e**.\n\n- ~~f~~g');
  // The space after the comma is written in the text; the one before `fg` lies between the
  // paragraph and the list.
  expect(container.textContent.trim()).toBe('ab, ce. fg');
});

// In the second case the stars inside `\(a**b\)` must not end the bold text, which runs on to
// `is**`. In the third, `- c` and `===` would make a list and a heading if the formula did not
// have its lines to itself. Brackets within a line are mere escapes, and a formula left open ends
// at the blank line, so both lose their backslashes.
test.each([
  [String.raw`For \(x_1 * y_2\,dx\), a*b*`, String.raw`For \(x_1 * y_2\,dx\), ab`],
  [String.raw`**so \(a**b\) is** and $$a\\b$$`, String.raw`so \(a**b\) is and $$a\\b$$`],
  ['Thus\n$$\na &= b\\\\\n- c\n===\n$$\nand on', '$$\na &= b\\\\\n- c\n===\n$$'],
  ['1. \\[\n   \\frac{a}{b}\n   \\]\n2. c', '\\[\n\\frac{a}{b}\n\\]'],
  ['One \\[bracket\\] and `\\(code\\)`', 'One [bracket] and \\(code\\)'],
  ['open \\(a\n\nb\\) c', 'open (a'],
])('formulas keep every letter: %s', async (markdown, shown) => {
  const { container } = await draw(markdown);
  expect(container.textContent).toContain(shown);
});

test('headings stand below the one of the page', async () => {
  const { container, rerender } = await draw('# One\n\n### Three');
  const levels = () => [...container.querySelectorAll('h1,h2,h3,h4,h5,h6')].map((h) => h.tagName);
  expect(levels()).toEqual(['H2', 'H4']);
  // The level of the page's heading is added to the depth and stops at 6: first 1 + 1 and 1 + 3,
  // now 5 + 1 and 5 + 3.
  await rerender({ headingLevel: 5 });
  expect(levels()).toEqual(['H6', 'H6']);
});

test('a wide table is reached by keyboard and copied as CSV', async () => {
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue();
  const { container } = await draw('|a, b|c|\n|-|-|\n|say "x"|**d**<br>`e`|');
  const region = page.getByRole('group', { name: 'Table' });
  await expect.element(region).not.toHaveAttribute('tabindex');
  // Too narrow for the table, which now scrolls and needs a tab stop to be scrolled by keyboard.
  // The width is noticed only later, so the checks wait for the attribute.
  container.style.width = '100px';
  await expect.element(region).toHaveAttribute('tabindex', '0');
  container.style.width = '';
  await expect.element(region).not.toHaveAttribute('tabindex');
  await page.getByRole('button', { name: 'Copy as CSV' }).click();
  // Cells with a comma, a quote or a line break are quoted, and quotes in them doubled. `<br>`
  // becomes a bare line feed within its cell, while rows are parted by CR and LF.
  expect(write).toHaveBeenCalledWith('"a, b",c\r\n"say ""x""","d\ne"');
});

test('code that names something opens it, other code is only read', async () => {
  const open = vi.fn();
  const codeRef = (code: string) => (code.endsWith('.csv') ? () => open(code) : undefined);
  await draw('`rails.csv` and `steps`', { codeRef });
  // The click fails if more than one button matches, which also shows that `steps` did not become
  // one.
  await page.getByRole('button').click();
  expect(open).toHaveBeenCalledWith('rails.csv');
});

test('a growing text changes at its end alone', async () => {
  const text = 'One **two**.\n\n- three\n- four\n\nFive';
  const { container, rerender } = await draw(text);
  const changed: Node[] = [];
  const watch = new MutationObserver((records) => changed.push(...records.map((r) => r.target)));
  watch.observe(container, { subtree: true, childList: true, characterData: true });
  await rerender({ markdown: `${text} and six` });
  await expect.element(page.getByText('Five and six')).toBeVisible();
  // A single record on a text node: a paragraph drawn anew would be reported with the name of the
  // element around it.
  expect(changed.map((node) => node.nodeName)).toEqual(['#text']);
});
