import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { setThreadMemory, threadMemoryMenu } from './threadMemory.svelte.ts';

const labels = {
  title: 'Memories',
  on: 'On',
  off: 'Off',
  offInSettings: 'Off in the settings',
  heldBy: (who: string | null) => `Off by ${who}`,
};
const invoke = vi.fn();

beforeEach(() => vi.stubGlobal('window', { dovrane: { invoke } }));
afterEach(() => {
  vi.unstubAllGlobals();
  invoke.mockReset();
});

const menuOf = (threadId: string, person = true) =>
  threadMemoryMenu({ person, threadId }, labels, () => {});
const checkedIn = (threadId: string) => menuOf(threadId)?.choices.find((one) => one.checked)?.id;

test('a choice shows at once, and goes back when it fails', async () => {
  invoke.mockRejectedValue(new BridgeError({ kind: 'network', message: '' }));
  const choosing = setThreadMemory('t1', false);
  expect(checkedIn('t1')).toBe('off');
  expect(await choosing).toBe('failed');
  expect(checkedIn('t1')).toBe('on');
});

test('memory that somebody else keeps off cannot be switched on', async () => {
  const details = { reason: 'memory-off-held-by-another' };
  invoke.mockImplementation(async (channel: string) => {
    if (channel === 'thread:memory')
      return { memoryEnabled: false, mayEnable: false, offBy: 'Ada' };
    throw new BridgeError({ kind: 'forbidden', message: '', details });
  });
  expect(await setThreadMemory('t2', true)).toBe('held');
  const menu = menuOf('t2');
  expect(menu?.onChoose).toBeUndefined();
  expect(menu?.choices).toEqual([
    { id: 'on', label: 'On', disabled: true, reason: 'Off by Ada' },
    { id: 'off', label: 'Off', checked: true },
  ]);
});

test('who has memory off in the settings has nothing to choose', () => {
  expect(menuOf('t3', false)?.choices[0]).toMatchObject({ reason: 'Off in the settings' });
  expect(menuOf('t3', false)?.onChoose).toBeUndefined();
});
