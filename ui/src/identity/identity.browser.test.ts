import '../styles/index.css';
import { SvelteURL } from 'svelte/reactivity';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { UiKit } from '../kit/kit.ts';
import AccountMenu from './AccountMenu.svelte';
import ProductSwitcher from './ProductSwitcher.svelte';
import WorkspaceSwitcher from './WorkspaceSwitcher.svelte';

function context(address = '/threads?kind=note') {
  const live = new SvelteURL(address, 'https://example.org');
  const kit: UiKit = {
    page: {
      get url() {
        return new URL(live.href);
      },
    },
    navigating: null,
    goto: async (to) => {
      live.href = new URL(to, live.href).href;
    },
    preloadData: async () => {},
  };
  return new Map([['@dovrane/ui:kit', kit]]);
}

const workspaces = {
  items: [
    { id: 'own', name: 'Personal' },
    { id: 'lab', name: 'Lab' },
  ],
  current: 'own',
  label: 'Workspaces',
  currentLabel: 'In use',
};

const account = {
  account: { name: 'Ada Byron', initials: 'AB' },
  locale: 'en',
  locales: [
    { code: 'en', name: 'English' },
    { code: 'fr', name: 'Français' },
  ],
  ui: {
    menu: 'Account',
    language: 'Language',
    signIn: 'Sign in',
    signOut: 'Sign out',
    signOutConfirm: { title: 'Sign out?', text: 'Sure?', cancel: 'Cancel', confirm: 'Leave' },
  },
};

test('an entry with entries of its own is gone into and left by keyboard', async () => {
  const onpick = vi.fn();
  await render(AccountMenu, { props: { ...account, onpick }, context: context() });
  await userEvent.tab();
  await userEvent.keyboard('{Enter}');
  const language = page.getByRole('menuitem', { name: 'Language' });
  await language.click();
  const french = page.getByRole('menuitemradio', { name: 'Français' });
  await expect.element(french).toBeVisible();
  await vi.waitFor(() => expect(document.activeElement?.closest('[data-drilled]')).not.toBeNull());

  await userEvent.keyboard('{Escape}');
  await expect.element(language).toHaveFocus();
  await userEvent.keyboard('{Escape}');
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument();
  await expect.element(page.getByRole('button', { name: /^Account/ })).toHaveFocus();

  await userEvent.keyboard('{Enter}');
  await language.click();
  await french.click();
  expect(onpick.mock.calls).toEqual([['fr']]);
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument();
});

test('whoever opens an address with the question is asked, and can stay', async () => {
  const signOut = vi.fn();
  const props = { ...account, signOut };
  await render(AccountMenu, { props, context: context('/threads?kind=note&signout') });
  const dialog = page.getByRole('dialog', { name: 'Sign out?' });
  await expect.element(dialog).toBeVisible();
  const stay = dialog.getByRole('link', { name: 'Cancel' }).last();
  await expect.element(stay).toHaveAttribute('href', '/threads?kind=note');
  await expect.element(stay).toHaveFocus();
  await dialog.getByRole('button', { name: 'Leave' }).click();
  expect(signOut).toHaveBeenCalledOnce();
});

test('a workspace is chosen by a form of its own', async () => {
  const props = { workspaces: { ...workspaces, action: '/auth/workspace', next: '/threads' } };
  const { container } = await render(WorkspaceSwitcher, props);
  const sent: [string, FormDataEntryValue][][] = [];
  container.addEventListener('submit', (event) => {
    event.preventDefault();
    if (event.target instanceof HTMLFormElement) sent.push([...new FormData(event.target)]);
  });
  await page.getByRole('button', { name: 'Workspaces, Personal' }).click();
  await page.getByRole('menuitemradio', { name: 'Lab' }).click();
  expect(sent).toEqual([
    [
      ['workspace', 'lab'],
      ['next', '/threads'],
    ],
  ]);
});

test.each([
  ['own', 1, 'Workspaces Personal'],
  ['gone', 2, ''],
])('in %s, of %d workspaces, there is nothing to choose', async (current, count, text) => {
  const items = workspaces.items.slice(0, count);
  const { container } = await render(WorkspaceSwitcher, {
    workspaces: { ...workspaces, items, current },
  });
  expect(container.querySelector('button')).toBeNull();
  expect(container.textContent.trim()).toBe(text);
});

test('the product switcher marks where one is and says where the others lead', async () => {
  await render(ProductSwitcher, {
    reach: {},
    href: ({ id }) => (id === 'app' ? '/' : `https://${id}.example.org/start`),
    current: 'app',
    heading: 'console',
    labels: { switch: 'Applications' },
  });
  await page.getByRole('button', { name: 'Applications, Dovrane', exact: true }).click();
  const entries = page.getByRole('menuitem');
  await expect.element(entries.nth(0)).toHaveAttribute('aria-current', 'true');
  await expect.element(entries.nth(1)).toHaveAccessibleName('Dovrane Academy academy.example.org');
  expect(entries.all()).toHaveLength(2);
});
