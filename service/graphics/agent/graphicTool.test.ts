import { readDvgScene } from '@dovrane/engines/graphics/scene/readScene.ts';
import type { EditedScene } from '@dovrane/engines/graphics/scene/scene.ts';
import { afterEach, expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { startTestModel, type Reply } from '../../testModel.ts';
import { signIn, startTestService } from '../../testService.ts';
import { toldTool } from '../../runs/thinking/offeredTools.ts';
import { writeFile } from '../../threads/threadFiles.ts';
import { graphicTools } from './graphicTool.ts';

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0)) await end();
});

/** Ada in a conversation, whose agent follows examples or gets these answers of a model. */
async function begin(replies?: Reply[]) {
  const model = replies && (await startTestModel(() => replies.shift() ?? ['Done.']));
  const options = model ? { model: { address: model.address } } : {};
  const service = await startTestService({ instant: true, ...options });
  ends.push(service.stop, () => model?.stop());
  const ada = await signIn(service);
  const threadId = String(Object(await ada.json('POST', '/v1/threads', {})).id);
  const ask = async (objective: string, locale = 'en') => {
    const { id } = Object(await ada.json('POST', '/v1/runs', { threadId, objective, locale }));
    const status = async () => Object(await ada.json('GET', `/v1/run/${id}`)).status;
    await expect.poll(status, { timeout: 20_000 }).toBe('completed');
    const { events } = Object(await ada.json('GET', `/v1/run/${id}/events?limit=500`));
    return events as RunEvent[];
  };
  const drawing = async (id: unknown): Promise<EditedScene> => {
    const answer = await ada.send('GET', `/v1/library-artifacts/${id}/asset/canvas.json`);
    const read = readDvgScene(await answer.text());
    if (!read.ok) throw new Error(JSON.stringify(read.unreadable));
    return read.scene;
  };
  const place = { accountId: ada.accountId, threadId };
  return { model, service: service.service, ada, place, ask, drawing };
}

const madeIn = (events: readonly RunEvent[]) =>
  events.find(({ eventType }) => eventType === 'artifact.created')?.payload?.['artifactId'];

it('draws a poster and a diagram, board after board, and gives the poster other colours', async () => {
  const { ada, ask, drawing } = await begin();
  const told = await ask('Make a poster for the summer party');
  const id = madeIn(told);
  const written = told.flatMap(({ eventType, payload = {} }) =>
    eventType === 'artifact.writing.page' ? (payload['label'] ?? []) : [],
  );
  expect(written).toEqual(['Poster', 'Diagram']);
  const before = await drawing(id);
  expect(before.carry.artboards).toMatchObject([
    { x: 0, w: 794 },
    { x: 874, w: 1200 },
  ]);
  expect(before.shapes.find((shape) => shape.id === 'title')).toMatchObject({
    text: 'The summer party',
  });

  await ask('Make it green');
  const after = await drawing(id);
  const changed = after.shapes.filter((shape, at) => {
    return JSON.stringify(shape) !== JSON.stringify(before.shapes[at]);
  });
  expect(changed.map((shape) => shape.id)).toEqual(['sky', 'sun', 'hills', 'ground', 'date']);
  expect(changed[2]).toMatchObject({ fill: '#2d6a4f', kind: 'path' });
  const versions = await ada.json('GET', `/v1/library-artifacts/${id}/versions`);
  expect(versions).toHaveLength(2);
});

it('makes a plan with headings and a table', async () => {
  const { ask, drawing } = await begin();
  const { shapes } = await drawing(madeIn(await ask('Macht einen Plan auf einer Seite', 'de')));
  expect(shapes.find(({ id }) => id === 'goal')).toMatchObject({
    text: 'Ziel\n[Was am Ende anders ist, in einem Satz]',
    spans: [{ start: 0, end: 4, bold: true, fontSize: 30 }],
  });
  expect(shapes.find(({ id }) => id === 'tasks')).toMatchObject({
    cells: [[{ text: 'Aufgabe', spans: [{ start: 0, end: 7, bold: true }] }, {}, {}], {}, {}, {}],
  });
});

it('tells a model what is wrong with a shape, shows it the result, and changes what it names', async () => {
  const shapes = [{ id: 'box', kind: 'rect', x: 10, y: 20, w: 30, h: 40, fill: 'red' }];
  const board = { name: 'One', width: 200, height: 100, shapes };
  const photo = { id: 'photo', kind: 'image', x: 0, y: 0, w: 9, h: 9, href: 'sun.svg' };
  const { model, service, place, ask, drawing } = await begin([
    [
      {
        call: 'graphic',
        args: { title: 'Plan', boards: [{ ...board, shapes: [{ kind: 'rect' }] }] },
      },
    ],
    [{ call: 'graphic', args: { title: 'Plan', boards: [board, { ...board, name: 'Two' }] } }],
    [
      {
        call: 'graphic',
        args: { artifact: 'Plan', board: 2, shapes: [{ id: 'box-2', x: 50, fill: null }, photo] },
      },
    ],
    [{ call: 'graphic', args: { artifact: 'Plan' } }],
  ]);
  const svg = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><circle r="9"/></svg>';
  writeFile(service, place, 'sun.svg', svg);
  const { shapes: drawn } = await drawing(madeIn(await ask('Draw a plan')));
  expect(drawn).toMatchObject([
    { id: 'box', x: 10, fill: 'red' },
    { id: 'box-2', x: 330, y: 20, fill: 'none' },
    { id: 'photo', x: 280, href: expect.stringMatching(/^current\/m-\w{64}\.png$/) },
  ]);

  const [, afterFault, afterDrawing, , afterReading] = (model?.requests ?? []).map(({ messages }) =>
    JSON.stringify(messages.slice(-2)),
  );
  expect(afterFault).toContain('boards.0.shapes.0.x');
  expect(afterDrawing).toContain('data:image/jpeg;base64,');
  expect(afterReading).toContain('Board 2 “Two”, 200 × 100');
});

it('leaves a model room for what it is asked', () => {
  const told = JSON.stringify(toldTool('graphic', graphicTools.graphic));
  expect(told.length).toBeLessThanOrEqual(1_500);
});
