import '../styles/index.css';
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import LoadMore from './LoadMore.svelte';

const texts = { summary: '50 of 120', label: 'Show more' };
const url = new URL('/threads?q=a&start=0&/archive=1', location.origin);

afterEach(() => vi.restoreAllMocks());

function draw(props: { shown: number; total: number; more?: boolean }, navigating?: string) {
  const preloadData = vi.fn(async () => {
    throw new Error('offline');
  });
  const target = navigating ? { url: new URL(navigating, location.origin) } : null;
  const kit = { page: { url }, navigating: target, goto: vi.fn(), preloadData };
  const context = new Map([['@dovrane/ui:kit', kit]]);
  const drawn = render(LoadMore, { props: { ...texts, ...props }, context });
  return { preloadData, drawn };
}

test('what comes next is loaded once as the form comes near, at the address it will ask for', async () => {
  const { preloadData, drawn } = draw({ shown: 50, total: 120 });
  const { container } = await drawn;
  await vi.waitFor(() => expect(preloadData).toHaveBeenCalledOnce());
  expect(preloadData).toHaveBeenCalledWith(`${location.origin}/threads?q=a&start=50`);

  const sent = vi.fn((event: SubmitEvent) => event.preventDefault());
  container.addEventListener('submit', sent);
  await page.getByRole('button', { name: 'Show more' }).click();
  expect(sent).toHaveBeenCalledOnce();
});

test('whoever saves data is asked first', async () => {
  const media = vi.spyOn(globalThis, 'matchMedia');
  media.mockImplementation((query) => Object.assign(new EventTarget(), MEDIA, { media: query }));
  const watch = vi.spyOn(IntersectionObserver.prototype, 'observe');
  await draw({ shown: 50, total: 120 }).drawn;
  await expect.element(page.getByRole('button')).toBeVisible();
  expect(watch).not.toHaveBeenCalled();
});

test.each([
  [{ shown: 120, total: 120 }, 0, 0],
  [{ shown: 50, total: 120, more: false }, 1, 0],
  [{ shown: 50, total: 120 }, 1, 1],
])('%o draws %i summary and %i button', async (props, summaries, buttons) => {
  await draw(props).drawn;
  expect(page.getByText(texts.summary).elements()).toHaveLength(summaries);
  expect(page.getByRole('button').elements()).toHaveLength(buttons);
});

test.each([
  ['/threads?start=50', 'true'],
  ['/projects', null],
])('on the way to %s the button is busy: %s', async (navigating, busy) => {
  await draw({ shown: 50, total: 120 }, navigating).drawn;
  expect(page.getByRole('button').element().getAttribute('aria-busy')).toBe(busy);
});

const MEDIA = {
  matches: true,
  onchange: null,
  addListener: () => {},
  removeListener: () => {},
};
