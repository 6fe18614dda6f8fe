import { readDeck } from '@dovrane/engines/deck/read/readDeck.ts';
import { recordIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { openDvPackage } from '@dovrane/engines/office/openDvPackage.ts';
import { afterEach, expect, it, vi } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { COMPOSITION_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { startTestModel, type Reply } from '../../testModel.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { checked } from './checkSlide.ts';

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0)) await end();
});

/** What is told of a run until its end, by the types of its events. */
async function ask(person: Person, objective: string, locale = 'en', threadId?: string) {
  const thread = threadId ?? Object(await person.json('POST', '/v1/threads', {})).id;
  const run = await person.json('POST', '/v1/runs', { threadId: thread, objective, locale });
  const told = async (): Promise<RunEvent[]> => {
    const answer = await person.json('GET', `/v1/run/${Object(run).id}/events?limit=500`);
    return Object(answer).events;
  };
  const ended = ({ eventType }: RunEvent) => /^run\.(completed|failed)$/.test(eventType);
  await vi.waitFor(async () => expect((await told()).some(ended)).toBe(true), 30_000);
  const events = await told();
  const of = (type: string) =>
    events.flatMap(({ eventType, payload }) => (eventType === type ? Object(payload) : []));
  return { threadId: String(thread), of };
}

it('lays out a lesson in the language of the person, which is a deck in the end and leaves as a package', async () => {
  const running = await startTestService({ instant: true });
  ends.push(running.stop);
  const ada = await signIn(running);
  for (const [locale, words] of Object.entries({
    fr: 'Prépare une présentation interactive sur les marées',
    de: 'Erstell eine Präsentation über die Gezeiten mit einem Film und Fragen',
    it: 'Crea una presentazione interattiva sulle maree',
    es: 'Haz una presentación sobre las mareas con preguntas',
    pt: 'Faz uma apresentação interativa sobre as marés',
  })) {
    const { of } = await ask(ada, words, locale);
    expect([of('tool.call_failed'), of('artifact.writing.page').length], locale).toEqual([[], 9]);
  }

  const { threadId, of } = await ask(ada, 'Make an interactive presentation as a .dvp package');
  const outputs = of('tool.call_completed').map(({ output }) => output);
  // Neither the slides nor the deck that they became lack anything.
  expect(outputs.every((output) => !output.includes('\n'))).toBe(true);
  const [, opening] = of('artifact.writing.page');
  expect(opening.preview).toMatchObject({ kind: 'slide', width: 1920, visual_style: 'training' });
  expect(opening.preview.slides[0].objects[0].props.glyph.body).toContain('<path');

  const [{ artifactId }] = of('artifact.created');
  const asset = `/v1/library-artifacts/${artifactId}/asset/${COMPOSITION_FILE}`;
  expect(Object(await ada.json('GET', asset)).slides).toHaveLength(8);
  const file = await ada.send('GET', `/v1/artifacts/art_${artifactId}/export`);
  const deck = readDeck(new Uint8Array(await file.arrayBuffer()));
  expect(deck.slides).toHaveLength(8);
  const asked = Object.values(recordIn(deck.learning['objects'])).map(
    (one) => recordIn(one)['kind'],
  );
  expect(asked).toEqual(['trueFalse', 'sorting', 'dragDrop', 'result']);

  const path = encodeURIComponent('Two tides a day.dvp');
  const packed = await ada.send('GET', `/v1/thread/${threadId}/files/asset/${path}`);
  const { entry, assetPaths } = openDvPackage(new Uint8Array(await packed.arrayBuffer()));
  expect(new TextDecoder().decode(entry)).toContain('The moon');
  expect(assetPaths.filter((name) => name.endsWith('.webm'))).toHaveLength(1);
});

