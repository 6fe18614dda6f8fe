import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import * as webPush from '#lib/agenda/webPush.ts';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import type { PushDevice } from '#lib/agenda/channels.ts';
import { speak } from '#lib/shell/testTexts.ts';
import PushReminders from './PushReminders.svelte';

vi.mock('#lib/agenda/webPush.ts', { spy: true });

const device = (id: string, service: PushDevice['service']): PushDevice => ({
  id,
  service,
  since: Date.UTC(2026, 2, 3),
  endpointHash: id,
  failing: false,
});
const invoke = vi.fn();

beforeEach(async () => {
  vi.resetAllMocks();
  await speak('fr');
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
  vi.mocked(webPush.unsubscribePush).mockResolvedValue('https://push.example/1');
});

test('marks this browser in the list, and offers pushes again once it is removed', async () => {
  vi.mocked(webPush.pushState).mockResolvedValue('on');
  vi.mocked(webPush.pushSubscriptionId).mockResolvedValue('a');
  const devices = [device('a', 'google'), device('b', 'mozilla')];
  const page = await render(PushReminders, { devices, publicKey: 'key' });
  const own = page.getByRole('listitem').filter({ hasText: /celui-ci/ });
  await expect.element(own.getByText(/Chrome/)).toBeVisible();
  await own.getByRole('button', { name: 'Retirer' }).click();
  await expect.element(page.getByRole('button', { name: /^Activer/ })).toBeEnabled();
  expect(invoke.mock.calls).toEqual([['push:removeDevice', { id: 'a' }]]);
  expect(page.getByRole('listitem').elements()).toHaveLength(1);
});

test('says when the browser blocks notifications, and what did not work', async () => {
  vi.mocked(webPush.pushState).mockResolvedValue('off');
  vi.mocked(webPush.pushSubscriptionId).mockResolvedValue(null);
  vi.mocked(webPush.subscribePush).mockRejectedValueOnce(new Error('no answer'));
  const page = await render(PushReminders, { devices: [], publicKey: 'key' });
  const enable = page.getByRole('button', { name: /^Activer/ });
  await enable.click();
  await expect.element(page.getByRole('alert')).toBeVisible();

  vi.mocked(webPush.subscribePush).mockResolvedValueOnce('blocked');
  await enable.click();
  await expect.element(page.getByText(/navigateur bloque/)).toBeVisible();
  expect(page.getByRole('button').elements()).toEqual([]);
});

test('a browser without pushes and without other devices sees nothing', async () => {
  vi.mocked(webPush.pushState).mockResolvedValue('unsupported');
  vi.mocked(webPush.pushSubscriptionId).mockResolvedValue(null);
  const page = await render(PushReminders, { devices: [], publicKey: null });
  await vi.waitFor(() => expect(webPush.pushState).toHaveResolved());
  expect(page.getByRole('region').elements()).toEqual([]);
});
