import '@dovrane/ui/styles.css';
import { clearToasts, toasts } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { ActivityItem } from '#lib/activity/records.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type { MailMessage } from '../records.ts';
import MailDraftPanel from './MailDraftPanel.svelte';
import MailWindows from './MailWindows.svelte';
import { closeDraftWindows, dropDraft, openDrafts } from './openDrafts.svelte.ts';

/** What the service has of the draft. */
let payload: Record<string, unknown>;
/** Takes the place of an answer, by the name of the channel. */
let refusals: Record<string, object>;

const answers: Record<string, (asked: Record<string, unknown>) => unknown> = {
  'email:list': () => [{ id: 'm', label: 'Mine', email: 'me@x.ch' }],
  'contacts:list': () => [],
  'cadence:get': () => item(),
  'cadence:editDraft'({ id: _id, ...written }) {
    payload = { ...payload, ...written };
    return item();
  },
  'cadence:scheduleSend'() {
    const sendAt = Date.now() + 10_000;
    payload = { ...payload, scheduledSendAt: new Date(sendAt).toISOString() };
    return { state: 'scheduled', sendAt, secondsLeft: 10 };
  },
  'cadence:cancelSend'() {
    delete payload['scheduledSendAt'];
    return { state: 'cancelled' };
  },
  'cadence:mark': () => ({ ids: ['d'] }),
};
const invoke = vi.fn(async (channel: string, asked: Record<string, unknown>) => {
  if (refusals[channel]) throw refusals[channel];
  return answers[channel]?.(asked);
});
const asked = (channel: string) =>
  invoke.mock.calls.flatMap(([name, given]) => (name === channel ? [given] : []));

const original: MailMessage = {
  messageId: '<1@x>',
  references: [],
  from: { name: 'Ada', address: 'ada@x.ch' },
  to: ['me@x.ch'],
  cc: [],
  date: null,
  subject: 'Harbour',
  text: 'At noon?',
  html: null,
  attachments: [],
};

const item = () =>
  ({
    id: 'd',
    kind: 'mail_draft',
    payload: { ...payload },
    sourceThreadId: null,
    owner: { id: 'o', name: 'Olga', self: true, former: false },
  }) as unknown as ActivityItem;

const show = (more: object = {}) => {
  const onChanged = vi.fn();
  const props = { item: item(), canSend: true, original: null, zone: 'UTC', onChanged, ...more };
  return render(MailDraftPanel, props).then((view) => ({ ...view, onChanged }));
};

const button = (name: string) => page.getByRole('button', { name, exact: true });
const field = (name: string) => page.getByRole('textbox', { name, exact: true });

beforeAll(() => speak('en'));
beforeEach(() => {
  refusals = {};
  payload = {
    accountId: 'm',
    to: ['Ada <ada@x.ch>'],
    subject: 'Re: Harbour',
    text: 'At noon',
    html: '<p>At noon</p>',
  };
  vi.stubGlobal('dovrane', { invoke, on: () => () => {}, platform: 'web' });
});
afterEach(() => {
  closeDraftWindows();
  for (const desk of openDrafts()) dropDraft(desk);
  clearToasts();
  invoke.mockClear();
  vi.unstubAllGlobals();
});

test('a corrected draft is stored before it is sent, and called back it says the same', async () => {
  const { unmount, onChanged } = await show();
  await button('Edit').click();
  await field('Subject').fill('');
  await userEvent.click(field('Message'));
  await userEvent.keyboard('{Control>}{End}{/Control}, at the pier');
  await button('Send').click();
  await expect.element(page.getByText(/^Leaves in \d+ s$/)).toBeVisible();

  const written = { subject: '', text: 'At noon, at the pier' };
  expect(asked('cadence:editDraft').at(-1)).toMatchObject({ id: 'd', ...written });
  expect(asked('cadence:scheduleSend')).toEqual([
    {
      id: 'd',
      accountId: 'm',
      to: ['Ada <ada@x.ch>'],
      html: '<p>At noon, at the pier</p>',
      ...written,
    },
  ]);
  await expect.element(button('Don’t send')).toHaveFocus();
  // Whoever reads something else meanwhile can call it back from there.
  await unmount();
  await expect.poll(() => toasts.items[0]?.action?.label).toBe('Don’t send');
  await show();
  expect(toasts.items).toEqual([]);
  await button('Don’t send').click();
  await expect.element(field('Message')).toHaveTextContent('At noon, at the pier');
  await expect.element(field('Subject')).toHaveValue('');
  expect(onChanged.mock.calls.flat()).toEqual(expect.arrayContaining(['saved', 'sent']));
});

