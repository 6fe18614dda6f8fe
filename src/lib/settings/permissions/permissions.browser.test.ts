import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { ruleTexts } from '../ruleTexts.ts';
import ActionJudge from './ActionJudge.svelte';
import DeviceRules from './DeviceRules.svelte';

const invoke = vi.fn();
beforeEach(async () => {
  vi.resetAllMocks();
  await speak('en');
  await bringTexts(ruleTexts);
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
});

const read = <Value>(value: Value) => ({ ok: true, value }) as const;
const rule = { id: '1', text: 'bash(rm:*)', behavior: 'deny' } as const;

test('rules of the device and of its agents are told apart, and removed one at a time', async () => {
  const { promise, resolve } = Promise.withResolvers<{ removed: boolean }>();
  invoke.mockReturnValueOnce(promise);
  const page = await render(DeviceRules, {
    local: read([{ ...rule, scope: 'person' as const }]),
    session: read({ rules: [{ ...rule, agentId: 'a' }], unanswered: 1 }),
  });
  const rows = page.getByRole('listitem');
  await expect.element(rows.nth(0).getByText('An agent at work')).toBeVisible();
  await expect.element(rows.nth(1).getByText('This device')).toBeVisible();
  await expect.element(page.getByText('Some rules couldn’t be loaded.')).toBeVisible();
  await rows.nth(0).getByRole('button').click();
  await rows.nth(1).getByRole('button').click();
  resolve({ removed: true });
  expect(invoke.mock.calls).toEqual([['permissions:removeSessionRule', { agentId: 'a', id: '1' }]]);
});

test.each([
  [{ allowed: false, chosen: true }, false, true, /workspace doesn’t allow it/],
  [{ allowed: true, chosen: true }, true, false, /interrupted less often/],
])('of a workspace and a person who want %j', async ({ allowed, chosen }, isOn, isLocked, hint) => {
  const settings = {
    commitAttribution: 'none',
    actionJudge: chosen,
    actionJudgeAllowed: allowed,
    hasActionJudge: true,
    etag: null,
  } as const;
  const page = await render(ActionJudge, { settings: read(settings), workspace: { ok: false } });
  const own = page.getByRole('switch');
  expect(own.elements()).toHaveLength(1);
  await expect.element(own).toHaveAttribute('aria-checked', String(isOn));
  expect(own.element().matches(':disabled')).toBe(isLocked);
  await expect.element(page.getByText(hint)).toBeVisible();
});
