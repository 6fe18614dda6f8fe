import { rmSync } from 'node:fs';
import { afterEach, expect, it, vi } from 'vitest';
import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { startTestModel } from '../testModel.ts';
import { dataOfKilled, personAt, signIn, startTestService, type Person } from '../testService.ts';

let stops: (() => unknown)[] = [];
afterEach(async () => {
  for (const stop of stops.toReversed()) await stop();
  stops = [];
});

async function asked(objective: string, options: Parameters<typeof startTestService>[0]) {
  const running = await startTestService(options);
  stops.push(running.stop);
  const ada = await signIn(running);
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const run = await ada.json('POST', '/v1/runs', { threadId, objective, locale: 'en' });
  const runId: string = Object(run).id;
  const payloads = async (type: string) => {
    const answer = await ada.json('GET', `/v1/run/${runId}/events?limit=500`);
    const { events }: { events: RunEvent[] } = Object(answer);
    return events.filter(({ eventType }) => eventType === type).map(({ payload = {} }) => payload);
  };
  return { running, ada, runId, payloads };
}

/** The headings of the file, with what is known of it. */
async function readWritten(ada: Person, [created, ...others]: Record<string, unknown>[]) {
  expect(others).toEqual([]);
  const address = `/v1/library-artifacts/${created?.['artifactId']}`;
  const { metadata, files } = Object(await ada.json('GET', `${address}/manifest`));
  expect(files).toHaveLength(1);
  const answer = await ada.send('GET', `${address}/asset/${metadata.primaryFile}`);
  const document = CrdtEditor.fromDocx(new Uint8Array(await answer.arrayBuffer()));
  const headings: { text: string }[] = JSON.parse(document.headingsJson());
  return {
    headings: headings.map(({ text }) => text),
    writing: Object(await ada.json('GET', address)).writing,
    versions: await ada.json('GET', `${address}/versions`),
  };
}

it('grows section by section, and a file that opens is left when somebody stops it', async () => {
  const { ada, runId, payloads } = await asked('Write a Word report on tides', { instant: false });
  const pages = () => payloads('artifact.writing.page');
  await vi.waitFor(async () => expect(await pages()).toHaveLength(2), 20_000);
  expect(await readWritten(ada, await payloads('artifact.created'))).toMatchObject({
    headings: ['In brief', 'How we went about it'],
    writing: 'building',
  });
  await ada.send('POST', `/v1/run/${runId}/stop`);
  await vi.waitFor(async () => expect(await payloads('run.canceled')).toHaveLength(1));
  const left = await readWritten(ada, await payloads('artifact.created'));
  expect(left).toMatchObject({ writing: 'interrupted', versions: [{ writing: 'unfinished' }] });
  expect(left.headings).toHaveLength((await pages()).length);
});

it('writes each section once when the service was killed in between', async () => {
  const { running, ada, payloads } = await asked('A Word report on tides', { instant: false });
  const created = () => payloads('artifact.created');
  await vi.waitFor(async () => expect(await payloads('artifact.writing.page')).toHaveLength(2));
  const data = dataOfKilled(running);
  stops.push(() => rmSync(data, { recursive: true }));
  const again = await startTestService({ data });
  stops.push(again.stop);
  const same = personAt(again.address, ada.cookie, ada.accountId);
  await vi.waitFor(async () => {
    const { headings, writing } = await readWritten(same, await created());
    expect([writing, headings.length, new Set(headings).size]).toEqual([null, 8, 8]);
  });
});

it('goes on in the same file when a model writes it in several calls, and leaves one version', async () => {
  const write = (text: string, more: boolean) => [
    { call: 'write_word_document', args: { title: 'Tides', text, more } },
  ];
  const replies = [
    write('# Tides\n\n## One\n\nA[^1] ![x](x.png)\n\n[^1]: Note', true),
    write('## Two\n\nB\n\n### Three', false),
    ['Done.'],
  ];
  const model = await startTestModel((_, index) => replies[index] ?? ['Done.']);
  stops.push(model.stop);
  const { ada, payloads } = await asked('Tides in Word', { model: { address: model.address } });
  await vi.waitFor(async () => expect(await payloads('run.completed')).toHaveLength(1));
  expect(await readWritten(ada, await payloads('artifact.created'))).toMatchObject({
    headings: ['One', 'Two', 'Three'],
    writing: null,
    versions: [{ writing: null, by: { kind: 'agent' } }],
  });
  expect(JSON.stringify(model.requests[1])).toContain('There is no picture “x.png”');
});
