import { expect, test } from 'vitest';
import { uploadKnowledgeSource, type SourceUploadSteps } from './uploadKnowledgeSource.ts';

/** Notes what is asked of the service; `put` does what the test wants. */
function stepsWith(put: () => Promise<void>, told: string[]): SourceUploadSteps {
  const note = async (said: string) => void told.push(said);
  return {
    ensure: async () => 'base',
    async ticket(baseId, { mimeType, sizeBytes }) {
      await note(`ticket ${baseId} ${mimeType} ${sizeBytes}`);
      return { sourceId: 'new', uploadUrl: '/there', headers: {} };
    },
    put,
    complete: (baseId, sourceId) => note(`complete ${baseId} ${sourceId}`),
    discard: (baseId, sourceId) => note(`discard ${baseId} ${sourceId}`),
  };
}

const TICKET = 'ticket base application/octet-stream 3';

test.each<[string, (stop: AbortController) => Promise<void>, string | undefined, string[]]>([
  ['arrives', async () => {}, undefined, [TICKET, 'complete base new']],
  ['breaks off', () => Promise.reject(new Error('cut')), undefined, [TICKET, 'discard base new']],
  ['breaks off in the place of another', () => Promise.reject(new Error('cut')), 'old', [TICKET]],
  [
    'is stopped once all of it was sent',
    async (stop) => stop.abort(),
    undefined,
    [TICKET, 'discard base new'],
  ],
])('a file that %s', async (_, put, replaces, expected) => {
  const told: string[] = [];
  const stop = new AbortController();
  const file = new File(['abc'], 'notes');
  const steps = stepsWith(() => put(stop), told);
  const upload = uploadKnowledgeSource(steps, null, file, file, () => {}, stop.signal, {
    replaces,
  });
  const settled = await upload.then(
    () => true,
    () => false,
  );
  expect(told).toEqual(expected);
  expect(settled).toBe(expected.includes('complete base new'));
});
