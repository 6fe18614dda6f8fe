import '@dovrane/ui/styles.css';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { BridgeEvents } from '#lib/bridge/access/bridgeEvents.ts';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import { speak } from '#lib/shell/testTexts.ts';
import LostEditStrip from './LostEditStrip.svelte';

const goto = vi.hoisted(() => vi.fn());
vi.mock('$app/navigation', () => ({ goto }));

let host: BridgeEvents;
let calls: unknown[];

beforeAll(() => speak('en'));
beforeEach(() => {
  host = new BridgeEvents();
  calls = [];
  goto.mockClear();
  window.dovrane = {
    invoke: typedInvoke(async (...call) => void calls.push(call)),
    on: (event, callback) => host.on(event, callback),
    once: (event, callback) => host.once(event, callback),
    platform: 'linux',
    getPathForFile: () => '',
  };
});

const edit = (localId: string, name?: string) => ({
  domain: 'threads',
  localId,
  ...(name === undefined ? {} : { name }),
  deleted: false,
  words: [],
});
const strips = () =>
  page
    .getByRole('status')
    .elements()
    .map((strip) => strip.textContent.trim());

test('an edit told again takes its place, and is shown again after it was hidden', async () => {
  await render(LostEditStrip, { kept: [edit('1', 'Tea'), edit('2', 'Coffee')] });
  host.emit('sync:lostEdit', edit('1', 'Green tea'));
  await expect.element(page.getByText(/Green tea/)).toBeVisible();
  expect(strips()).toEqual([
    expect.stringContaining('Green tea'),
    expect.stringContaining('Coffee'),
  ]);

  await page.getByRole('button', { name: 'Hide' }).first().click();
  await expect.element(page.getByText(/Green tea/)).not.toBeInTheDocument();
  host.emit('sync:lostEdit', edit('1', 'Green tea'));
  await expect.element(page.getByText(/Green tea/)).toBeVisible();
});

test('what an edit contained can be read, and taken back where its object still exists', async () => {
  const gone = { ...edit('2'), deleted: true, words: ['Two cups', 'of milk'] };
  await render(LostEditStrip, { kept: [edit('a b', 'Tea'), gone] });
  const see = page.getByRole('button', { name: 'View' });
  await see.nth(1).click();
  await expect.element(page.getByRole('listitem').nth(1)).toHaveTextContent('of milk');
  await expect.element(page.getByRole('button', { name: 'Take it back' })).not.toBeInTheDocument();
  await page.getByRole('button', { name: 'Let it go' }).click();
  await expect.element(page.getByText(/deleted elsewhere/)).not.toBeInTheDocument();
  expect(goto).not.toHaveBeenCalled();

  await see.click();
  await page.getByRole('button', { name: 'Take it back' }).click();
  await vi.waitFor(() => expect(goto).toHaveBeenCalledWith('/thread/a%20b'));
  expect(calls).toEqual([
    ['sync:letGoLostEdit', { domain: 'threads', localId: '2' }, undefined],
    ['sync:takeBackLostEdit', { domain: 'threads', localId: 'a b' }, undefined],
  ]);
  expect(strips()).toEqual([]);
});
