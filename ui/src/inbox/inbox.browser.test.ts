import '../styles/index.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import InboxPane from './InboxPane.svelte';
import SampleInbox from './SampleInbox.svelte';

const { keyboard } = userEvent;
const handle = page.getByRole('separator', { name: 'Width of the list' });
const onresize = vi.fn();

beforeEach(() => onresize.mockClear());

function draw(props: object = {}) {
  const kit = {
    page: { url: new URL('https://dovrane.example/inbox?letter=ferry') },
    navigating: null,
    goto: async () => {},
    preloadData: async () => {},
  };
  return render(SampleInbox, {
    props: { onresize, ...props },
    context: new Map([['@dovrane/ui:kit', kit]]),
  });
}

test('the list is made wider by key, within its limits', async () => {
  await page.viewport(1200, 700);
  await draw();
  handle.element().focus();
  await keyboard('{ArrowLeft}{Home}{ArrowLeft}{ArrowRight}{End}a');
  expect(onresize.mock.calls.flat()).toEqual(['336px', '288px', '288px', '304px', '544px']);
  await expect.element(handle).toHaveAttribute('aria-valuenow', '544');
  await handle.dblClick();
  expect(onresize).toHaveBeenLastCalledWith('384px');
  const list = page.getByRole('region', { name: 'Letters' }).element();
  expect(list.getBoundingClientRect().width).toBe(384);
});

test('and by pointer, with the main button alone', async () => {
  await page.viewport(1200, 700);
  await draw({ listWidth: '400px' });
  const element = handle.element();
  element.setPointerCapture = () => {};
  const point = (type: string, clientX: number, button = 0) =>
    element.dispatchEvent(new PointerEvent(type, { clientX, button, bubbles: true }));

  point('pointerdown', 400, 2);
  point('pointermove', 450);
  expect(onresize).not.toHaveBeenCalled();

  point('pointerdown', 400);
  point('pointermove', 430.4);
  point('pointermove', 900);
  point('lostpointercapture', 900);
  point('pointermove', 300);
  expect(onresize.mock.calls.flat()).toEqual(['430px', '544px']);
});

test('on a phone the open letter takes the place of the list, and the next begins at its top', async () => {
  await page.viewport(320, 300);
  const { container, rerender } = await draw({ paneKey: 'ferry' });
  container.style.height = '300px';
  const heading = page.getByRole('heading', { name: 'Which ferry should the class take?' });
  await expect.element(heading).toBeVisible();
  await expect
    .element(page.getByRole('link', { name: 'Walk to the island' }))
    .not.toBeInTheDocument();
  await expect.element(handle).not.toBeInTheDocument();

  const scroller = heading.element().closest('.overflow-y-auto');
  scroller?.scrollTo(0, 60);
  await rerender({ paneBusy: true });
  expect(scroller?.scrollTop).toBe(60);
  await rerender({ paneKey: 'hall' });
  expect(scroller?.scrollTop).toBe(0);

  await rerender({ open: false });
  await expect.element(page.getByRole('link', { name: 'Walk to the island' })).toBeVisible();
  await expect.element(heading).not.toBeInTheDocument();
});

test('letters are chosen with Shift too, and show their boxes only then', async () => {
  await page.viewport(1200, 700);
  await draw({ open: false });
  const boxes = page.getByRole('checkbox');
  expect(boxes.elements()).toHaveLength(0);
  page
    .getByRole('link', { name: /customs house/ })
    .element()
    .focus();
  await keyboard('x');
  await page
    .getByRole('checkbox', { name: 'Choose Walk to the island' })
    .click({ modifiers: ['Shift'] });
  await expect.element(page.getByText('3 chosen')).toBeVisible();
  await page.getByRole('button', { name: 'Archive' }).click();
  await expect.poll(() => page.getByRole('listitem').elements().length).toBe(1);
  expect(boxes.elements()).toHaveLength(0);
});

test('a letter without acts has no row for them', async () => {
  const { container, rerender } = await render(InboxPane, { subject: 'Walk' });
  expect(container.querySelector('[data-acts]')).toBeNull();
  await rerender({ acts: [{ label: 'Answer', disabled: true, reason: 'You are offline' }] });
  await expect
    .element(page.getByRole('button', { name: 'Answer' }))
    .toHaveAccessibleDescription('You are offline');
});
