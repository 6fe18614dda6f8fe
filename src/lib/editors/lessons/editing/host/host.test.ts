import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { seedLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { expect, test, vi } from 'vitest';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { SessionExpiredError } from '#lib/collab/syncTickets.ts';
import { FlowSaving } from './flowSaving.svelte.ts';
import { loadFlowDocument } from './loadFlowDocument.ts';

startTogether();

const paragraph = (text: string) => ({ type: 'paragraph', props: { text } });
const bytes = (value: unknown) =>
  new TextEncoder().encode(typeof value === 'string' ? value : JSON.stringify(value));
const flow = { title: 'Bees', sections: [{ id: 'a', title: 'A', blocks: [paragraph('One')] }] };
const written = { ...flow, title: 'As recorded' };

const reading = (files: Record<string, unknown>) => ({
  readAsset: async (path: string) => (path in files ? bytes(files[path]) : null),
});

test.each<[string, Record<string, unknown>, object]>([
  [
    'its own file',
    { 'current/flow.json': flow },
    {
      ok: true,
      from: 'projection',
      entry: 'current/flow.json',
      etag: expect.stringMatching(/^\w{64}$/),
    },
  ],
  [
    'the file that its manifest names',
    {
      'dovrane-manifest.json': { entry: 'old.json' },
      'old.json': { meta: { theme: 'nature' }, flow },
    },
    { ok: true, entry: 'old.json', etag: null, flow: { id: 'x', theme: 'nature' } },
  ],
  [
    'its record',
    { 'current/flow.json': flow, 'current/flow.dvo': written },
    { ok: true, from: 'record', flow: { title: 'As recorded' } },
  ],
  [
    'its own file, beside an empty lesson',
    { 'current/flow.json': flow, 'current/flow.dvo': { sections: [] } },
    { ok: true, from: 'projection', flow: { title: 'Bees' } },
  ],
  [
    'its own file, beside a damaged record',
    { 'current/flow.json': flow, 'current/flow.dvo': '{' },
    { ok: true, from: 'projection' },
  ],
  ['nothing', {}, { ok: false, reason: 'unreadable' }],
  ['no lesson', { 'current/flow.json': '[' }, { ok: false, reason: 'noLesson' }],
])('a lesson is read from %s', async (_, files, loaded) => {
  const decodeRecord = (record: Uint8Array) => JSON.parse(new TextDecoder().decode(record));
  expect(await loadFlowDocument(reading(files), { docId: 'x', decodeRecord })).toMatchObject(
    loaded,
  );
});

test('an empty record counts as none, and a sign-in that has ended is told', async () => {
  const files = { 'current/flow.json': flow, 'current/flow.dvo': '' };
  expect(await loadFlowDocument(reading(files), { docId: 'x' })).not.toHaveProperty('dvo');
  const readAsset = () => Promise.reject(new SessionExpiredError());
  const failed = await loadFlowDocument({ readAsset }, { docId: 'x' });
  expect(failed).toMatchObject({ ok: false, reason: 'transport', expired: true });
});

test('without a room, a refused save takes in what others have stored, and goes out again', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('document', { visibilityState: 'visible' });
  const crdt = new FlowCrdt(seedLesson(flow));
  const file = { text: JSON.stringify(flow) };
  const etag = await sha256Hex(bytes(file.text));
  const room = {
    held: crdt,
    unstored: [] as Uint8Array[],
    state: 'local' as const,
    stores: false,
    async storeAlone<Answer extends { ok: boolean }>(write: () => Promise<Answer>) {
      const answer = await write();
      if (answer.ok) room.unstored = [];
      return answer;
    },
  };
  crdt.document.onPiece((piece) => room.unstored.push(piece));
  const saving = new FlowSaving({
    room,
    etag,
    files: { readAsset: async () => bytes(file.text) },
    async put(sent, known) {
      const now = await sha256Hex(bytes(file.text));
      if (known !== now) return { kind: 'conflict', etag: now };
      file.text = new TextDecoder().decode(sent);
      return { kind: 'ok', etag: await sha256Hex(new Uint8Array(sent)), changed: true };
    },
  });
  saving.look();
  const [section] = flow.sections;
  file.text = JSON.stringify({
    ...flow,
    sections: [{ ...section, blocks: [paragraph('One'), paragraph('By others')] }],
  });
  crdt.updateBlockProps('a', 0, { text: 'One of mine' });
  saving.look();
  await vi.waitFor(async () => {
    await vi.advanceTimersByTimeAsync(1000);
    expect(saving.status).toBe('saved');
  });
  const stored = JSON.parse(file.text);
  expect(stored.sections[0].blocks).toEqual([paragraph('One of mine'), paragraph('By others')]);
  expect(crdt.flow.sections).toEqual(stored.sections);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
