import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { archive } from '../icons/roles.ts';
import IconAction from './IconAction.svelte';

// A page asks its browser once, so this one stands in a file of its own.
vi.spyOn(CSS, 'supports').mockReturnValue(false);

test('a browser that cannot anchor the tip keeps it on screen too', async () => {
  await page.viewport(320, 480);
  const { container } = await render(IconAction, {
    icon: archive,
    label: 'Put this conversation into the archive',
    class: 'absolute top-40 right-1',
  });
  const tip = container.querySelector<HTMLElement>('[data-dv-tip]');
  await userEvent.hover(page.getByRole('button'));
  await vi.waitFor(() => expect(tip && getComputedStyle(tip).opacity).toBe('1'));
  const box = tip?.getBoundingClientRect();
  expect(tip?.popover).toBeNull();
  expect(box?.width).toBeGreaterThan(100);
  expect(box?.right).toBeLessThanOrEqual(320);
  expect(box?.left).toBeGreaterThanOrEqual(0);
});
