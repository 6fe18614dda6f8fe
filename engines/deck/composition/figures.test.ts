import { expect, it } from 'vitest';
import { countText, filledPart, progressLabel } from './figures.ts';
import { timerText } from './timerText.ts';

const plain = { decimals: 0, separator: '', prefix: '', suffix: '' };

it.each([
  [1_234_567.891, { ...plain, decimals: 2, separator: ',' }, '1,234,567.89'],
  [-50_000, { ...plain, separator: ' ', suffix: ' bees' }, '-50 000 bees'],
  [999.6, { ...plain, prefix: '~', separator: '$&' }, '~1$&000'],
  [0.5, { ...plain, decimals: 900 }, '0.50000000000000000000'],
])('writes %d', (value, how, text) => {
  expect(countText(value, how)).toBe(text);
});

it('fills no more than there is room for', () => {
  const progress = { value: 150, maxValue: 100, labelFormat: 'custom', customLabel: '' } as const;
  expect([filledPart(progress), progressLabel(progress)]).toEqual([100, '100%']);
  expect(progressLabel({ ...progress, labelFormat: 'value' })).toBe('150/100');
});

it.each([
  [11.2, 'seconds', '12'],
  [3661.9, 'hh:mm:ss', '01:01:01'],
  [3661.9, 'mm:ss', '61:01'],
  [0, 'mm:ss', '00:00'],
] as const)('shows %d as %s', (seconds, format, text) => {
  expect(timerText(seconds, format)).toBe(text);
});
