import '@dovrane/ui/styles.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import { newMailAccountDraft } from './mailAccountDraft.ts';
import MailAccountEditor from './MailAccountEditor.svelte';

const invoke = vi.fn();
const onsaved = vi.fn();
beforeEach(async () => {
  vi.resetAllMocks();
  vi.stubGlobal('dovrane', { invoke, on: () => () => {}, platform: 'web' });
  await speak('en');
});

const called = () => invoke.mock.calls.map(([channel]) => channel);

test('what has failed is told for each half, and the person may save all the same', async () => {
  const draft = { ...newMailAccountDraft('imap'), imapHost: 'outlook.office365.com' };
  await render(MailAccountEditor, { draft, closeHref: '/', onsaved });
  const connect = page.getByRole('button', { name: 'Connect', exact: true });
  await connect.click();
  expect(called()).toEqual([]);

  await page.getByLabelText('Email address').fill('ada@example.org');
  await page.getByLabelText('Password').first().fill('right');
  await page.getByLabelText('Server').last().fill('smtp.example.org');
  invoke.mockResolvedValueOnce({ imap: 'password', smtp: 'port' });
  await connect.click();
  const alert = page.getByRole('alert');
  await expect
    .poll(() => alert.query()?.textContent)
    .toMatch(/Incoming.*Outlook no longer.*Outgoing.*port/s);
  expect(onsaved).not.toHaveBeenCalled();

  invoke.mockRejectedValueOnce({ kind: 'conflict', details: { reason: 'mailbox_known' } });
  const anyway = page.getByRole('button', { name: 'Save anyway' });
  await anyway.click();
  await expect.element(alert.getByText(/connected already/)).toBeVisible();
  expect(called()).toEqual(['email:test', 'email:create']);
  expect(anyway.query()).toBeNull();
});

test('a stored password stays unless another one is typed', async () => {
  const draft = { ...newMailAccountDraft('gmail'), id: 'a', email: 'ada@gmail.com' };
  await render(MailAccountEditor, { draft, hasPassword: true, closeHref: '/', onsaved });
  invoke.mockResolvedValueOnce({ imap: null, smtp: null });
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await vi.waitFor(() => expect(onsaved).toHaveBeenCalledOnce());
  const [[, tested], [channel, saved]] = invoke.mock.calls as [[string, object], [string, object]];
  expect(tested).toMatchObject({ accountId: 'a', imapHost: 'imap.gmail.com' });
  expect(channel).toBe('email:update');
  expect(JSON.stringify([tested, saved])).not.toContain('Password');
});

test('who closes the form while a server thinks has connected nothing', async () => {
  const draft = { ...newMailAccountDraft('gmail'), email: 'ada@gmail.com' };
  const { unmount } = await render(MailAccountEditor, { draft, closeHref: '/', onsaved });
  const { promise, resolve } = Promise.withResolvers<object>();
  invoke.mockReturnValueOnce(promise);
  await page.getByLabelText('App password').fill('abcd efgh');
  await page.getByRole('button', { name: 'Connect', exact: true }).click();
  await vi.waitFor(() => expect(called()).toEqual(['email:test']));
  await unmount();
  resolve({ imap: null, smtp: null });
  await new Promise((done) => setTimeout(done));
  expect(called()).toEqual(['email:test']);
});

test('a field that is folded away comes into sight when something is wrong with it', async () => {
  const draft = { ...newMailAccountDraft('gmail'), id: 'a', email: 'ada@gmail.com', smtpHost: '' };
  await render(MailAccountEditor, { draft, hasPassword: true, closeHref: '/', onsaved });
  const servers = page.getByLabelText('Server');
  await expect.element(servers.last()).not.toBeVisible();
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect.element(servers.last()).toBeVisible();
  expect(called()).toEqual([]);
});
