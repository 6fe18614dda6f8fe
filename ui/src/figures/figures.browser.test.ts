/*
 * Renders the figure components in a browser and checks what a reader meets: text and accessible
 * names, the link under a point, measured positions and the number of filled segments. Each test
 * renders its own components with props written out beside the expectations. The stylesheet is
 * imported because the checks of place and font size measure the drawn result, not the markup
 * alone.
 */
import '../styles/index.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-svelte';
import Counter from './Counter.svelte';
import CountList from './CountList.svelte';
import Gauge from './Gauge.svelte';
import PeriodChart from './PeriodChart.svelte';
import StatCard from './StatCard.svelte';

test('a counter draws no zero, and its label is heard in place of the number', async () => {
  const counter = await render(Counter, { value: 0 });
  expect(counter.container.textContent.trim()).toBe('');
  // The same instance is updated, so this also covers the step from an empty counter to a filled
  // one. The digits are grouped, 12480 as 12’480, and hidden from assistive technology.
  await counter.rerender({ value: 12480, label: '12480 unread' });
  await expect.element(counter.getByText('12’480')).toHaveAttribute('aria-hidden', 'true');
  await expect.element(counter.getByText('12480 unread')).toBeInTheDocument();
});

test('a chart can be read as a table', async () => {
  // Each step lacks a different one of its two values, so the gap word is needed once in either
  // column: "Monday 1’200 None" and "Tuesday None 900".
  const steps = [
    { label: 'Monday', value: 1200, before: null },
    { label: 'Tuesday', value: null, before: 900 },
  ];
  const props = { steps, caption: 'Messages', name: 'Now', beforeName: 'Before', gapWord: 'None' };
  const chart = await render(PeriodChart, props);
  const table = chart.getByRole('table', { name: 'Messages' });
  await expect.element(table.getByRole('row', { name: 'Monday 1’200 None' })).toBeInTheDocument();
  await expect.element(table.getByRole('row', { name: 'Tuesday None 900' })).toBeInTheDocument();
});

test('the whole row of a counted thing leads to it', async () => {
  const list = await render(CountList, {
    title: 'Most read',
    unit: 'Readers',
    beforeLabel: 'Before',
    rows: [
      { name: 'First', href: '#first', total: 1200, before: null },
      { name: 'Second', href: '#second', total: 3, before: 4 },
    ],
  });
  await expect.element(list.getByRole('table', { name: 'Most read' })).toBeVisible();
  // The 4 is the earlier value of the second row, not its total of 3, so the link is also tested
  // away from the total.
  for (const { number, hash } of [
    { number: '1’200', hash: '#first' },
    { number: '4', hash: '#second' },
  ]) {
    const { left, top, width, height } = list.getByText(number).element().getBoundingClientRect();
    // Both calls use viewport coordinates, and the topmost element at the centre of the number has
    // to be the link itself.
    const hit = document.elementFromPoint(left + width / 2, top + height / 2);
    expect(hit?.getAttribute('href')).toBe(hash);
  }
});

test('key figures side by side stand on the same lines', async () => {
  const long = 'A label that needs more than a single line of its card, and then some more';
  const first = await render(StatCard, { label: long, value: 1 });
  const second = await render(StatCard, { label: 'Short', value: 'CHF 12’480', hint: 'Hint' });
  const row = document.createElement('div');
  row.style.cssText = 'display: grid; grid-template-columns: 200px 200px';
  // Appending moves the drawn nodes out of their containers, which makes the two cards neighbours
  // in one grid.
  row.append(...first.container.children, ...second.container.children);
  document.body.append(row);
  // At 200px the long label wraps while "Short" does not, yet the second child of each card must
  // start at the same height.
  const lines = [...row.children].map((card) => card.children[1]?.getBoundingClientRect().top);
  expect(lines[0]).toBe(lines[1]);
  expect(getComputedStyle(second.getByText('CHF 12’480').element()).fontSize).toBe('32px');
  row.remove();
});

// The last three cases are the edges: a spent gauge fills all 10 whatever its value, a maximum of
// 0 fills none, and 30 in 10 stops at 10.
test.each([
  { value: 3, max: 10, spent: false, filled: 3 },
  { value: 3, max: 10, spent: true, filled: 10 },
  { value: 3, max: 0, spent: false, filled: 0 },
  { value: 30, max: 10, spent: false, filled: 10 },
])('a gauge of $value in $max, spent: $spent, fills $filled segments', async (gauge) => {
  const { container } = await render(Gauge, { label: 'Allowance', ...gauge });
  expect(container.querySelectorAll('.filled')).toHaveLength(gauge.filled);
});
