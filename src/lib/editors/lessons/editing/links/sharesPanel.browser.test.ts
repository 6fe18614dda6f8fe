import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import FlowSharesPanel from './FlowSharesPanel.svelte';
import { linkTexts } from './linkTexts.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(linkTexts);
});
afterEach(() => vi.restoreAllMocks());

const share = (id: string, permission: string, status = 'active') => ({
  id,
  permission,
  status,
  url: `https://here.example/s/${id}`,
});
const shares = [share('a', 'viewer'), share('b', 'suggester'), share('c', 'viewer', 'revoked')];

test('links are copied, one at a time; what may not be copied is selected', async () => {
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue();
  const onCreateShare = vi.fn().mockResolvedValue(undefined);
  const onRevokeShare = vi.fn();
  await render(FlowSharesPanel, { docId: 'art_1', shares, onCreateShare, onRevokeShare });
  const rows = page.getByRole('list', { name: 'Public links' }).getByRole('listitem');
  await expect.element(rows.nth(1).getByText('Suggestions')).toBeVisible();
  expect(rows.elements()).toHaveLength(2);

  await rows.nth(0).getByRole('button', { name: 'Copy' }).click();
  await expect.element(rows.nth(0).getByRole('button', { name: 'Copied' })).toBeVisible();
  expect(write).toHaveBeenLastCalledWith('https://here.example/s/a');
  await page.getByRole('button', { name: 'Copy' }).first().click();
  expect(write).toHaveBeenLastCalledWith(`${location.origin}/artifact/art_1`);
  await expect.element(rows.nth(0).getByRole('button', { name: 'Copy' })).toBeVisible();

  write.mockRejectedValue(new Error('Not allowed'));
  await rows.nth(1).getByRole('button', { name: 'Copy' }).click();
  await vi.waitFor(() => expect(String(getSelection())).toBe('https://here.example/s/b'));

  await page.getByRole('combobox').selectOptions('Comment');
  await page.getByRole('button', { name: 'Create a link' }).click();
  expect(onCreateShare).toHaveBeenCalledWith('commenter');
  await rows.nth(0).getByRole('button', { name: 'End the link' }).click();
  expect(onRevokeShare).toHaveBeenCalledWith('a');
});
