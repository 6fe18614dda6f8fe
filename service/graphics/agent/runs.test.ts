import { expect, it } from 'vitest';
import { withPlacedRuns, withRuns } from './runs.ts';

it('places runs by bytes, and gives them back as they were written', () => {
  const text = ['Été : ', { text: 'là', bold: true }, ' 🙂', { text: '!', color: '#ff0000' }];
  const placed = withPlacedRuns({ id: 'a', text });
  expect(placed).toEqual({
    id: 'a',
    text: 'Été : là 🙂!',
    spans: [
      { bold: true, start: 8, end: 11 },
      { color: '#ff0000', start: 16, end: 17 },
    ],
  });
  expect(withRuns(placed)).toEqual({ id: 'a', text });
  const table = { cells: [[{ text: [{ text: 'é', bold: true }], bg: '#eeeeee' }, { text: 'b' }]] };
  expect(withRuns(withPlacedRuns(table))).toEqual(table);
  expect(withPlacedRuns({ id: 'a', text: 'new' }), 'without its old runs').toEqual({
    id: 'a',
    text: 'new',
    spans: null,
  });
});
