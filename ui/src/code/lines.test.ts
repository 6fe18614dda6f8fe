import { expect, test } from 'vitest';
import {
  escapeCodeText,
  firstLines,
  linesOf,
  linesOfMarkup,
  linesOfText,
  onlySpans,
} from './lines.ts';

test.each([
  ['', []],
  ['a', ['a']],
  ['a\n', ['a']],
  ['a\n\n', ['a', '']],
  ['\n', ['']],
])('%j has the lines %j', (text, lines) => {
  expect(linesOf(text)).toEqual(lines);
});

test.each([
  { text: 'a\nb\nc\n', shown: 'a\nb', hidden: 1 },
  { text: 'a\nb\n', shown: 'a\nb\n', hidden: 0 },
  { text: `a\n${'='.repeat(4000)}\nb`, shown: `a\n${'='.repeat(200)}`, hidden: 20 },
])('of a long text two lines are shown, and $hidden are not', ({ text, shown, hidden }) => {
  expect(firstLines(text, 2)).toEqual({ shown, hidden });
});

test('a text is escaped and cut at every kind of break', () => {
  expect(linesOfText('a < b && "c"\r\n<b>\rd')).toEqual([
    'a &lt; b &amp;&amp; "c"',
    '&lt;b&gt;',
    'd',
  ]);
});

const COMMENT = '<span class="tok-comment">';

test.each([
  ['a\r\nb', ['a', 'b']],
  [
    `${COMMENT}one\ntwo\nthree</span> x`,
    [`${COMMENT}one</span>`, `${COMMENT}two</span>`, `${COMMENT}three</span> x`],
  ],
  [
    `${COMMENT}a<span class="tok-key">b\nc</span>d\n</span>e`,
    [
      `${COMMENT}a<span class="tok-key">b</span></span>`,
      `${COMMENT}<span class="tok-key">c</span>d</span>`,
      `${COMMENT}</span>e`,
    ],
  ],
  ['a < b\nc', ['a < b', 'c']],
  ['', ['']],
])('each line of %j stands alone', (markup, lines) => {
  expect(linesOfMarkup(markup)).toEqual(lines);
});

test.each([
  [`${COMMENT}a</span> <span>b</span>`, `${COMMENT}a</span> <span>b</span>`],
  ['<img src=x onerror=alert(1)>', '&lt;img src=x onerror=alert(1)>'],
  ['<span onclick="alert(1)">a</span>', '&lt;span onclick="alert(1)">a</span>'],
  ['<span class="a" style="x">', '&lt;span class="a" style="x">'],
  ['<script>alert(1)</script>', '&lt;script>alert(1)&lt;/script>'],
  ['<!-- a', '&lt;!-- a'],
  ['<SPAN class="a">', '&lt;SPAN class="a">'],
])('of %j only the spans of a highlighter stay markup', (line, safe) => {
  expect(onlySpans(line)).toBe(safe);
});

test('hostile markup takes no longer than other text', () => {
  const hostile = '<span '.repeat(100_000);
  expect(linesOfMarkup(hostile)).toEqual([hostile]);
  expect(onlySpans(hostile)).toBe(escapeCodeText(hostile));
});
