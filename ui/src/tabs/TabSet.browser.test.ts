import '../styles/index.css';
import { createRawSnippet, type ComponentProps } from 'svelte';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import TabSet, { type TabItem } from './TabSet.svelte';

const panel: ComponentProps<typeof TabSet>['panel'] = createRawSnippet((tab: () => TabItem) => ({
  render: () => `<p>About ${tab().label}</p>`,
}));
const tabs = [
  { id: 'a', label: 'Steps' },
  { id: 'b', label: 'Sources', count: 12 },
  { id: 'c', label: 'Comments' },
];

test('the arrow keys lead to a tab and open it', async () => {
  const set = await render(TabSet, { tabs, panel, label: 'Report', value: 'gone' });
  await expect.element(set.getByRole('tabpanel')).toHaveTextContent('About Steps');
  await userEvent.tab();
  await userEvent.keyboard('{ArrowRight}');
  const sources = set.getByRole('tab', { name: 'Sources 12' });
  await expect.element(sources).toHaveFocus();
  await expect.element(sources).toHaveAttribute('aria-selected', 'true');
  await expect.element(set.getByRole('tabpanel', { name: 'Sources 12' })).toBeVisible();
  await userEvent.keyboard('{End}');
  await expect.element(set.getByRole('tabpanel')).toHaveTextContent('About Comments');
  await set.getByRole('tab', { name: 'Steps' }).click();
  await expect.element(set.getByRole('tabpanel')).toHaveTextContent('About Steps');
});
