import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { help } from '../icons/roles.ts';
import Popover from './Popover.svelte';

afterEach(() => vi.restoreAllMocks());

const words = (html: string) => createRawSnippet(() => ({ render: () => html }));
const content = words('<div><p>Shown to everyone</p><input aria-label="Name" /></div>');

test('Escape closes the panel and gives the focus back', async () => {
  await render(Popover, { trigger: words('<span>Share</span>'), children: content });
  const trigger = page.getByRole('button', { name: 'Share' });
  const panel = page.getByRole('dialog', { name: 'Share' });

  await trigger.click();
  await expect.element(trigger).toHaveAttribute('aria-expanded', 'true');
  await panel.getByRole('textbox').click();
  await userEvent.keyboard('{Escape}');
  await expect.element(trigger).toHaveAttribute('aria-expanded', 'false');
  await expect.element(trigger).toHaveFocus();
});

test('a press outside closes the panel, and so does its own content', async () => {
  const children = createRawSnippet<[() => void]>((close) => ({
    render: () => '<button>Done</button>',
    setup: (button) => button.addEventListener('click', close()),
  }));
  await render(Popover, { icon: help, label: 'Help', children });
  const trigger = page.getByRole('button', { name: 'Help' });

  await trigger.click();
  await userEvent.click(document.body, { position: { x: 400, y: 400 } });
  await expect.element(trigger).toHaveAttribute('aria-expanded', 'false');

  await trigger.click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect.element(trigger).toHaveAttribute('aria-expanded', 'false');
});

const frame = () => new Promise((done) => requestAnimationFrame(done));
const painted = () => frame().then(frame);

/** On a page of which 500 px are scrolled away. */
const rows = ['top-[504px]', 'top-[700px]', 'top-[930px]'];
const columns = ['left-1', 'left-36', 'right-1'];
const placements = [
  { side: 'bottom', align: 'start' },
  { side: 'top', align: 'end' },
  { side: 'right' },
] as const;

test.each([true, false])(
  'on a small phone no panel leaves the screen (anchored: %s)',
  async (anchored) => {
    if (!anchored) vi.spyOn(CSS, 'supports').mockReturnValue(false);
    await page.viewport(320, 480);
    document.body.style.height = '3000px';
    scrollTo(0, 500);
    for (const place of rows.flatMap((row) => columns.map((column) => `${row} ${column}`))) {
      for (const placement of placements) {
        const { unmount } = await render(Popover, {
          icon: help,
          label: 'Help',
          class: `absolute ${place}`,
          panelClass: 'w-72 h-64',
          children: content,
          ...placement,
        });
        const trigger = page.getByRole('button').element();
        trigger.dispatchEvent(new MouseEvent('click', { bubbles: true }));
        await painted();
        const box = page.getByRole('dialog').element().getBoundingClientRect();
        const where = `${place}, ${placement.side}`;
        expect.soft(box.width, where).toBe(288);
        expect.soft(Math.min(box.left, box.top), where).toBeGreaterThanOrEqual(0);
        expect.soft(box.right, where).toBeLessThanOrEqual(320);
        expect.soft(box.bottom, where).toBeLessThanOrEqual(480);
        await unmount();
      }
    }
    document.body.style.height = '';
  },
);

test('without anchoring the panel follows its trigger as the page scrolls', async () => {
  vi.spyOn(CSS, 'supports').mockReturnValue(false);
  await page.viewport(800, 600);
  const { container } = await render(Popover, { icon: help, label: 'Help', children: content });
  container.style.cssText = 'height: 2000px; padding-top: 200px';
  await page.getByRole('button').click();
  const gap = () =>
    page.getByRole('dialog').element().getBoundingClientRect().top -
    page.getByRole('button').element().getBoundingClientRect().bottom;
  await vi.waitFor(() => expect(gap()).toBeCloseTo(6));
  scrollTo(0, 100);
  await vi.waitFor(() => expect(scrollY).toBe(100));
  await vi.waitFor(() => expect(gap()).toBeCloseTo(6));
});

test.each([true, false])('a sheet lies at the foot of a phone (anchored: %s)', async (anchored) => {
  if (!anchored) vi.spyOn(CSS, 'supports').mockReturnValue(false);
  await page.viewport(360, 640);
  await render(Popover, { icon: help, label: 'Help', sheet: true, children: content });
  await page.getByRole('button').click();
  await expect.element(page.getByRole('dialog')).toBeVisible();
  const { left, right, bottom } = page.getByRole('dialog').element().getBoundingClientRect();
  expect({ left, right, bottom }).toEqual({ left: 0, right: 360, bottom: 640 });
});
