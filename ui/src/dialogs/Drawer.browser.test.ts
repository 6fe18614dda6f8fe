import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { beforeEach, expect, test, vi } from 'vitest';
import { cdp, page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import AnchoredSheet from './AnchoredSheet.svelte';
import Drawer from './Drawer.svelte';

const drawer = page.getByRole('dialog', { name: 'Layers' });
const children = createRawSnippet(() => ({ render: () => '<p>Words</p>' }));
const inputs = { open: true, title: 'Layers', closeLabel: 'Close', children };

interface Point {
  x: number;
  y: number;
}

beforeEach(() => page.viewport(360, 640));

/** Draws a finger over the screen, a step a frame, and rests before it is lifted unless it flicks. */
async function drag(from: Point, by: Point, { flick = false } = {}) {
  const frame = window.frameElement?.getBoundingClientRect() ?? { left: 0, top: 0 };
  const at = (share: number) => [
    { x: frame.left + from.x + by.x * share, y: frame.top + from.y + by.y * share },
  ];
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: Point[]) =>
    cdp().send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', at(0));
  for (const share of flick ? [0.5, 1] : [0.2, 0.4, 0.6, 0.8, 1]) {
    await touch('touchMove', at(share));
    if (!flick) await new Promise((done) => setTimeout(done, 30));
  }
  await touch('touchEnd', []);
}

/** The middle of the title, or of the whole panel. */
async function grip(): Promise<Point> {
  await expect.element(drawer).toBeVisible();
  await Promise.all(
    drawer
      .element()
      .getAnimations()
      .map(({ finished }) => finished),
  );
  const { left, top, width } = drawer.element().getBoundingClientRect();
  return { x: left + width / 2, y: top + 30 };
}

test.each([
  { side: 'right', by: { x: 0, y: 200 }, closes: true },
  { side: 'right', by: { x: 0, y: 15 }, closes: false },
  { side: 'right', by: { x: 120, y: 20 }, closes: false },
  { side: 'left', by: { x: -150, y: 10 }, closes: true },
  { side: 'left', by: { x: 100, y: 0 }, closes: false },
] as const)('on a phone, a $side drawer dragged by $by closes: $closes', async (drawn) => {
  await render(Drawer, { ...inputs, side: drawn.side });
  await drag(await grip(), drawn.by);
  if (drawn.closes) await expect.element(drawer).not.toBeInTheDocument();
  else {
    await grip();
    expect(drawer.element().getBoundingClientRect().bottom).toBe(640);
  }
});

test('a sheet whose owner refuses comes back', async () => {
  const dismiss = vi.fn(() => false);
  const onClose = vi.fn();
  await render(AnchoredSheet, { label: 'Layers', dismiss, onClose, children });
  const start = await grip();
  await drag({ ...start, y: start.y - 18 }, { x: 0, y: 90 }, { flick: true });
  await expect.poll(() => dismiss.mock.calls.length).toBe(1);
  await grip();
  expect(drawer.element().getBoundingClientRect().bottom).toBe(640);
  expect(onClose).not.toHaveBeenCalled();
});

test('on a wide screen a sheet stands at its anchor, and goes to the foot of a narrow one', async () => {
  await page.viewport(1000, 640);
  const anchor = document.createElement('button');
  anchor.style.cssText = 'position: fixed; left: 100px; top: 200px; width: 80px; height: 40px';
  document.body.append(anchor);
  await render(AnchoredSheet, { props: { label: 'Layers', anchor, onClose: () => {}, children } });
  const box = () => drawer.element().getBoundingClientRect();
  await expect.poll(() => box().left).toBe(186);
  expect(box().top).toBe(200);
  await page.viewport(360, 640);
  await expect.poll(() => [box().left, box().width, box().bottom]).toEqual([0, 360, 640]);
  anchor.remove();
});
