import { textOfLine } from '@dovrane/engines/document/commands/styledLines.ts';
import { expect, it } from 'vitest';
import { readHtml } from './readHtml.ts';

it('reads paragraphs with their looks from what web pages and programs copy', () => {
  const lines =
    readHtml(`<html><head><style>p { color: red }</style></head><body><!--StartFragment-->
    <h2 style="font-weight: 700">Our  <i>trip</i></h2>
    <p>By <b>train</b>,\n see <a href="https://example.org/">the plan</a>.</p><p>&nbsp;</p>
    <ul><li><p>Bread</p></li><li>Cheese<ol><li>hard</li></ol></li></ul>
    <table><tr><th>Who</th><td>What</td></tr><tr><td>Bo</td><td>Tea</td></tr></table>
    <table><tr><td><p>In one cell</p></td></tr></table>
    <b style="font-weight: normal"><span style="font-weight: 700">one</span> two</b>
    <pre>a\n  b</pre><script>alert(1)</script></body></html>`);
  expect(lines.map((line) => [textOfLine(line), line.style ?? line.list, line.level])).toEqual([
    ['Our trip', 'Heading2', undefined],
    ['By train, see the plan.', undefined, undefined],
    ['Bread', 'bullet', 0],
    ['Cheese', 'bullet', 0],
    ['hard', 'number', 1],
    ['Who\tWhat', undefined, undefined],
    ['Bo\tTea', undefined, undefined],
    ['In one cell', undefined, undefined],
    ['one two', undefined, undefined],
    ['a', undefined, undefined],
    ['  b', undefined, undefined],
  ]);
  const marked = lines.flatMap(({ runs }) => runs).filter(({ marks, href }) => marks[0] ?? href);
  expect(marked.map(({ text, marks, href }) => [text, marks[0] ?? href])).toEqual([
    ['trip', 'italic'],
    ['train', 'bold'],
    ['the plan', 'https://example.org/'],
    ['one', 'bold'],
  ]);
});

it('reads the cells of tables, also where some are wider or higher than others', () => {
  const lines = readHtml(`<table>
    <tr><td rowspan="2">Mon</td><td colspan="2"><p>Train</p><p>and bus</p></td></tr>
    <tr><td>Bo</td><td><table><tr><td>Tea</td><td>Cake</td></tr></table></td></tr></table>`);
  const cells = lines.map(({ row }) => row?.cells.map((runs) => textOfLine({ runs })));
  expect(cells).toEqual([
    ['Mon', 'Train\nand bus', ''],
    ['', 'Bo', 'Tea\tCake'],
  ]);
});

it('takes colours, sizes and alignments along, but no light grey of dark pages', () => {
  const [first, second] = readHtml(`<p style="text-align: center">
    <span style="color: rgb(200, 0, 10); font-size: 12pt; font-family: Papyrus">red</span></p>
    <p align="right"><font color="#dddddd">pale</font></p>`);
  expect(first).toEqual({
    align: 'center',
    runs: [{ text: 'red', marks: [], look: { fill: 'c8000a', fontSize: '16' } }],
  });
  expect(second).toEqual({ align: 'right', runs: [{ text: 'pale', marks: [], look: {} }] });
});
