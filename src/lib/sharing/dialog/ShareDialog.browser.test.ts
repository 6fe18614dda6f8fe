import '@dovrane/ui/styles.css';
import { clearToasts, Toaster } from '@dovrane/ui';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type { AccessGrant } from '../channels.ts';
import type { Share } from '../records.ts';
import ShareDialog from './ShareDialog.svelte';

const ok = (data: unknown) => ({ ok: true, data });
const refused = (kind: string, reason?: string) => ({
  ok: false,
  error: { kind, message: kind, details: { reason } },
});
const grant: AccessGrant = {
  id: 'g1',
  granteeType: 'person',
  granteeDomain: null,
  granteeTeamName: null,
  granteeUserId: 'ada',
  granteeMembershipId: null,
  permission: 'commenter',
};
const share: Share = {
  shareId: 'code1',
  shareCode: 'code1',
  targetType: 'artifact',
  targetId: 'a1',
  permission: 'viewer',
  status: 'active',
  ownerId: 'me',
  hasPassword: false,
  expiresAt: null,
  publishedAt: null,
  revokedAt: null,
  downloadAllowed: true,
  createdAt: 0,
  updatedAt: null,
};

const answers: Record<string, unknown> = {};
const invoke = vi.fn(async (channel: string, _payload?: unknown) => answers[channel]);
const sent = (channel: string) =>
  invoke.mock.calls.filter(([name]) => name === channel).map(([, payload]) => payload);

beforeAll(() => speak('en'));
beforeEach(() => {
  Object.assign(answers, {
    'access:members': ok([
      { id: 'me', name: 'Mina Sol', permission: 'owner' },
      { id: 'ada', name: 'Ada Bonn', permission: 'commenter' },
    ]),
    'access:listGrants': ok({ grants: [grant, { ...grant, id: 'g2', granteeUserId: 'gone' }] }),
    'access:listInvites': ok([
      { id: 'i1', email: 'leo@example.org', permission: 'editor', expiresAt: '2031-06-01' },
    ]),
    'access:invite': ok({ delivery: 'written' }),
    'access:grant': ok({ id: 'g3' }),
    'access:revoke': ok({}),
    'share:list': [share, { ...share, shareId: 'old', revokedAt: '2031-05-09T10:00:00Z' }],
    'share:publish': { ok: false, error: 'Not today.' },
  });
  // Only the calls of this dialog are answered.
  const bridge = { invoke, on: () => () => {}, platform: 'web' };
  window.dovrane = bridge as unknown as Bridge;
});
afterEach(() => {
  invoke.mockClear();
  clearToasts();
  delete window.dovrane;
});

const open = (targetType: 'artifact' | 'folder' = 'artifact') =>
  render(ShareDialog, { targetType, targetId: 'a1', title: 'Tides', onClose: () => {} });

const field = (name: string) => page.getByLabelText(name, { exact: true });

test('names whom it is shared with, and takes it back', async () => {
  await open();
  const people = page.getByRole('list', { name: 'People' }).getByRole('listitem');
  await expect.element(people.nth(0)).toMatchTextContent('Mina Sol Owner');
  await expect.element(people.nth(1)).toMatchTextContent('Ada Bonn Can comment');
  await expect.element(people.nth(2)).toMatchTextContent('A person Can comment');
  await expect.element(people.nth(3)).toMatchTextContent('leo@example.org Can edit');
  await page.getByRole('button', { name: 'Remove access for Ada Bonn' }).click();
  await expect.poll(() => sent('access:revoke')).toEqual([{ authorizationId: 'g1' }]);
});

test.each([
  ['  @example.org ', 'access:grant', { grantee: { type: 'domain', domain: '@example.org' } }],
  ['ada@example.org', 'access:invite', { email: 'ada@example.org', docTitle: 'Tides' }],
  ['   ', 'access:invite', undefined],
])('shares with "%s" through %s', async (typed, channel, payload) => {
  await open();
  const address = field('E-mail address or @domain');
  await address.fill(typed);
  await page.getByLabelText('Permission').first().selectOptions('editor');
  await userEvent.type(address, '{Enter}');
  const target = { targetType: 'artifact', targetId: 'a1', permission: 'editor' };
  const expected = payload ? [{ ...target, ...payload }] : [];
  await expect.poll(() => sent(channel)).toEqual(expected);
  await expect.element(address).toHaveValue(payload ? '' : typed);
});

test('whoever types the next address while one is on its way keeps it', async () => {
  const { promise, resolve } = Promise.withResolvers();
  answers['access:invite'] = promise;
  await open();
  const address = field('E-mail address or @domain');
  await address.fill('ada@example.org');
  await userEvent.keyboard('{Enter}');
  await address.fill('bo@example.org');
  resolve(ok({ delivery: 'written' }));
  await expect.poll(() => sent('access:members')).toHaveLength(2);
  await expect.element(address).toHaveValue('bo@example.org');
});

test.each([
  ['access:grant', refused('forbidden', 'domain_is_public_mailbox'), 'Anyone can get an address'],
  [
    'access:grant',
    refused('forbidden', 'domain_outside_workspace'),
    'the domain of your own address',
  ],
  ['access:grant', refused('network'), 'No connection.'],
  ['access:invite', ok({ delivery: 'address_suppressed' }), 'This address rejects our messages'],
])('says why %s did not reach anybody, and keeps what was typed', async (channel, answer, why) => {
  answers[channel] = answer;
  await open();
  const typed = channel === 'access:grant' ? '@example.com' : 'ada@example.invalid';
  await field('E-mail address or @domain').fill(typed);
  await page.getByRole('button', { name: 'Share', exact: true }).click();
  await expect.element(page.getByRole('alert')).toMatchTextContent(why);
  await expect.element(field('E-mail address or @domain')).toHaveValue(typed);
});

test('makes a link only with an end that is a number of days', async () => {
  await open();
  const create = page.getByRole('button', { name: 'Create' });
  const days = field('Expires after (days)');
  for (const typed of ['e', '0']) {
    await days.click();
    await userEvent.keyboard(typed);
    await create.click();
    await expect.element(days).toBeInvalid();
    await userEvent.keyboard('{Backspace}');
  }
  expect(sent('share:create')).toEqual([]);

  await days.fill('');
  await create.click();
  await expect.poll(() => sent('share:create')).toHaveLength(1);
  expect(sent('share:create')[0]).toMatchObject({
    permission: 'viewer',
    password: null,
    expiresAt: null,
    downloadAllowed: true,
  });
  await expect.poll(() => sent('share:list')).toHaveLength(2);
});

test('a link that could not be published says so, and stays as it was', async () => {
  await render(Toaster, { closeLabel: 'Close' });
  await open();
  await page.getByRole('button', { name: 'Publish' }).click();
  await expect.element(page.getByText('Not today.')).toBeVisible();
  expect(sent('share:list')).toHaveLength(1);
});

test('a folder has no links', async () => {
  await open('folder');
  await expect.element(page.getByText('Ada Bonn')).toBeVisible();
  expect(sent('share:list')).toEqual([]);
  await expect.element(page.getByRole('button', { name: 'Create' })).not.toBeInTheDocument();
});
