/*
 * Drives the picture stage in a real browser, with pictures made as data URLs so that their size
 * is known and no server is needed. The styles are loaded because the checks measure where the
 * picture lies. The last test leaves the stage aside and checks `imageEvents` on its own.
 */
import '../styles/index.css';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { imageEvents } from './imageEvents.ts';
import ImageStage from './ImageStage.svelte';

afterEach(() => vi.restoreAllMocks());

const labels = { zoomIn: 'Zoom in', zoomOut: 'Zoom out', fit: 'Fit', download: 'Download' };

const picture = (width: number, height: number) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"/>`)}`;

/**
 * `zoom` and `image` look the element up at each call, so `waitFor` sees the present state and not
 * the one right after rendering.
 */
async function drawn(src: string) {
  const onscale = vi.fn();
  const view = await render(ImageStage, { src, labels, onscale, class: 'w-[800px] h-[648px]' });
  const zoom = () => view.container.querySelector('[data-image-zoom]')?.textContent?.trim();
  const image = () => view.container.querySelector('img');
  const stage = view.container.querySelector('[data-image-stage] > div');
  if (!stage) throw new Error('no stage');
  return { ...view, onscale, zoom, image, stage };
}

test('a double click looks closer at the pointer, the next one fits again', async () => {
  await page.viewport(1000, 800);
  const { zoom, stage, image } = await drawn(picture(4000, 3000));
  // The width decides: 800 / 4000 = 0.2.
  await vi.waitFor(() => expect(zoom()).toBe('20 %'));

  const corner = image()?.getBoundingClientRect();
  if (!corner) throw new Error('no picture');
  // Just inside the corner, far from the middle: were the picture enlarged from its middle, the
  // left edge would go out by 400 px.
  const position = { x: Math.ceil(corner.left) + 1, y: Math.ceil(corner.top) + 1 };
  const twice = { bubbles: true, clientX: position.x, clientY: position.y };
  stage.dispatchEvent(new MouseEvent('dblclick', twice));
  await vi.waitFor(() => expect(zoom()).toBe('40 %'));
  // A precision of -1 allows a difference of less than 5 px.
  expect(image()?.getBoundingClientRect().left).toBeCloseTo(corner.left, -1);
  stage.dispatchEvent(new MouseEvent('dblclick', twice));
  await vi.waitFor(() => expect(zoom()).toBe('20 %'));
});

test('the wheel zooms and leaves the page where it is; the arrow keys move the picture', async () => {
  const { zoom, stage, image } = await drawn(picture(400, 300));
  await vi.waitFor(() => expect(image()?.getBoundingClientRect().width).toBe(400));
  // Only a cancelable event can report `defaultPrevented`.
  const turned = new WheelEvent('wheel', { deltaY: -100, cancelable: true, bubbles: true });
  stage.dispatchEvent(turned);
  expect(turned.defaultPrevented).toBe(true);
  await vi.waitFor(() => expect(zoom()).toBe('115 %'));

  await page.getByRole('button', { name: 'Fit' }).click();
  const { left = 0 } = image()?.getBoundingClientRect() ?? {};
  await userEvent.keyboard('{ArrowLeft}');
  // The left arrow looks further left, so the picture goes right.
  await vi.waitFor(() => expect(image()?.getBoundingClientRect().left).toBe(left + 48));
});

test('the picture stays until the next one can be shown, and the last one asked for wins', async () => {
  const decoded: (() => void)[] = [];
  vi.spyOn(HTMLImageElement.prototype, 'decode').mockImplementation(
    () => new Promise((resolve) => decoded.push(resolve)),
  );
  const [first, late, last] = [picture(40, 30), picture(60, 45), picture(80, 60)];
  const { rerender, image, container } = await drawn(first);
  await rerender({ src: late });
  await rerender({ src: last });
  expect(image()?.src).toBe(first);

  // The newest is ready first; the one asked for earlier comes after it and must not take its
  // place.
  for (const show of decoded.toReversed()) show();
  await vi.waitFor(() => expect(image()?.src).toBe(last));
  await vi.waitFor(() =>
    expect(container.querySelector('[data-image-size]')?.textContent).toBe('80 × 60'),
  );
});

test('a picture that was loaded before is still told of, unless nobody listens any more', async () => {
  const image = new Image();
  image.src = picture(4, 3);
  await image.decode();
  // Lets the picture's own load event pass, so that only the catching up in `imageEvents` can call
  // `load`.
  await new Promise((resolve) => setTimeout(resolve));
  const load = vi.fn();
  imageEvents({ load })(image);
  // Listens and stops at once, before the queued microtask runs; this one must stay silent.
  imageEvents({ load })(image)();
  expect(load).not.toHaveBeenCalled();
  // Both microtasks were queued before this one, so a single turn is enough.
  await Promise.resolve();
  expect(load).toHaveBeenCalledExactlyOnceWith(image);
});
