import { expect, test, vi } from 'vitest';
import type { Act } from './act.ts';
import { fillActs, strokeActs } from './colourActs.ts';
import { alignActs, arrangeActs, effectActs, flipActs, opacityActs } from './shapeActs.ts';
import { textActs } from './textActs.ts';

const palette = [
  { hex: '#335D7C', name: 'Blue' },
  { hex: '#f0a650', name: 'Amber' },
];
const press = (act: { onclick?: ((event: MouseEvent) => void) | undefined } | undefined) =>
  act?.onclick?.(new Event('click') as MouseEvent);
const checked = (act: Act | undefined) =>
  act?.items?.filter((item) => item.checked).map((item) => item.label);
const labels = { label: 'Fill', none: 'None' };

test.each([
  ['#335d7c', ['Blue']],
  [null, ['None']],
  ['#123456', []],
])('the menu of colours shows %s as the current one', (value, current) => {
  const set = vi.fn();
  const [act] = fillActs({ value, set }, palette, labels);
  expect(act?.swatch).toBe(value);
  expect(checked(act)).toEqual(current);
  for (const item of act?.items ?? []) press(item);
  expect(set.mock.calls).toEqual([[null], ['#335D7C'], ['#f0a650']]);
});

test('a colour of one’s own can be taken back', () => {
  const set = vi.fn();
  const custom = { label: 'Own', fieldLabel: 'Colour', pickLabel: 'Pick', applyLabel: 'Apply' };
  const [act] = strokeActs({ value: null, set }, palette, { ...labels, custom });
  const choice = act?.items?.at(-1)?.custom;
  expect(choice).toMatchObject({ value: '', fieldLabel: 'Colour' });
  choice?.set('#ABCDEF');
  choice?.set('');
  expect(set.mock.calls).toEqual([['#ABCDEF'], [null]]);
});

test('the current opacity is among the choices, whatever it is', () => {
  const format = (percent: number) => `${percent} %`;
  const [act] = opacityActs({ value: 33, set: () => {} }, { opacity: 'Opacity', format });
  expect(checked(act)).toEqual(['33 %']);
});

test('effects and flips turn what they are', () => {
  const set = vi.fn();
  const [shadow, glow] = effectActs(
    { shadow: { on: true, set }, glow: { on: false, set } },
    { shadow: 'Shadow', glow: 'Glow' },
  );
  press(shadow);
  press(glow);
  const [across, down] = flipActs({ flipH: true, flipV: false, set }, { flipH: 'H', flipV: 'V' });
  press(across);
  press(down);
  expect(set.mock.calls).toEqual([[false], [true], [false, false], [true, true]]);
});

test('only what has a handler can be arranged', () => {
  const words = { duplicate: 'Duplicate', toFront: 'Front', toBack: 'Back' };
  const acts = arrangeActs({ duplicate: () => {}, toBack: () => {} }, words);
  expect(acts.map(({ label }) => label)).toEqual(['Duplicate', 'Back']);
});

test('aligning without enough shapes stays in the bar and says why, at each entry too', () => {
  const sides = { left: 'L', centerX: 'C', right: 'R', top: 'T', centerY: 'M', bottom: 'B' };
  const align = vi.fn();
  const [aligning, ...rest] = alignActs(
    { align, alignReason: 'Select two' },
    { align: 'Align', ...sides },
  );
  expect(rest).toEqual([]);
  expect(aligning).toMatchObject({ disabled: true, reason: 'Select two' });
  expect(aligning?.items?.every((item) => item.disabled && item.reason === 'Select two')).toBe(
    true,
  );
  for (const item of aligning?.items ?? []) press(item);
  expect(align.mock.calls.flat()).toEqual(Object.keys(sides));
});

test.each([
  { value: false, mixed: false, shown: false, sets: true },
  { value: true, mixed: false, shown: true, sets: false },
  { value: true, mixed: true, shown: false, sets: true },
])('bold text, $value and mixed: $mixed, becomes $sets', ({ value, mixed, shown, sets }) => {
  const set = vi.fn();
  const words = { label: '', none: '' };
  const [bold, ...rest] = textActs({ bold: { value, mixed, set } }, palette, {
    family: 'Font',
    size: 'Size',
    mixed: 'Mixed',
    bold: 'Bold',
    italic: 'Italic',
    underline: 'Underline',
    strike: 'Strike',
    colour: words,
    highlight: words,
    align: { label: '', start: '', center: '', end: '', justify: '' },
    list: { label: '', none: '', bullet: '', number: '' },
    spacing: 'Spacing',
    indent: 'Indent',
    outdent: 'Outdent',
  });
  expect(rest).toEqual([]);
  expect(bold?.checked).toBe(shown);
  press(bold);
  expect(set).toHaveBeenCalledExactlyOnceWith(sets);
});
