import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { UiKit } from '../kit/kit.ts';
import PageTabs from './PageTabs.svelte';
import SegmentedLinks from './SegmentedLinks.svelte';
import Tabs from './Tabs.svelte';

/**
 * The query `view=sources` makes the second tab the open one in the first test. The functions do
 * nothing, so no navigation starts from here.
 */
const kit: UiKit = {
  page: { url: new URL('https://dovrane.example/report?view=sources') },
  navigating: null,
  goto: async () => {},
  preloadData: async () => {},
};
const context = new Map([['@dovrane/ui:kit', kit]]);

test('the open tab is marked, and its state is heard', async () => {
  const items = [
    { value: 'steps', label: 'Steps' },
    { value: 'sources', label: 'Sources', state: { kind: 'writing' as const, says: 'being read' } },
  ];
  await render(Tabs, { props: { name: 'view', label: 'Report', items }, context });
  // The state must be part of the accessible name, after a comma; the optional space allows for
  // whitespace between the elements.
  const current = page.getByRole('link', { name: /^Sources ?, being read$/ });
  await expect.element(current).toHaveAttribute('aria-current', 'page');
  await expect
    .element(page.getByRole('link', { name: 'Steps' }))
    .not.toHaveAttribute('aria-current');
});

test('only a plain click is a choice; any other opens the segment elsewhere', async () => {
  const onchoose = vi.fn();
  const items = [
    { value: 'list', label: 'List' },
    { value: 'grid', label: 'Grid' },
  ];
  const { container } = await render(SegmentedLinks, {
    props: { name: 'layout', items, onchoose },
    context,
  });
  // Cancels what the browser does with a click on a link, so neither click takes the test away
  // from its page.
  container.addEventListener('click', (event) => event.preventDefault());
  const grid = page.getByRole('link', { name: 'Grid' });
  // This click must come first: `onchoose` has to be still uncalled after it, and the later count
  // of exactly one rests on that.
  await grid.click({ modifiers: ['Control'] });
  expect(onchoose).not.toHaveBeenCalled();
  await grid.click();
  expect(onchoose).toHaveBeenCalledExactlyOnceWith('grid');
});

test('a tab that lies outside the strip comes into view when it is opened', async () => {
  const tabs = ['Decks', 'Campaigns', 'Checkpoints', 'History'].map((label) => ({
    id: label,
    label,
    href: '#',
  }));
  // The strip is kept narrow so that four tabs do not fit and the last one ends outside.
  const strip = await render(PageTabs, { tabs, active: 'Decks', class: 'w-60' });
  const inView = () => {
    const tab = strip.getByRole('link', { name: 'History' }).element().getBoundingClientRect();
    const room = strip.getByRole('navigation').element().getBoundingClientRect();
    // Only the right edges are compared, which is enough because the tab looked for is the last.
    return tab.right <= room.right;
  };
  // Without this check the test would also pass if all tabs had fitted from the start.
  expect(inView()).toBe(false);
  await strip.rerender({ active: 'History' });
  // The check is repeated until it holds, since the scrolling need not be done when `rerender`
  // resolves.
  await vi.waitFor(() => expect(inView()).toBe(true));
});
