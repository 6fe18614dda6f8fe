import '../styles/index.css';
import { SvelteURL } from 'svelte/reactivity';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { UiKit } from '../kit/kit.ts';
import FindBar from './FindBar.svelte';
import SearchBox from './SearchBox.svelte';

/** A router whose page changes when the test says so. */
function router(address: string) {
  const live = new SvelteURL(address, 'https://example.org');
  const goto = vi.fn<UiKit['goto']>(async () => {});
  const kit: UiKit = {
    page: {
      get url() {
        return new URL(live.href);
      },
    },
    get navigating() {
      return under.way;
    },
    goto,
    preloadData: async () => {},
  };
  const under = { way: null as UiKit['navigating'] };
  const leave = (to: string) => (under.way = { url: new URL(to, live.href) });
  const arrive = (to: string) => (live.href = new URL(to, live.href).href);
  return { goto, leave, arrive, context: new Map([['@dovrane/ui:kit', kit]]) };
}

const STAYS = { keepFocus: true, noScroll: true };

test('the query goes into the address once the person pauses, and follows it back', async () => {
  const { goto, arrive, context } = router('/threads?kind=note&start=40&/archive=');
  await render(SearchBox, { props: { label: 'Search', autofocus: true }, context });
  const field = page.getByRole('searchbox', { name: 'Search' });
  await userEvent.keyboard('ada');
  expect(goto).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(goto).toHaveBeenCalled());
  expect(goto.mock.calls).toEqual([['/threads?kind=note&q=ada', STAYS]]);

  // The page arrives while the person types on.
  await userEvent.keyboard(' b');
  arrive('/threads?kind=note&q=ada');
  await expect.element(field).toHaveValue('ada b');
  await userEvent.keyboard('{Enter}');
  expect(goto).toHaveBeenLastCalledWith('/threads?kind=note&q=ada+b', STAYS);

  arrive('/threads?kind=note&q=ada+b');
  arrive('/threads?kind=note&q=ada');
  await expect.element(field).toHaveValue('ada');
});

test('a filter that is on its way into the address while somebody types is not lost', async () => {
  const { goto, leave, context } = router('/threads');
  await render(SearchBox, { props: { label: 'Search', autofocus: true }, context });
  await userEvent.keyboard('ada');
  leave('/threads?kind=note');
  await vi.waitFor(() => expect(goto).toHaveBeenCalled());
  expect(goto.mock.calls).toEqual([['/threads?kind=note&q=ada', STAYS]]);
});

test('the form works without a script, and clearing leads back to the whole list', async () => {
  const { goto, context } = router('/threads?kind=note&q=ada&start=40');
  const props = { label: 'Search', clearLabel: 'Clear' };
  const { container } = await render(SearchBox, { props, context });
  const form = container.querySelector('form') ?? undefined;
  expect([...new FormData(form)]).toEqual([
    ['kind', 'note'],
    ['q', 'ada'],
  ]);

  const clear = page.getByRole('link', { name: 'Clear' });
  await expect.element(clear).toHaveAttribute('href', '/threads?kind=note');
  await clear.click();
  expect(goto.mock.calls).toEqual([['/threads?kind=note', STAYS]]);
  await expect.element(page.getByRole('searchbox')).toHaveFocus();
  await expect.element(clear).not.toBeInTheDocument();
});

test('a box that reports to its caller needs no router and sends no form around it', async () => {
  const onsearch = vi.fn();
  const form = document.createElement('form');
  const sent = vi.fn((event: Event) => event.preventDefault());
  form.addEventListener('submit', sent);
  document.body.append(form);
  await render(SearchBox, { label: 'Search', autofocus: true, onsearch }, { baseElement: form });
  await userEvent.keyboard('ada{Enter}{Enter}');
  expect(onsearch.mock.calls).toEqual([['ada']]);
  expect(sent).not.toHaveBeenCalled();
  form.remove();
});

const bar = () => ({
  label: 'Find',
  value: 'x',
  autofocus: true,
  onsearch: vi.fn(),
  onstep: vi.fn(),
  count: '9',
  reserve: '1000',
  previousLabel: 'Previous',
  nextLabel: 'Next',
  closeLabel: 'Close',
  onclose: vi.fn(),
});

test.each([
  ['{Enter}', false, [1], 0],
  ['{Enter}', true, [], 1],
  ['{Shift>}{Enter}{/Shift}', true, [-1], 0],
])('%s, with an act of its own: %s, steps %j', async (keys, own, steps, submits) => {
  const onsubmit = vi.fn();
  const props = bar();
  await render(FindBar, { ...props, onsubmit: own ? onsubmit : undefined });
  await userEvent.keyboard(keys);
  expect(props.onstep.mock.calls.flat()).toEqual(steps);
  expect(onsubmit).toHaveBeenCalledTimes(submits);
});

test('Escape closes the bar from its field and from its acts', async () => {
  const props = bar();
  await render(FindBar, props);
  await userEvent.keyboard('{Escape}');
  await userEvent.tab();
  await userEvent.keyboard('{Escape}');
  expect(props.onclose).toHaveBeenCalledTimes(2);
});

test('without a match the steps say why, and a longer count moves nothing', async () => {
  const props = bar();
  const { rerender } = await render(FindBar, { ...props, none: true, count: '0 of 0' });
  const next = page.getByRole('button', { name: 'Next' });
  await expect.element(next).toHaveAccessibleDescription('0 of 0');
  await rerender({ noneReason: 'Nothing matches' });
  await expect.element(next).toHaveAccessibleDescription('Nothing matches');

  await rerender({ none: false, count: '9' });
  const place = next.element().getBoundingClientRect().left;
  await rerender({ count: '10' });
  expect(next.element().getBoundingClientRect().left).toBe(place);
});
