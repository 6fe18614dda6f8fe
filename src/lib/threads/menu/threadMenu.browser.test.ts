import '@dovrane/ui/styles.css';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Thread } from '#lib/bridge/channels/listedThreads.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { EMPTY_THREAD_MENU, parseThreadMenu } from './readThreadMenu.ts';
import SectionNameField from './SectionNameField.svelte';
import { wireMenu, wireThread } from './testThreads.ts';
import { threadMenu } from '../threadMenu.svelte.ts';
import ThreadRowMenu from './ThreadRowMenu.svelte';

vi.mock('#lib/bridge/live/pageReloads.ts', () => ({
  pageReloads: { invalidate: async () => {}, isNavigating: () => false },
}));

const { keyboard } = userEvent;
const threadOf = (id: string, archived = false): Thread => ({ ...wireThread(id), archived });

beforeAll(() => speak('en'));
beforeEach(() => threadMenu.set({ ...EMPTY_THREAD_MENU, ...parseThreadMenu(wireMenu()) }));
afterEach(() => {
  threadMenu.reset();
  delete window.dovrane;
});

test.each([
  ['r1', ['Pin', 'A', 'B', 'New section…']],
  ['a', ['Pin', 'B', 'Remove from section', 'New section…']],
  ['p', ['Unpin', 'B', 'Remove from section', 'New section…']],
  // Nobody answers where it stands.
  ['unknown', []],
])('the menu of %s offers the other places', async (id, places) => {
  await render(ThreadRowMenu, { thread: threadOf(id), close: () => {} });
  const entries = page.getByRole('menuitem');
  await expect.element(entries.last()).toHaveTextContent('Delete');
  const names = entries.elements().map((entry) => entry.textContent.trim());
  expect(names).toEqual([...places, 'Archive', 'Rename', 'Delete']);
});

test('without an order of one’s own, there is none to change', async () => {
  threadMenu.set(EMPTY_THREAD_MENU);
  await render(ThreadRowMenu, { thread: threadOf('r1', true), close: () => {} });
  const names = page
    .getByRole('menuitem')
    .elements()
    .map((entry) => entry.textContent.trim());
  expect(names).toEqual(['Unarchive', 'Rename', 'Delete']);
});

test.each([
  ['a name', ' Home {Enter}', 'Home'],
  ['nothing', '  {Enter}', null],
  ['a name that is given up', 'Home{Escape}', null],
  ['a name that is left', 'Home{Tab}', 'Home'],
])('%s', async (_, keys, saved) => {
  const [onsave, oncancel] = [vi.fn(), vi.fn()];
  await render(SectionNameField, { onsave, oncancel });
  await expect.element(page.getByRole('textbox', { name: 'Section name' })).toHaveFocus();
  await keyboard(keys);
  document.body.focus();
  expect(onsave.mock.calls).toEqual(saved === null ? [] : [[saved]]);
  expect(oncancel).toHaveBeenCalledTimes(saved === null ? 1 : 0);
});
