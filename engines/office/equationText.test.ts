import { expect, it } from 'vitest';
import { parseXml } from './parseXml.ts';
import { MATH } from './names.ts';
import { equationText } from './equationText.ts';

const el = (name: string, ...content: string[]) => `<m:${name}>${content.join('')}</m:${name}>`;
const t = (text: string) => el('r', el('t', text));
/** A structure with its parts, by name, and what it says of itself. */
const s = (name: string, parts: Readonly<Record<string, string>>, says = {}) =>
  el(
    name,
    el(`${name}Pr`, ...Object.entries(says).map(([key, value]) => `<m:${key} m:val="${value}"/>`)),
    ...Object.entries(parts).map(([part, content]) => el(part, content)),
  );
const over = (num: string, den: string, says = {}) => s('f', { num, den }, says);
const power = (e: string, sup: string) => s('sSup', { e, sup });
const index = (e: string, sub: string) => s('sSub', { e, sub });
const root = (e: string, deg = '') => s('rad', { deg, e }, deg ? {} : { degHide: 1 });
const of = (fName: string, e: string) => s('func', { fName, e });
const within = (e: string, begChr = '(', endChr = ')') => s('d', { e }, { begChr, endChr });
const row = (...cells: string[]) => el('mr', ...cells.map((cell) => el('e', t(cell))));

it.each([
  ['(a + b) / 2', over(t('a+b'), t('2'))],
  ['E = (1 / 2)mv²', t('E=') + over(t('1'), t('2')) + t('m') + power(t('v'), t('2'))],
  [
    'x = (-b ± √(b² - 4ac)) / (2a)',
    t('x=') + over(t('-b±') + root(power(t('b'), t('2')) + t('-4ac')), t('2a')),
  ],
  ['³√x + √[k]y', root(t('x'), t('3')) + t('+') + root(t('y'), t('k'))],
  [
    '∑_(i = 1)^n x_i y',
    s('nary', { sub: t('i=1'), sup: t('n'), e: index(t('x'), t('i')) + t('y') }, { chr: '∑' }),
  ],
  ['∫₀^∞ e^(-x)', s('nary', { sub: t('0'), sup: t('∞'), e: power(t('e'), t('-x')) })],
  ['2 sin x cos(x + 1)', t('2') + of(t('sin'), t('x')) + of(t('cos'), within(t('x+1')))],
  ['lim_(x → 0) f(x)', of(s('limLow', { e: t('lim'), lim: t('x→0') }), t('f') + within(t('x')))],
  ['[1, 0; 0, 1]', within(el('m', row('1', '0'), row('0', '1')), '[', ']')],
  [
    '|x| = {x, x ≥ 0; -x, x < 0',
    within(t('x'), '|', '|') +
      t('=') +
      within(el('eqArr', el('e', t('x, &amp;x≥0')), el('e', t('-x, &amp;x&lt;0'))), '{', ''),
  ],
  ['(n ¦ k)', within(over(t('n'), t('k'), { type: 'noBar' }))],
  ['v\u20d7 + a', s('acc', { e: t('v') }, { chr: '\u20d7' }) + t('+𝑎')],
  ['²³⁸₉₂U', s('sPre', { sub: t('92'), sup: t('238'), e: t('U') })],
  ['well-known', el('r', el('rPr', el('nor')), el('t', 'well-known'))],
])('reads %s', (text, content) => {
  const { root: equation } = parseXml(`<m:oMath xmlns:m="${MATH}">${content}</m:oMath>`);
  expect(equationText(equation)).toBe(text);
});
