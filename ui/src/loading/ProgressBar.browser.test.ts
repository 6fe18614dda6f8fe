import '../styles/index.css';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ProgressBar from './ProgressBar.svelte';

test.each([
  [3, 5, 60],
  [150, 100, 100],
  [-5, 100, 0],
  [1, 0, 0],
])('%i of %i fills %i percent', async (value, max, percent) => {
  await render(ProgressBar, { value, max, label: 'Lessons', wide: true });
  const track = page.getByRole('progressbar').element();
  const fill = track.firstElementChild?.firstElementChild;
  const share = (fill?.getBoundingClientRect().width ?? 0) / track.getBoundingClientRect().width;
  expect(Math.round(share * 100)).toBe(percent);
});

test.each([5, 50, 95])('the label of a mark at %i stays within the track', async (at) => {
  const mark = { at, label: 'The day of the opening' };
  await render(ProgressBar, { value: 1, max: 100, label: 'Days', mark, wide: true });
  const track = page.getByRole('progressbar').element().getBoundingClientRect();
  const label = page.getByText(mark.label, { exact: true }).element().getBoundingClientRect();
  expect(label.left).toBeGreaterThanOrEqual(track.left);
  expect(label.right).toBeLessThanOrEqual(track.right + 1);
});
