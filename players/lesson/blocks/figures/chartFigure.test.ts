import { readProps } from '@dovrane/engines/lessons/flow/blocks.ts';
import { expect, test } from 'vitest';
import type { DrawnColours } from '../../look/drawnColours.ts';
import { chartFigure } from './chartFigure.ts';

const grey = '#777777';
const colours: DrawnColours = {
  primary: grey,
  accent: grey,
  secondary: grey,
  info: grey,
  success: grey,
  warning: grey,
  error: grey,
  surface: '#ffffff',
  text: '#000000',
  quiet: grey,
};

test('figures are read as people write them', () => {
  const vals = [12, '3.5', '3,5', '-0,25', '1 020', '1,020', '1,020,300.5', '1’020', 'many', ''];
  const chart = readProps('chart', { series: [{ vals }] });
  expect(chartFigure(chart, colours, 800).series[0]?.vals).toEqual([
    12, 3.5, 3.5, -0.25, 1020, 1020, 1020300.5, 1020, 0, 0,
  ]);
});
