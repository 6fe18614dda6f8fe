import { expect, it } from 'vitest';
import { plainOf, readRichText, type RichParagraph } from './richText.ts';

/** Each paragraph in short: "2•" for a bullet in a list in a list, then its runs with their looks in braces. */
const short = ({ level, marker, runs, ...rest }: RichParagraph) => {
  const own = Object.entries(rest).map(([name, value]) => `${name}=${value} `);
  const before = marker === undefined ? '' : `${level}${marker === 'bullet' ? '•' : marker} `;
  const said = runs.map(({ text, ...look }) => {
    const looks = Object.entries(look).map(([name, value]) => (value === true ? name : value));
    return looks.length > 0 ? `{${looks.join(' ')}:${text}}` : text;
  });
  return own.join('') + before + said.join('');
};

it.each([
  ['Bees **dance *a lot***\nin the hive', ['Bees {bold:dance }{bold italic:a lot}\nin the hive']],
  ['<p>One <b>t</b>wo<p>Three &amp; caf&eacute;</p>', ['One {bold:t}wo', 'Three & café']],
  ['# Hive\n\n> Buzz', ['heading=1 {true 2:Hive}'.replace('true', 'bold'), 'isQuote=true Buzz']],
  ['3. a\n   - b\n4. c', ['13 a', '2• b', '14 c']],
  ['<ul><li>a<li><p>b</p><p>more</p></ul>after', ['1• a', '1• b', 'more', 'after']],
  ['a<br>b `x < &amp;` \\*', ['a\nb {code:x < &amp;} *']],
  ['<div>\n  wide\n   open </div>\n\n    stood in', ['wide open', 'stood in']],
  [
    '<span style="color: #f00; font-size: 24px">red</span> <span style="color:url(//a.example)">no</span>',
    ['{#f00 24:red} no'],
  ],
  [
    '[a](https://bees.example/?a=1&amp;b) [b](javascript:alert(1)) <a href="java&#115;cript:alert(1)">c</a>',
    ['{https://bees.example/?a=1&b:a} b c'],
  ],
  ['x <script>alert("</b>")</script><img src=x onerror=alert(1) alt="A bee"> y', ['x A bee y']],
  ['<script>\nalert(1)\n</script>\n\nleft <!-- aside -->', ['left']],
  ['|a|b|\n|-|-|\n|1|2|', ['a\tb', '1\t2']],
  ['', []],
])('reads %j', (written, wanted) => {
  expect(readRichText(written).map(short)).toEqual(wanted);
});

it('takes whatever somebody nests', () => {
  expect(plainOf(`${'> '.repeat(20_000)}deep`)).toContain('deep');
  expect(plainOf(`${'<b>'.repeat(5000)}deep`)).toBe('deep');
  expect(plainOf(`${'**a '.repeat(5000)}deep`)).toContain('deep');
});
