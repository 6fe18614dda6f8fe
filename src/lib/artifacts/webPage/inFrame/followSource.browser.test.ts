import { expect, test } from 'vitest';
import { writeLocators } from '@dovrane/engines/pages/locators.ts';
import { chance } from '@dovrane/engines/together/samples/chance.ts';
import { followSource } from './followSource.ts';

const text = `<!doctype html>
<html lang="en">
  <head><title>Shop</title><noscript><img src="x"></noscript></head>
  <body>
    <h1>My <b>little</b> shop</h1>
    <p>Open on Monday</p>
    <form><input name="who"></form>
    <table><tr><td>Bread</td></tr></table>
    <ul><li>One</li><li>Two</li></ul>
    <script>let sold = 0;</script>
  </body>
</html>`;

/** The page as the service sends it, with what a person and a script have done there. */
function open() {
  const page = new DOMParser().parseFromString(writeLocators(text), 'text/html');
  const field = page.querySelector('input');
  const made = page.createElement('li');
  page.querySelector('ul')?.append(made);
  return { page, field, made, followed: followSource(text, page) };
}

/** Without our marks, and without what was made. */
function markupOf(page: Document) {
  const copy = page.documentElement.cloneNode(true) as Element;
  for (const made of copy.querySelectorAll('li:empty')) made.remove();
  for (const one of copy.querySelectorAll('*')) one.removeAttribute('data-dv-at');
  return copy.outerHTML;
}

const p = '<p>Open on Monday</p>\n    ';
const steps: [find: string, put: string][][] = [
  [['little', 'lovely']],
  [[p, `<p class="new">New</p>\n    ${p}`]],
  [
    [p, ''],
    ['My <b>', 'Our <b>'],
  ],
  [
    ['lang="en"', 'lang="de" dir="ltr"'],
    ['<li>Two</li>', '<li>Two</li><li>Three</li>'],
  ],
  [['<h1>My <b>little</b> shop</h1>', '<h2>Shop</h2><!-- small --><p>Hello</p>']],
  [['<td>Bread</td></tr>', '<td>Bread</td><td>3</td></tr><tr><td>Milk</td></tr>']],
];

test('a page follows its file in place, and what people and scripts have done there stays', () => {
  for (const edits of steps) {
    const { page, field, made, followed } = open();
    const next = edits.reduce((changed, [find, put]) => changed.replace(find, put), text);
    const fresh = new DOMParser().parseFromString(next, 'text/html');
    expect(followed.take(next)).toBe(true);
    expect(markupOf(page)).toBe(markupOf(fresh));
    expect([field?.isConnected, made.isConnected], next).toEqual([true, true]);
    const [last] = [
      ...new DOMParser().parseFromString(writeLocators(next), 'text/html').querySelectorAll('li'),
    ].slice(-1);
    expect(
      page.querySelector('li:last-of-type')?.previousElementSibling?.getAttribute('data-dv-at'),
    ).toBe(last?.getAttribute('data-dv-at'));
    expect(followed.take(text)).toBe(true);
    expect(markupOf(page)).toBe(markupOf(open().page));
    expect(field?.isConnected).toBe(true);
  }
});

test('it loads anew for a changed script, and where a script has taken away what changed', () => {
  expect(open().followed.take(text.replace('sold = 0', 'sold = 1'))).toBe(false);
  const { page, followed } = open();
  page.querySelector('p')?.replaceChildren('Closed');
  expect(followed.take(text.replace('Monday', 'Friday'))).toBe(false);
});

test('what was typed in an element goes when the file says otherwise', () => {
  const { page, followed } = open();
  const heading = page.querySelector('h1');
  heading?.replaceChildren('Typed');
  if (heading) followed.restore(heading);
  expect(followed.take(text.replace('little', 'large'))).toBe(true);
  expect(heading?.textContent).toBe('My large shop');
});

test('whatever is written into the file, the page becomes what a fresh one is', () => {
  const { below, pick } = chance(3);
  const parts = [
    '<p>A &amp; b</p>',
    '<p class="a">A</p>',
    '<div><p>In <i>it</i></p>\n<p>B</p></div>',
    '<table><tr><td>1<td>2</table>',
    '<ul><li>One<li>Two</ul>',
    '<!-- said -->',
    'Bare words <b>and',
    '<svg><g><path d="M0 0"/></g></svg>',
    '<select><option>1<option selected>2</select>',
    '<section>',
    '</section>',
    '<style>p { color: red }</style>',
  ];
  const some = () => Array.from({ length: 8 }, () => pick(parts));
  for (let round = 0; round < 150; round += 1) {
    const lines = some();
    const page = new DOMParser().parseFromString(writeLocators(lines.join('\n')), 'text/html');
    const followed = followSource(lines.join('\n'), page);
    for (let change = 0; change < 4; change += 1) {
      lines.splice(below(lines.length), below(3), ...some().slice(0, below(3)));
      const next = lines.join('\n');
      expect(followed.take(next)).toBe(true);
      const fresh = new DOMParser().parseFromString(next, 'text/html');
      expect(markupOf(page), next).toBe(markupOf(fresh));
    }
  }
});
