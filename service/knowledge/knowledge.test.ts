import { rmSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { wordFile } from '../documents/wordFile.ts';
import { dataOfKilled, personAt, signIn, startTestService, type Person } from '../testService.ts';
import { searchBase } from './finding/search.ts';
import { testPdf } from './testFiles.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

async function newProject(name: string, customInstructions?: string) {
  const { id } = Object(await ada.json('POST', '/v1/projects', { name, customInstructions }));
  const base = Object(await ada.json('POST', `/v1/projects/${id}/knowledge-base`));
  return { id, baseId: String(base.id), sources: `/v1/knowledge-bases/${base.id}/sources` };
}

/** As a page hands a file over; gives the id of its source. */
async function bring(sources: string, name: string, content: string | Uint8Array, of = '') {
  const bytes = Buffer.from(content);
  const file = { name, mimeType: 'application/octet-stream', sizeBytes: bytes.length };
  const ticket = Object(await ada.json(of ? 'PUT' : 'POST', `${sources}${of && `/${of}`}`, file));
  const headers = { cookie: ada.cookie, ...ticket.headers };
  const put = await fetch(ticket.uploadUrl, { method: 'PUT', headers, body: bytes });
  expect(put.status).toBe(204);
  await ada.json('POST', `${sources}/${ticket.sourceId}/complete`);
  return String(ticket.sourceId);
}

const listed = async (sources: string, person = ada) =>
  Object(await person.json('GET', `${sources}?start=0&limit=25&sort=-createdAt`)).items;
const read = (sources: string, person = ada) =>
  expect
    .poll(async () =>
      (await listed(sources, person)).every(({ status }: { status: string }) =>
        ['indexed', 'failed'].includes(status),
      ),
    )
    .toBe(true);

async function answer(projectId: string, objective: string, locale = 'en', person = ada) {
  const { id: threadId } = Object(await person.json('POST', '/v1/threads', { projectId }));
  await person.json('POST', '/v1/runs', { threadId, objective, locale });
  const last = async () => Object(await person.json('GET', `/v1/thread/${threadId}/messages`))[0];
  await expect.poll(last).toMatchObject({ role: 'assistant' });
  return String((await last()).content);
}

it('answers from files of each kind, with the place, and says so when nothing stands there', async () => {
  const { id, baseId, sources } = await newProject('Trip', 'Be brief with parents.');
  const letter = '## Money\n\nTwenty euros are enough for an ice cream.';
  await bring(sources, 'notes.md', '# Rain\n\nWe visit the boat museum instead.');
  await bring(sources, 'old.txt', Buffer.from('Le d\xe9jeuner: pizza every Tuesday.', 'latin1'));
  await bring(sources, 'page.html', '<html><h1>Phones</h1><p>They lie in a box all day.</html>');
  await bring(sources, 'letter.docx', wordFile({ title: 'Letter', locale: 'en', text: letter }));
  const pdf = testPdf([
    ['Meals', 'Dinner at six.'],
    ['Illness', 'Parents pay for the journey home.'],
  ]);
  await bring(sources, 'handbook.pdf', pdf);
  await read(sources);
  expect(await listed(sources)).toMatchObject(
    ['handbook.pdf', 'letter.docx', 'page.html', 'old.txt', 'notes.md'].map((name) => ({
      name,
      status: 'indexed',
      lastError: null,
    })),
  );
  expect(await ada.json('GET', `/v1/projects/${id}/knowledge-base`)).toMatchObject({
    id: baseId,
    name: 'Trip',
    state: 'ready',
    sourceCount: 5,
  });
  for (const [question, place] of [
    ['What do we visit in the rain?', /boat museum[^]+\[notes\.md\]\(\/knowledge\/.+\), Rain/],
    ['Can you tell me when there is pizza?', /Le déjeuner: pizza every Tuesday[^]+old\.txt/],
    ['Where are the phones?', /in a box[^]+page\.html.+Phones/],
    ['How many euros does an ice cream cost?', /Twenty euros[^]+letter\.docx.+Money/],
    ['Who pays for the journey home?', /Parents pay[^]+handbook\.pdf.+, page 2, Illness/],
    ['Who won the championship yesterday?', /^I found nothing/],
  ] as const) {
    expect(await answer(id, question)).toMatch(place);
  }

  const { sql } = running.service.database;
  expect(
    sql.get`SELECT 1 FROM run_frames WHERE data LIKE '%keep to this: “Be brief with parents.”%'`,
  ).toBeDefined();

  // The agent of another project has read nothing of this.
  const other = await newProject('Secret');
  await bring(other.sources, 'a.md', 'Lanterns are in the cellar.');
  await read(other.sources);
  expect(await answer(other.id, 'Who pays for the journey home?')).toMatch(/^I found nothing/);
  const bob = await signIn(running, 'bob@example.org');
  expect((await bob.send('GET', sources)).status).toBe(404);

  const lanterns = () =>
    sql.all`SELECT rowid FROM passage_words WHERE passage_words MATCH 'lanterns'`;
  expect(lanterns()).toHaveLength(1);
  await ada.json('DELETE', `/v1/project/${other.id}`);
  expect(lanterns()).toEqual([]);
  expect((await ada.send('GET', other.sources)).status).toBe(404);
});

it('gives a file back to its owner, and refuses one that it would not read before it is sent', async () => {
  const { sources } = await newProject('Given back');
  const bytes = Buffer.from('Le d\xe9jeuner', 'latin1');
  const id = await bring(sources, 'Menu du midi.txt', bytes);
  const place = `${sources}/${id}/${encodeURIComponent('Menu du midi.txt')}`;
  const file = await ada.send('GET', place);
  expect(Buffer.from(await file.arrayBuffer())).toEqual(bytes);
  const bob = await signIn(running, 'bob@example.org');
  expect((await bob.send('GET', place)).status).toBe(404);
  const film = { name: 'film.mov', mimeType: 'video/quicktime', sizeBytes: 200_000_000 };
  expect(await ada.json('POST', sources, film)).toMatchObject({ reason: 'file_too_large' });
});

it('finds one version of a file at every moment while it is replaced', async () => {
  const { baseId, sources } = await newProject('Replaced');
  const version = (time: string) =>
    testPdf(Array.from({ length: 150 }, (_, at) => [`Day ${at}`, `The ferry leaves at ${time}.`]));
  const id = await bring(sources, 'times.pdf', version('seven'));
  await read(sources);
  const found = () => searchBase(running.service, baseId, 'When does the ferry leave?')[0]?.text;
  const heard = new Set([found()]);
  await bring(sources, 'times.pdf', version('nine'), id);
  while ((await listed(sources))[0].status !== 'indexed') {
    heard.add(found());
    await setTimeout(1);
  }
  heard.add(found());
  expect([...heard]).toEqual(['The ferry leaves at seven.', 'The ferry leaves at nine.']);

  // What cannot be read says so, and takes nothing away.
  await bring(sources, 'times.png', Buffer.from([0x89, 0, 1]), id);
  await read(sources);
  expect(await listed(sources)).toMatchObject([
    { id, name: 'times.png', status: 'failed', lastError: { code: 'unsupported' } },
  ]);
  expect(found()).toBe('The ferry leaves at nine.');
});

it('goes on after a killed service, and drops what was never completed', async () => {
  const { id, sources } = await newProject('Killed');
  const kept = await bring(sources, 'kept.md', 'The lighthouse opens at noon.');
  await read(sources);
  const half = { name: 'half.md', mimeType: '', sizeBytes: 3 };
  const { sourceId } = Object(await ada.json('POST', sources, half));
  await ada.json('PUT', `${sources}/${kept}`, half);
  expect(await ada.json('POST', `${sources}/${kept}/complete`)).toMatchObject({ status: 409 });
  const pages = Array.from({ length: 1000 }, (_, at) => [`Part ${at}`, `Number ${at}.`] as const);
  await bring(
    sources,
    'long.pdf',
    testPdf([...pages, ['Windmill', 'The windmill turns to the west.']]),
  );
  const state = async () => (await listed(sources))[0].status;
  await expect.poll(state, { interval: 5 }).toBe('extracting');

  const data = dataOfKilled(running);
  const again = await startTestService({ data });
  const sameAda = personAt(again.address, ada.cookie, ada.accountId);
  await read(sources, sameAda);
  expect(await answer(id, 'Where does the windmill turn?', 'en', sameAda)).toMatch(
    /to the west[^]+page 1001/,
  );
  expect(await answer(id, 'When does the lighthouse open?', 'en', sameAda)).toMatch(/at noon/);
  expect((await sameAda.send('POST', `${sources}/${sourceId}/complete`)).status).toBe(404);
  expect(await listed(sources, sameAda)).toHaveLength(2);
  await again.stop();
  rmSync(data, { recursive: true });
});
