import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createPendingWriter } from '#lib/bridge/saving/pendingWriter.ts';
import { FileSaving } from './fileSaving.svelte.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('stores nothing over the text of others before the person has decided', async () => {
  const bytes = new TextEncoder().encode('mine');
  const put = vi.fn(async () => ({ kind: 'ok', etag: 'mine', changed: true }) as const);
  const saving = new FileSaving({
    file: 'deck',
    transport: { mediaUrl: (path) => path, readAsset: async () => bytes },
    writer: (told) => createPendingWriter({ ...told, put }),
    canWrite: () => true,
    getBytes: async () => bytes,
    getLastBytes: () => bytes,
    open: () => {},
  });
  saving.changed();
  saving.conflict = { etag: 'theirs' };
  await vi.advanceTimersByTimeAsync(60_000);
  expect(put).not.toHaveBeenCalled();
  await saving.keepMine();
  expect(put).toHaveBeenCalledExactlyOnceWith(bytes, 'theirs', []);
});
