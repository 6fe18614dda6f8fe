import { setTimeout } from 'node:timers/promises';
import { documentOf } from '@dovrane/engines/document/samples/documentOf.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { newWorkbook } from '@dovrane/engines/sheets/newWorkbook.ts';
import { writeZip } from '@dovrane/engines/office/zip.ts';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { RoomSocket } from '#lib/collab/roomSocket.ts';
import { makeArtifact } from './artifacts/artifacts.ts';
import { sitDown, type TestPage } from './collab/testPage.ts';
import { keepContent } from './common/contents.ts';
import { startTestModel, type Said, type TestModel } from './testModel.ts';
import { signIn, startTestService, type Person } from './testService.ts';

startTogether();
let model: TestModel;
let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let bob: TestPage;
/** What the agent does first. Others ask the model too, such as whoever looks for what to remember. */
let call: Said;

beforeAll(async () => {
  model = await startTestModel(({ messages, tools = [] }) => {
    const isFirst = tools.length > 0 && messages.at(-1)?.role === 'user';
    return [isFirst ? call : 'Done.'];
  });
  running = await startTestService({ model: { address: model.address } });
  ada = await signIn(running);
  bob = await sitDown(running, RoomSocket, { email: 'bob@example.org' });
  await vi.waitFor(() => expect(bob.told).toEqual(['adopt']));
  // The first run of all takes longest.
  await letWork('LS', { path: '/' });
});
afterAll(async () => {
  bob.close();
  await running.stop();
  model.stop();
});

/** What the service itself does while a key is on its way, in milliseconds: a busy computer makes everybody wait. */
async function typeOne(): Promise<number> {
  const before = process.threadCpuUsage();
  bob.write('a');
  while (!bob.socket.storedAll()) await setTimeout(1);
  const { user, system } = process.threadCpuUsage(before);
  return (user + system) / 1000;
}

function store(name: string, bytes: Uint8Array): string {
  return makeArtifact(running.service, {
    ownerId: ada.accountId,
    kind: 'document',
    title: name,
    files: [{ path: name, sha256: keepContent(running.service, bytes), size: bytes.length }],
    metadata: { primaryFile: name },
  }).id;
}

const entry = (name: string, text: string | Buffer) => ({
  name,
  content: { bytes: Buffer.from(text) },
});
/** 30 MB of nothing, in 30 kB. */
const endless = () =>
  writeZip([
    entry('[Content_Types].xml', '<Types/>'),
    entry('xl/worksheets/sheet1.xml', Buffer.alloc(30_000_000, ' ')),
  ]);
const manyCells = () => {
  const row = Array.from({ length: 100 }, (_, value) => ({ value }));
  return newWorkbook([{ name: 'Cells', rows: Array.from({ length: 5000 }, () => row) }]);
};
const largeTable = () => {
  const cell = '<w:tc><w:p><w:r><w:t>Cell</w:t></w:r></w:p></w:tc>';
  return documentOf(`<w:tbl>${`<w:tr>${cell.repeat(200)}</w:tr>`.repeat(500)}</w:tbl>`);
};
/** In milliseconds: 25 on a quiet computer, and some 110 beside hundreds of other tests. What holds people up takes seconds. */
const LONGEST_WAIT = 250;
const changes = [{ cell: 'A1', value: 'New' }];

/** An agent uses a tool, from its first word to its last. */
async function letWork(tool: string, args: object): Promise<string> {
  call = { call: tool, args };
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const asked = { threadId, objective: 'Look', locale: 'en' };
  const { id } = Object(await ada.json('POST', '/v1/runs', asked));
  const status = async () => Object(await ada.json('GET', `/v1/run/${id}`)).status;
  await vi.waitFor(async () => expect(await status()).toBe('completed'), 100_000);
  const answers = model.requests.flatMap(({ messages }) =>
    messages.flatMap(({ role, content }) => (role === 'tool' ? content : [])),
  );
  return answers.at(-1) ?? '';
}

it.each<[file: string, make: () => Uint8Array, tool: string, args: object, told: string]>([
  ['a workbook without end.xlsx', endless, 'read_workbook', {}, 'cannot be read'],
  ['half a million cells.xlsx', manyCells, 'read_workbook', {}, 'Sheet “Cells”'],
  ['cells that change.xlsx', manyCells, 'change_workbook', { changes }, 'is changed'],
  ['a large table.docx', largeTable, 'read_word_document', {}, '500 × 200'],
])(
  'nobody’s key waits for an agent at work on %s',
  // What is tried here takes seconds each time; a busy computer stumbles now and then.
  { retry: 2 },
  async (file, make, tool, args, told) => {
    const artifact = store(file, make());
    const waits: number[] = [];
    const done = new AbortController();
    const typing = async () => {
      while (!done.signal.aborted) waits.push(await typeOne());
    };
    const typed = typing();
    const answer = await letWork(tool, { artifact, ...args }).finally(() => done.abort());
    await typed;
    expect(answer).toContain(told);
    expect(Math.max(...waits)).toBeLessThan(LONGEST_WAIT);
  },
);
