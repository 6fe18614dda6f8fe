import '@dovrane/ui/styles.css';
import { beforeAll, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import type { ArtifactDetails } from '../artifactDetails.ts';
import ArtifactDetailsDrawer from '../ArtifactDetailsDrawer.svelte';

beforeAll(() => speak('en'));

const UNREAD: ArtifactDetails = {
  id: 'a1',
  artifact: null,
  versions: null,
  members: null,
  activity: null,
  threads: null,
};

const actsOf = (ids: string) => ids.split(' ').map((id) => ({ id, label: id, onclick: () => {} }));

test.each([
  ['open share move pin details', 0],
  ['open share move pin details rename delete', 2],
])('of "%s" four are buttons, and %i stand in a menu', async (ids, more) => {
  const props = { details: UNREAD, closeHref: '/library', acts: actsOf(ids) };
  await render(ArtifactDetailsDrawer, { props });
  for (const name of ['open', 'share', 'move', 'pin']) {
    await expect.element(page.getByRole('button', { name, exact: true })).toBeVisible();
  }
  const menu = page.getByRole('button', { name: /^Actions for/ });
  await expect.element(menu).toHaveLength(more > 0 ? 1 : 0);
  if (more === 0) return;
  await menu.click();
  await expect.element(page.getByRole('menuitem')).toHaveLength(more);
});

test('a long list of people begins with a few, and the record may be missing', async () => {
  const members = ['Ada', 'Bo', 'Cy', 'Di', 'Ed'].map((name) => ({
    id: name,
    name,
    permission: 'viewer' as const,
  }));
  const row = { key: 'a1', kind: 'file' as const, name: 'Plan.pdf' };
  const props = { details: { ...UNREAD, members }, row, closeHref: '/library', acts: [] };
  await render(ArtifactDetailsDrawer, { props });
  await expect.element(page.getByRole('heading', { name: 'Plan.pdf' })).toBeVisible();
  await expect.element(page.getByText(/^These details couldn’t be loaded/)).toBeVisible();
  await expect.element(page.getByRole('listitem')).toHaveLength(3);
  await page.getByRole('button', { name: 'See all' }).click();
  await expect.element(page.getByRole('listitem')).toHaveLength(5);
});
