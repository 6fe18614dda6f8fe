import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { LARGEST_FILE } from '#lib/bridge/files/blobRoutes.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { pendingUploadsOf, removePending } from './pendingUploads.svelte.ts';
import { uploadFiles, uploadsArrived } from './uploadFiles.ts';

const platform = vi.hoisted(() => ({ isDesktop: false }));
vi.mock('#lib/core/platform.ts', async (original) => ({
  ...(await original<object>()),
  get isDesktop() {
    return platform.isDesktop;
  },
}));

const attachmentOf = (name: string) => ({ name, mimeType: 'text/plain', size: 1 });
const invoke = vi.fn();

beforeAll(() => speak('en'));
beforeEach(() => {
  invoke.mockReset();
  invoke.mockImplementation(async (_, { name }) => ({ ok: true, attachment: attachmentOf(name) }));
  const getPathForFile = ({ name }: File) => (name === 'pasted.png' ? '' : `/home/ada/${name}`);
  const dovrane = { invoke, on: () => () => {}, getPathForFile };
  vi.stubGlobal('window', { dovrane, addEventListener() {} });
});
afterEach(() => {
  platform.isDesktop = false;
  vi.unstubAllGlobals();
});

/** The composer of a conversation, and what it is told. */
function composer() {
  const attached: string[] = [];
  const notes: string[] = [];
  return {
    attached,
    notes,
    threadId: crypto.randomUUID(),
    attach: ({ name }: { name: string }) => void attached.push(name),
    note: (text: string) => void notes.push(text),
  };
}

it('attaches what can be uploaded, and keeps the rest with the reasons', async () => {
  const film = new File(['a'], 'film.mp4');
  Object.defineProperty(film, 'size', { value: LARGEST_FILE + 1 });
  const folder = new File([''], 'holidays');
  folder.arrayBuffer = () => Promise.reject(new DOMException('gone', 'NotFoundError'));
  const to = composer();
  const files = [film, folder, new File(['a'], 'a.txt')];
  expect(await uploadFiles(to.threadId, null, files, to)).toBe(false);
  expect(to.attached).toEqual(['a.txt']);
  expect(invoke).toHaveBeenCalledOnce();
  expect(to.notes).toEqual([
    expect.stringMatching(/^film\.mp4 couldn’t be uploaded: it’s larger than 500\sMB\.$/),
    'holidays couldn’t be uploaded: it can’t be read. Folders can’t be attached.',
  ]);
  const kept = pendingUploadsOf(to.threadId);
  expect(kept.map(({ name, state }) => [name, state])).toEqual([
    ['film.mp4', 'failed'],
    ['holidays', 'failed'],
  ]);
  expect(await uploadsArrived(null, to)).toBe(false);
  removePending(kept.map(({ id }) => id));
  expect(await uploadsArrived(null, to)).toBe(true);
});

it('lets go of a file that is taken out on its way', async () => {
  const to = composer();
  const first = Promise.withResolvers<object>();
  invoke.mockReturnValueOnce(first.promise);
  const files = [new File(['a'], 'a.txt'), new File(['b'], 'b.txt')];
  const uploading = uploadFiles(to.threadId, null, files, to);
  await vi.waitFor(() => expect(invoke).toHaveBeenCalledOnce());
  removePending(pendingUploadsOf(to.threadId).flatMap(({ id, name }) => (name < 'b' ? [id] : [])));
  expect(invoke.mock.lastCall?.[2].signal.aborted).toBe(true);
  first.resolve({ ok: true, attachment: attachmentOf('a.txt') });
  expect(await uploading).toBe(true);
  expect(to.attached).toEqual(['b.txt']);
});

it('leaves files on the person’s disk to the desktop’s shell', async () => {
  platform.isDesktop = true;
  invoke.mockImplementation(async (channel, { name = 'a.txt' }) =>
    channel === 'file:uploadFromPaths'
      ? [attachmentOf(name)]
      : { ok: true, attachment: attachmentOf(name) },
  );
  const to = composer();
  const files = [new File(['a'], 'a.txt'), new File(['b'], 'pasted.png')];
  await uploadFiles(to.threadId, 'p1', files, to);
  expect(to.attached).toEqual(['a.txt', 'pasted.png']);
  const { threadId } = to;
  const fromDisk = { threadId, projectId: 'p1', filePaths: ['/home/ada/a.txt'] };
  expect(invoke.mock.calls).toEqual([
    ['file:uploadFromPaths', fromDisk],
    ['attachment:upload', expect.objectContaining({ name: 'pasted.png' })],
  ]);
});
