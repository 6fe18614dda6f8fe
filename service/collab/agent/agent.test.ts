import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, it, vi } from 'vitest';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { runsOf, undoRun } from '@dovrane/engines/together/runs.ts';
import { offsetOf } from '@dovrane/engines/together/table.ts';
import type { CommentRecord } from '#lib/bridge/wire/comments.ts';
import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import { RoomSocket } from '#lib/collab/roomSocket.ts';
import type { RunningService } from '../../startService.ts';
import { startTestModel } from '../../testModel.ts';
import { dataOfKilled, startTestService, type Person } from '../../testService.ts';
import { sitDown as openPage, type TestPage } from '../testPage.ts';

startTogether();
let stops: (() => unknown)[] = [];
afterEach(async () => {
  for (const stop of stops.toReversed()) await stop();
  stops = [];
});

async function sitDown(running: RunningService, email: string) {
  const page = await openPage(running, RoomSocket, { email });
  stops.push(page.close);
  return page;
}

async function started(options: Parameters<typeof startTestService>[0]) {
  const running = await startTestService(options);
  let stopping: Promise<void> | undefined;
  const stop = () => (stopping ??= running.stop());
  stops.push(stop);
  return { ...running, stop };
}

/** Ada and Bob at a table, and the agent not there yet. */
async function atTable(options: Parameters<typeof startTestService>[0] = {}) {
  const running = await started(options);
  const pages = await Promise.all([
    sitDown(running, 'ada@example.org'),
    sitDown(running, 'bob@example.org'),
  ]);
  const [ada, bob] = pages;
  await vi.waitFor(() => pages.forEach((page) => expect(page.text()).toMatch(/garden/)));
  return { running, ada, bob };
}

const address = `/v1/library-artifacts/${SHARED_TABLE.id}/comments`;
const ask = ({ person }: TestPage, words: string) =>
  person.json('POST', address, {
    clientId: crypto.randomUUID(),
    body: `@Dovrane ${words}`,
    mentions: [{ kind: 'agent' }],
  });
const answer = async (person: Person) => {
  const look = async () => {
    const { comments } = (await person.json('GET', address)) as { comments: CommentRecord[] };
    return comments.find(({ parentId }) => parentId !== null);
  };
  await vi.waitFor(async () => expect(await look()).toBeDefined(), 20_000);
  return look();
};
const equal = (ada: TestPage, bob: TestPage) =>
  vi.waitFor(() => expect(ada.text()).toBe(bob.text()));

it('writes while people do, and its run is taken back once from two pages at once', async () => {
  const { ada, bob } = await atTable();
  const before = ada.text();
  expect(await ask(ada, 'Water the beans')).toMatchObject({ agent: { handedOver: true } });
  await vi.waitFor(() => expect(bob.text()).toMatch(/## Water/));
  bob.write('Bob was here. ');
  const said = await answer(bob.person);
  expect(said).toMatchObject({ author: { name: 'Agent for Ada' } });
  expect(said?.body).toMatch(/^I’ve added “Water the beans”/);
  await equal(ada, bob);
  expect(ada.text()).toMatch(/^Bob was here\. [^]*\n## Water the beans\n\n- What we know:\n/);

  const carets = bob.seen.flatMap(({ name, kind, caret }) => {
    expect({ name, kind }).toEqual({ name: 'Dovrane', kind: 'agent' });
    return caret ? (offsetOf(bob.table, caret.head) ?? []) : [];
  });
  expect(carets.length).toBeGreaterThan(5);
  expect(carets).toEqual(carets.toSorted((a, b) => a - b));

  const [run] = runsOf(ada.table);
  expect(run).toMatchObject({ by: 'Dovrane (Ada)', undone: false });
  const undone = [ada, bob].map(({ table }) => undoRun(table, run?.key ?? ''));
  expect(undone).toEqual([true, true]);
  await equal(ada, bob);
  expect(ada.text()).toBe(`Bob was here. ${before}`);
});

it('stops when its words are taken back while it writes, and says so', async () => {
  const { ada, bob } = await atTable({ instant: false });
  const before = ada.text();
  await ask(ada, 'Water the beans');
  await vi.waitFor(() => expect(bob.text()).toMatch(/## Water the/));
  undoRun(bob.table, runsOf(bob.table)[0]?.key ?? '');
  expect((await answer(ada.person))?.body).toMatch(/taken back/);
  await equal(ada, bob);
  expect(ada.text()).toBe(before);
});

it.each(['killed', 'stopped'])('goes on with its sentence when the service was %s', async (how) => {
  const folder = mkdtempSync(join(tmpdir(), 'dovrane-test-'));
  stops.push(() => rmSync(folder, { recursive: true }));
  const { running, ada } = await atTable({ instant: false, data: folder });
  await ask(ada, 'Water the beans');
  await vi.waitFor(() => expect(ada.text()).toMatch(/What we/));
  const data = how === 'killed' ? dataOfKilled(running) : folder;
  if (how === 'stopped') await running.stop();
  else stops.push(() => rmSync(data, { recursive: true }));

  const bob = await sitDown(await started({ data }), 'bob@example.org');
  stops.push(bob.close);
  expect(await answer(bob.person)).toMatchObject({ body: expect.stringMatching(/^I’ve added/) });
  const section =
    '\n## Water the beans\n\n- What we know:\n- What is still open:\n- Who does it, and by when:\n';
  await vi.waitFor(() => expect(bob.text()?.split(section)).toEqual([expect.any(String), '']));
  expect(bob.text()?.match(/Water the/g)).toHaveLength(1);
});

it('answers a question with what the text says', async () => {
  const { ada } = await atTable();
  await ask(ada, 'Where do the beans go?');
  expect((await answer(ada.person))?.body).toMatch(/\n- Beans along the fence$/);
  expect(runsOf(ada.table)).toEqual([]);
});

it('lets a model do the same', async () => {
  const model = await startTestModel((_, index) => {
    const { id: artifact } = SHARED_TABLE;
    const [, comment = ''] =
      /thread of comments ([\w-]+)/.exec(JSON.stringify(model.requests[0])) ?? [];
    const calls = [
      { call: 'read_shared_text', args: { artifact } },
      {
        call: 'write_shared_text',
        args: { artifact, replaces: 'Beans along the fence', text: 'Beans and 😀 along the wall' },
      },
      { call: 'answer_comment', args: { artifact, comment, text: 'They stand at the wall now.' } },
    ];
    return [calls[index] ?? 'Done.'];
  });
  stops.push(model.stop);
  const { ada, bob } = await atTable({ model: { address: model.address } });
  await ask(ada, 'Move the beans to the wall, and add a smile');
  expect((await answer(bob.person))?.body).toBe('They stand at the wall now.');
  await equal(ada, bob);
  expect(ada.text()).toMatch(/^- Beans and 😀 along the wall$/m);
  expect(model.requests[1]?.messages.at(-1)?.content).toMatch(/Who waters in July/);
  expect(undoRun(ada.table, runsOf(ada.table)[0]?.key ?? '')).toBe(true);
  expect(ada.text()).toMatch(/^- Beans along the fence$/m);
});
