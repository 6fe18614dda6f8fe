import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ContextBar from './ContextBar.svelte';
import SampleBoard from './SampleBoard.svelte';

const bar = page.getByRole('toolbar', { name: 'The chosen shape' });
const more = page.getByRole('button', { name: 'More acts' });
const boxOf = (element: Element) => element.getBoundingClientRect();

test.each([320, 660, 1200])(
  '%i px wide, the bar is in sight and beside the selection',
  async (width) => {
    await page.viewport(width, 500);
    const { container } = await render(SampleBoard);
    const shape = page.getByRole('button', { name: 'Island' });
    await shape.click();
    await expect.element(bar).toBeVisible();
    const [place, selection, surface] = [bar, shape]
      .map((one) => boxOf(one.element()))
      .concat(boxOf(container));
    expect(place?.bottom).toBeLessThanOrEqual(selection?.top ?? 0);
    expect(place?.left).toBeGreaterThanOrEqual(surface?.left ?? 0);
    expect(place?.right).toBeLessThanOrEqual(surface?.right ?? 0);
    await expect.element(bar.getByRole('button', { name: 'Edit' })).toBeVisible();
    if (width === 1200) return expect(more.elements()).toHaveLength(0);

    // What folds is in the menu; the act to be spared folds last.
    await expect.element(bar.getByRole('button', { name: 'Delete' })).toBeVisible();
    await more.click();
    await expect.element(page.getByRole('menuitem', { name: 'Notes' })).toBeVisible();
  },
);

test('acts with the same name fold together, and none is drawn while the bar is locked', async () => {
  await page.viewport(320, 500);
  const onclick = vi.fn();
  const acts = ['Edit the text', 'Copy', 'Copy', 'Copy'].map((label) => ({ label, onclick }));
  const area = { x: 0, y: 0, w: 260, h: 300 };
  const names = { label: 'The chosen shape', menuLabel: 'More acts', closeLabel: 'Close' };
  const { rerender } = await render(ContextBar, {
    props: { ...names, acts, anchor: area, bounds: area },
  });
  await more.click();
  expect(page.getByRole('menuitem', { name: 'Copy' }).elements()).toHaveLength(3);
  await rerender({ locked: true });
  await expect.element(bar).not.toBeInTheDocument();
});