test.each([
  [
    'microsoft_large_send_consent_required',
    /can’t send mails of this size/,
    { role: 'link', name: 'Allow' },
  ],
  ['microsoft_send_unconfirmed', /may have left/, { role: 'button', name: 'Try again' }],
] as const)('%s is told, with what helps', async (reason, said, { role, name }) => {
  refusals['cadence:scheduleSend'] = { kind: 'server', message: '', details: { reason } };
  await show();
  await button('Send').click();
  await expect.element(page.getByRole('alert').getByText(said)).toBeVisible();
  await expect.element(page.getByRole(role, { name })).toBeVisible();
});

test('a service that holds no mails sends at once', async () => {
  answers['mail:send'] = () => ({});
  const { 'cadence:scheduleSend': schedule = () => {} } = answers;
  answers['cadence:scheduleSend'] = () => ({ state: 'unsupported' });
  await show();
  await button('Send').click();
  await expect.element(page.getByText(/^Sent ·/)).toBeVisible();
  expect(asked('mail:send')).toMatchObject([{ draftId: 'd', text: 'At noon' }]);
  answers['cadence:scheduleSend'] = schedule;
});

test('without an address it asks for one, and only its owner sends it', async () => {
  payload = { ...payload, to: [], unresolved: ['Ada'] };
  const { unmount } = await show();
  await expect.element(page.getByText('Ada · address needed')).toBeVisible();
  expect(button('Send').elements()).toHaveLength(0);
  await button('Edit').click();
  await expect.element(button('Remove Ada')).toBeVisible();
  await unmount();

  await show({ canSend: false });
  await expect.element(page.getByText(/Only the owner.*: Olga$/)).toBeVisible();
  await button('Edit').click();
  await expect.element(field('Message')).toBeVisible();
  expect(button('Send').elements()).toHaveLength(0);
});

test('in a window it is written while other things are read, and called back from there', async () => {
  await page.viewport(1000, 800);
  await render(MailWindows);
  const { unmount } = await show();
  await button('Edit').click();
  await button('Write in a window').click();
  await unmount();
  const mailWindow = page.getByRole('dialog', { name: 'Re: Harbour' });
  await mailWindow.getByRole('textbox', { name: 'Subject' }).fill('Pier');
  await button('Send').click();
  await expect
    .poll(() => toasts.items.map(({ text }) => text))
    .toEqual(['The mail leaves in a few seconds.']);
  expect(asked('cadence:scheduleSend')).toMatchObject([{ subject: 'Pier' }]);
  toasts.items[0]?.action?.run();
  await expect.element(page.getByRole('dialog', { name: 'Pier' })).toBeVisible();
});

test('thrown away, it can be taken out of the bin again', async () => {
  const { onChanged } = await show();
  await button('Edit').click();
  await button('Delete draft').click();
  await expect.poll(() => onChanged.mock.calls.flat()).toEqual(['discarded']);
  toasts.items[0]?.action?.run();
  expect(asked('cadence:mark').map(({ act }) => act)).toEqual(['dismiss', 'restore']);
});

test('what could not be stored is there when the person comes back', async () => {
  refusals['cadence:editDraft'] = { kind: 'network', message: '' };
  const { unmount } = await show();
  await button('Edit').click();
  await field('Subject').fill('Pier');
  await unmount();
  await expect.poll(() => toasts.items.length).toBe(1);
  await show();
  await expect.element(field('Subject')).toHaveValue('Pier');
  refusals = {};
  await button('Close').click();
  await expect.element(button('Edit')).toBeVisible();
  expect(payload['subject']).toBe('Pier');
});

test('passed on, it takes the answered mail along', async () => {
  payload = { ...payload, inReplyTo: '<1@x>', quote: true };
  await show({ original: Promise.resolve(original) });
  await button('Edit').click();
  await page.getByRole('button', { name: /Kind of reply/ }).click();
  await page.getByRole('menuitemradio', { name: 'Forward' }).click();
  await expect.element(field('Subject')).toHaveValue('Fwd: Harbour');
  await field('To').click();
  await userEvent.keyboard('bo@x.ch,');
  await button('Send').click();
  await expect.element(page.getByRole('timer')).toBeVisible();
  const [mail] = asked('cadence:scheduleSend');
  expect(mail).toMatchObject({
    to: ['bo@x.ch'],
    quoted: { text: expect.stringContaining('noon?') },
  });
  expect(mail).not.toHaveProperty('inReplyTo');
});
