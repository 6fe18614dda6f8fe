import { afterEach, describe, expect, it } from 'vitest';
import type { HandedIn } from '../../area/area.ts';
import { MANNERS } from '../../modelManners.ts';
import { startTestModel, type ModelRequest, type Reply } from '../../testModel.ts';
import { signIn, startTestService } from '../../testService.ts';
import { findFile, writeFile } from '../../threads/threadFiles.ts';

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0)) await end();
});

/** Ada in a new conversation, whose agent's model answers so. */
async function begin(answer: (request: ModelRequest, index: number) => Reply, models?: object[]) {
  const model = await startTestModel(answer, models);
  const service = await startTestService({ model: { address: model.address } });
  ends.push(service.stop, model.stop);
  const ada = await signIn(service);
  const newThread = async (asked = {}) =>
    String(Object(await ada.json('POST', '/v1/threads', asked)).id);
  /** Asks, and gives the events of the run once that has ended. */
  const ask = async (threadId: string, objective: string, more = {}) => {
    const { id } = Object(await ada.json('POST', '/v1/runs', { threadId, objective, ...more }));
    const status = async () => Object(await ada.json('GET', `/v1/run/${id}`)).status;
    await expect.poll(status, { timeout: 10_000 }).toBe('completed');
    return JSON.stringify(await ada.json('GET', `/v1/run/${id}/events?limit=500`));
  };
  return { model, service, ada, newThread, ask };
}

const namesIn = (request: ModelRequest | undefined) =>
  request?.tools?.map((tool) => tool.function.name) ?? [];

const EARLY = ['read', 'write', 'tools'];

it('asks a first question in few words, however many areas there are', async () => {
  const { model, service, newThread, ask } = await begin(() => ['Hello.']);
  const { handedIn } = service.service;
  const offered = handedIn.flatMap(({ tools = {}, toolGroup }) =>
    Object.entries(tools).flatMap(([name, { played }]) =>
      played || toolGroup?.isFor ? [] : { name, toolGroup },
    ),
  );
  for (let more = 1; more <= 20; more += 1) {
    const toolGroup = { name: `things ${more}`, does: 'make, read, change and share them' };
    (handedIn as HandedIn[]).push({ ...handedIn.find(({ tools }) => tools?.['sheet']), toolGroup });
  }
  await ask(await newThread(), 'Hello');
  const [request] = model.requests;
  expect(JSON.stringify(request).length).toBeLessThanOrEqual(9_000);
  // Whatever is not there can be asked for.
  const there = new Set(namesIn(request));
  const list = request?.tools?.find((tool) => tool.function.name === 'tools')?.function;
  for (const { name, toolGroup } of offered) {
    if (!there.has(name)) expect(list?.['description']).toContain(toolGroup?.name ?? name);
  }
});

it('brings a group when the model asks, behind the others, for the whole conversation', async () => {
  const calls = ['workbooks', 'Presentations: make, read and change them', 'flying'];
  const { model, newThread, ask } = await begin((_, index) => {
    const group = calls[index];
    return group === undefined ? ['Done.'] : [{ call: 'tools', args: { group } }];
  });
  const threadId = await newThread();
  await ask(threadId, 'Sums and slides');
  await ask(threadId, 'Thanks');
  await ask(await newThread(), 'And here?');
  const [first, second, third, fourth, later, elsewhere] = model.requests.map(namesIn);
  expect(first).toEqual(expect.arrayContaining(EARLY));
  expect(second).toEqual([...(first ?? []), 'sheet', 'read_workbook', 'change_workbook']);
  expect(third?.slice(0, second?.length)).toEqual(second);
  expect(third).toContain('write_presentation');
  expect([fourth, later]).toEqual([third, third]);
  expect(elsewhere).toEqual(first);
  expect(model.requests[3]?.messages.at(-1)?.content).toMatch(/no such group.*presentations/s);
});

