import { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { beforeAll, expect, test } from 'vitest';
import { cleanInlineMarkup } from './cleanInlineMarkup.ts';
import { linkAddress } from './linkAddress.ts';
import { applyTextEdit, locateTextTarget } from './textTarget.ts';

beforeAll(loadTogether);

/** A page with one element in its body, whose locator is "1/0". */
function pageWith(markup: string, path = 'index.HTML') {
  const text = `<html><head></head><body>${markup}</body></html>`;
  return PageDoc.seed({ entry: path, title: '', assetsDir: null }, [{ path, text }]);
}

const bodyOf = (page: PageDoc) => /<body>([^]*)<\/body>/.exec(page.text('index.HTML') ?? '')?.[1];

function locate(page: PageDoc, inner: string, tag = 'p') {
  return locateTextTarget(page, 'index.HTML', { locator: '1/0', tag, inner });
}

test.each([
  ['a <b class="x">b</b><br>', 'a <b class="x">b</b><br>', true],
  ['<span>a</span>', 'a', true],
  ['a<!-- b -->', 'a', false],
  ['<b onclick="x">a</b>', '<b>a</b>', false],
  ['<a href="javascript:x">a</a>', '<a>a</a>', false],
  ['<a href="tel:123" target="_blank">a</a>', '<a href="tel:123" target="_blank">a</a>', true],
  ['<div>a <script>b</script><i>c</i></div>', 'a <i>c</i>', false],
])('%s becomes %s', (markup, clean, isPlain) => {
  expect(cleanInlineMarkup(markup)).toBe(clean);
  expect(cleanInlineMarkup(markup, true) !== null).toBe(isPlain);
});

test.each([
  ['<p>Hello', 'Hello', 'no_closing_tag'],
  ['<p>a<!-- b --></p>', 'a', 'markup'],
  ['<p>0</p>', '17', 'scripted'],
  ['<h1>a</h1>', 'a', 'not_in_source'],
])('%s, shown as %s, cannot be typed in: %s', (markup, inner, refused) => {
  expect(locate(pageWith(markup), inner)).toMatchObject({ refused });
});

test.each([
  ['at both ends', 'One two', 'One two three', [0, 0, 'Zero '], 'Zero One two three'],
  ['in one place', 'One two', 'One A two', [4, 0, 'B '], 'One A B two'],
  ['where the other took words away', 'One two three', 'One two! three', [4, 4, ''], 'One !three'],
  ['around a tag', 'a <b>b</b> c', 'a <b>b</b>! c', [2, 8, 'b'], 'a b! c'],
] as const)('two people write %s', (_, before, mine, [at, remove, insert], after) => {
  const page = pageWith(`<p>${before}</p>`);
  const found = locate(page, before);
  if ('refused' in found) throw new Error(found.refused);
  const start = (page.text('index.HTML') ?? '').indexOf(before);
  page.rewrite('index.HTML', start + at, start + at + remove, insert);
  expect(applyTextEdit(page, found.target, mine)).toBe(true);
  expect(bodyOf(page)).toBe(`<p>${after}</p>`);
});

test.each(['<br>', ' <b>b</b>', ' <a href="x.html">x</a>', '<i>i</i>'])(
  'what is typed behind %s stays behind it',
  (end) => {
    const page = pageWith('<p>One</p>');
    const found = locate(page, 'One');
    if ('refused' in found) throw new Error(found.refused);
    for (const typed of [end, `${end}t`, `${end}two`])
      applyTextEdit(page, found.target, `One${typed}`);
    expect(bodyOf(page)).toBe(`<p>One${end}two</p>`);
  },
);

test('the source keeps its own way of writing where nobody typed', () => {
  const page = pageWith('<p>Tom &amp; <span>Jerry</span>,\n  always</p>');
  const found = locate(page, 'Tom &amp; <span>Jerry</span>,\n  always');
  if ('refused' in found) throw new Error(found.refused);
  applyTextEdit(page, found.target, 'Tom &amp; <span>Jerry</span>,\n  always!');
  applyTextEdit(page, found.target, 'Tom &amp; <span>Jerry</span>,\n  always!!');
  expect(bodyOf(page)).toBe('<p>Tom &amp; <span>Jerry</span>,\n  always!!</p>');
});

test.each([
  ['www.garden.example/beans', 'https://www.garden.example/beans'],
  ['about.html', 'about.html'],
  ['hello@garden.example', 'mailto:hello@garden.example'],
  ['#hours', '#hours'],
  ['javascript:alert(1)', null],
  ['no where', null],
  ['', null],
])('as an address, “%s” is %s', (typed, address) => expect(linkAddress(typed)).toBe(address));