it('tells a model what is wrong with a slide, and mends what still is the next time', async () => {
  const text = 'Much more than such a small box can hold';
  const crowded = {
    title: 'Bees',
    objects: [
      { id: 'lead', type: 'text', x: 96, y: 96, w: 300, h: 50, props: { content: text } },
      { id: 'hive', type: 'image', x: 500, y: 96, w: 300, h: 300, props: { image: 'hive.png' } },
    ],
  };
  const lay = (number: number, slide: object) => [
    { call: 'design_slide', args: { artifact: 'Bees', number, slide } },
  ];
  const replies: Reply[] = [
    [{ call: 'tools', args: { group: 'presentations' } }],
    [{ call: 'design_presentation', args: { title: 'Bees', slides: 2, look: 'nature' } }],
    lay(2, crowded),
    lay(1, crowded),
    lay(1, crowded),
    lay(2, { title: 'End', objects: [{ type: 'text', props: { content: 'Thanks' } }] }),
    lay(2, crowded),
    ['Done.'],
  ];
  const model = await startTestModel(() => replies.shift() ?? ['Well.']);
  const running = await startTestService({ instant: true, model: { address: model.address } });
  ends.push(running.stop, model.stop);
  const { of } = await ask(await signIn(running), 'Slides about bees');

  const refused = of('tool.call_failed').map(({ output }) => output);
  expect(refused).toEqual([
    'Slide 1 comes first.',
    expect.stringMatching(/not shown yet.*no file “hive.png”.*“lead” is too small.* has 50/s),
    expect.stringContaining('change_deck'),
  ]);
  const [, bees] = of('artifact.writing.page');
  expect(bees.preview.slides[0].objects[0].props.fontSize).toBeLessThan(24);
  expect(of('artifact.writing.ended')).toHaveLength(1);

  const tools = model.requests
    .at(-1)
    ?.tools?.filter((one) => one.function.name.startsWith('design_'));
  expect(tools).toHaveLength(2);
  expect(JSON.stringify(tools).length).toBeLessThanOrEqual(1500);
});

it('lets agents read and change slides that another one has left before the last', async () => {
  const slide = { title: 'Hive', objects: [{ type: 'text', props: { content: 'Queen' } }] };
  const read: Reply = [{ call: 'read_deck', args: { artifact: 'Bees' } }];
  const steps = [{ does: 'write', slide: 1, shape: 1, text: 'Drone' }];
  const replies: Reply[] = [
    [{ call: 'tools', args: { group: 'presentations' } }],
    [{ call: 'design_presentation', args: { title: 'Bees', slides: 9 } }],
    [{ call: 'design_slide', args: { artifact: 'Bees', number: 1, slide } }],
    read,
    ['That is enough.'],
    read,
    [{ call: 'change_deck', args: { artifact: 'Bees', steps } }],
    read,
  ];
  const model = await startTestModel(() => replies.shift() ?? ['Well.']);
  const running = await startTestService({ instant: true, model: { address: model.address } });
  ends.push(running.stop, model.stop);
  const ada = await signIn(running);
  const { threadId, of } = await ask(ada, 'Slides about bees');
  expect(of('tool.call_failed')).toMatchObject([{ output: expect.stringContaining('still') }]);
  const later = await ask(ada, 'Change a word', 'en', threadId);
  const [before, , after] = later.of('tool.call_completed').map(({ output }) => output);
  expect([before, after]).toEqual([
    expect.stringContaining('Queen'),
    expect.stringContaining('Drone'),
  ]);
});

const box = (id: string, y: number, h: number, more = {}) => ({
  id,
  type: 'text',
  x: 96,
  y,
  w: 600,
  h,
  props: { content: 'Two lines of text that are rather long', fontSize: 40, ...more },
});
const rows = Array.from({ length: 4 }, () => ['One', 'Two']);

it.each([
  ['finds room', [box('a', 0, 120), box('b', 130, 120)], []],
  ['is higher than its box', [box('a', 0, 50)], ['“a” is too small']],
  ['stands on another one', [box('a', 0, 120), box('b', 30, 120)], ['“a” and “b” stand on each']],
  ['is shown later', [box('a', 0, 120), { ...box('b', 30, 120), visible: false }], []],
  [
    'makes a table in a panel grow',
    [
      {
        type: 'panel',
        x: 200,
        y: 100,
        props: {
          children: [{ id: 't', type: 'table', x: 9, y: 9, w: 500, h: 90, props: { rows } }],
        },
      },
    ],
    ['“t” is too small'],
  ],
])('measures text that %s', async (_, objects, expected) => {
  const { wrong } = await checked({ visual_style: 'corporate' }, { objects }, false);
  expect(wrong).toEqual(expected.map((words) => expect.stringContaining(words)));
});
