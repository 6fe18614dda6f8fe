import { afterEach, expect, it, test, vi } from 'vitest';
import { translate } from '#lib/core/translate.svelte.ts';
import type { SharedItem } from './deviceAdapter.ts';
import { createPhoneAdapter } from './phoneAdapter.ts';
import type { PhonePlugins, ShellItem } from './phoneShell.ts';
import type { PhoneSystem } from './phoneSystem.ts';
import { webAdapter } from './webAdapter.ts';

afterEach(() => vi.restoreAllMocks());

/** A phone whose shell notes what it is asked for. */
function phone(system: PhoneSystem, items: ShellItem[] = []) {
  const asked = vi.fn();
  const heard = new Map<string, () => void>();
  const noting =
    <Answer>(name: string, answer: Answer) =>
    async (...input: unknown[]) => {
      asked(name, ...input);
      return answer;
    };
  const listening = async () => ({ remove: noting('remove', undefined) });
  const plugins: PhonePlugins = {
    launcher: { openUrl: noting('openUrl', { completed: false }) },
    app: { addListener: listening },
    share: { share: noting('share', {}) },
    writeCacheFile: noting('write', 'file:///cache/1'),
    addressOf: (path) => path,
    device: {
      openAppSettings: noting('settings', undefined),
      signOut: noting('signOut', undefined),
    },
    files: {
      saveAs: noting('saveAs', { saved: true }),
      copyText: noting('copyText', undefined),
      takeShared: async () => ({ items: items.splice(0) }),
      cancelShared: noting('cancelShared', undefined),
      addListener(event, callback) {
        heard.set(event, callback);
        return listening();
      },
    },
  };
  const load = vi.fn(async () => plugins);
  return { adapter: createPhoneAdapter(load, system), asked, heard, load };
}

it('is the web’s in a browser, and fetches nothing there', () => {
  const load = vi.fn();
  expect(createPhoneAdapter(load, null)).toBe(webAdapter);
  expect(load).not.toHaveBeenCalled();
});

it('saves under a name of its own on Android, and asks with the cleaned name', async () => {
  const { adapter, asked, load } = phone('android');
  adapter.saveFile('data:text/csv,a', '../my table?.csv');
  adapter.saveFile(new Blob(['b']), 'b');
  await vi.waitFor(() => expect(asked).toHaveBeenCalledTimes(4));
  const saved = asked.mock.calls.filter(([name]) => name === 'saveAs').map(([, file]) => file);
  expect(saved).toContainEqual({
    path: expect.stringMatching(/^dovrane-saves\/[\da-f-]{36}$/),
    name: 'my_table_.csv',
    type: 'text/csv',
  });
  expect(new Set(saved.map(({ path }) => path)).size).toBe(2);
  expect(asked).toHaveBeenCalledWith('write', expect.any(String), btoa('a'));
  expect(load).toHaveBeenCalledOnce();
});

it('shares the file itself on an iPhone', async () => {
  const { adapter, asked } = phone('ios');
  adapter.saveFile(new Blob(['a']), 'a.txt');
  const file = { title: 'a.txt', files: ['file:///cache/1'] };
  await vi.waitFor(() => expect(asked).toHaveBeenLastCalledWith('share', file));
  expect([adapter.onShareIn, adapter.signOut]).toEqual([null, null]);
});

it('says so when no app opens an address', async () => {
  const { adapter } = phone('ios');
  const error = translate('bridge.noAppOpened');
  expect(await adapter.openExternal('tel:1')).toEqual({ ok: false, error });
});

it('copies on Android only what the person has just asked for', async () => {
  const { adapter } = phone('android');
  vi.spyOn(navigator, 'userActivation', 'get').mockReturnValue({
    isActive: false,
    hasBeenActive: true,
  });
  await expect(adapter.copyText('a')).rejects.toThrow('a clipboard write outside a gesture');
});

it('takes what other apps share, also beside a file that cannot be read', async () => {
  const items = [
    { kind: 'file', path: 'data:text/plain,hello', name: 'a.txt', type: 'text/plain' },
    { kind: 'file', path: '/nothing/here?refused', name: 'b.txt' },
  ];
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const fetched = window.fetch;
  vi.spyOn(window, 'fetch').mockImplementation((input, init) =>
    String(input).startsWith('data:')
      ? fetched(input, init)
      : Promise.resolve(new Response('', { status: 404 })),
  );
  const { adapter, asked, heard } = phone('android', items);
  const received: SharedItem[] = [];
  const stop = adapter.onShareIn?.((shared) => received.push(...shared));
  await vi.waitFor(() => expect(received).toHaveLength(2));
  expect(received[1]).toEqual({ kind: 'refused', name: 'b.txt', why: 'unreadable' });
  const [first] = received;
  expect(first && 'file' in first && (await first.file.text())).toBe('hello');

  items.push({ kind: 'file', path: 'data:text/plain,later', name: 'c.txt' });
  heard.get('sharedIn')?.();
  await vi.waitFor(() => expect(received).toHaveLength(3));
  stop?.();
  stop?.();
  await vi.waitFor(() => expect(asked.mock.calls).toEqual([['remove'], ['cancelShared']]));
});

test.each([
  ['a script', 'javascript:alert(1)', 'bridge.noAppOpened'],
  ['what the browser blocks', 'https://example.org', 'bridge.popupBlocked'],
] as const)('opens no window for %s', async (_, address, key) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  expect(await webAdapter.openExternal(address)).toEqual({ ok: false, error: translate(key) });
  expect(open).toHaveBeenCalledTimes(key === 'bridge.popupBlocked' ? 1 : 0);
});