describe('before the model is asked', () => {
  const xlsx = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

  it.each<[string, string, object, string]>([
    ['an attached workbook', 'sums.xlsx', { mimeType: xlsx }, 'read_workbook'],
    ['no attached text', 'notes.md', { mimeType: 'text/markdown' }, ''],
  ])('joins what belongs to %s', async (_, name, about, joins) => {
    const { model, newThread, ask } = await begin(() => ['Well.']);
    const attachments = [{ name, size: 11, ...about }];
    await ask(await newThread(), 'What does the presentation say?', { attachments });
    const [names = []] = model.requests.map(namesIn);
    expect(names.slice(names.indexOf('tools') + 1)).toEqual(
      joins ? expect.arrayContaining([joins]) : [],
    );
    expect(names).not.toContain('write_presentation');
  });

  it('joins the search in the files of a project, and what notes its dates', async () => {
    const { model, service, ada, newThread, ask } = await begin(() => ['Well.']);
    const { id: projectId } = Object(await ada.json('POST', '/v1/projects', { name: 'Empty' }));
    await ask(await newThread({ projectId }), 'Hello');
    // Every new account has one with files.
    const example = service.service.database.sql.get`SELECT project_id AS id FROM knowledge_bases
      WHERE account_id = ${ada.accountId} AND project_id != ${String(projectId)}`;
    await ask(await newThread({ projectId: example?.['id'] }), 'Hello');
    const [empty, full] = model.requests.map(namesIn);
    expect(empty?.at(-1)).toBe('note_date');
    expect(full?.slice(-2)).toEqual(['note_date', 'knowledge_base_search']);
  });
});

it('carries out a call of what has not joined, or says how it is called', async () => {
  const replies: Reply[] = [
    [{ call: 'move_file', args: { src: 'a.md', dest: 'b.md' } }],
    [{ call: 'change_workbook', args: { cells: 'all' } }],
    ['Done.'],
  ];
  const { model, service, ada, newThread, ask } = await begin(() => replies.shift() ?? ['Well.']);
  const place = { accountId: ada.accountId, threadId: await newThread() };
  writeFile(service.service, place, 'a.md', 'one');
  await ask(place.threadId, 'Tidy up');
  expect(findFile(service.service, place, 'b.md')).toBeDefined();
  const [first, second, third] = model.requests.map(namesIn);
  expect(second).toEqual(first);
  expect(third).toContain('change_workbook');
  expect(model.requests[2]?.messages.at(-1)?.content).toMatch(/called so: \{.*"parameters"/s);
});

it('reads the beginning of each text that came with the words, where they are too long for it', async () => {
  const { model, service, ada, newThread, ask } = await begin(
    MANNERS.refusesLongQuestions(() => ['They are alike.']),
    [{ id: 'small' }],
  );
  const place = { accountId: ada.accountId, threadId: await newThread() };
  const attachments = ['a.md', 'b.md', 'c.md'].map((name) => {
    writeFile(service.service, place, name, `${name} begins.${' word'.repeat(2_300)}`);
    return { name, mimeType: 'text/markdown', size: 11_515 };
  });
  await ask(place.threadId, 'Are they alike?', { attachments });
  const { content = '' } = model.requests.at(-1)?.messages.at(-1) ?? {};
  expect(content).toMatch(/a\.md begins.*left out here.*b\.md begins.*c\.md begins.*alike\?$/s);
  expect(content.match(/<\/material/g)).toHaveLength(3);
});

it('learns a window that nobody names from the first refusal, and nobody reads of it', async () => {
  const reads = ['a.md', 'b.md', 'c.md'].map((path): Reply => [{ call: 'read', args: { path } }]);
  let answered = 0;
  const { model, service, ada, newThread, ask } = await begin(
    MANNERS.refusesLongQuestionsWithoutNumber((_, index) => {
      answered += 1;
      return reads[index] ?? ['They are alike.'];
    }),
    [{ id: 'small' }],
  );
  const place = { accountId: ada.accountId, threadId: await newThread() };
  for (const path of ['a.md', 'b.md', 'c.md']) {
    writeFile(service.service, place, path, 'word '.repeat(8_000));
  }
  expect(await ask(place.threadId, 'Compare them')).not.toContain('exception.caught');
  const refused = model.requests.length - answered;
  expect(refused).toBeGreaterThan(0);
  await ask(place.threadId, 'And now?');
  expect(model.requests.length - answered).toBe(refused);
});
