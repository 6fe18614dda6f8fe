import { newDeck } from '@dovrane/engines/deck/write/newDeck.ts';
import { fromPptx } from '@dovrane/engines/deck/snapshot/deckReader.ts';
import { deckSnapshotOf } from '@dovrane/engines/deck/snapshot/deckSnapshotOf.ts';
import { readDeck } from '@dovrane/engines/deck/read/readDeck.ts';
import type { ReadSlide } from '@dovrane/engines/deck/scene.ts';
import { openZip, readEntry } from '@dovrane/engines/office/zip.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { areas } from '../areas.ts';
import { findArtifact, makeArtifact } from '../artifacts/artifacts.ts';
import { keepFile } from '../common/officeFile.ts';
import { chooseScenario } from '../runs/play.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { deckTools } from './deckTools.ts';

let running: RunningService;
let ada: Person;
beforeAll(async () => {
  running = await startTestService({ instant: true });
  ada = await signIn(running);
});
afterAll(() => running.stop());

/** What is told of a run until its end. */
async function ask(threadId: unknown, objective: string): Promise<RunEvent[]> {
  const run = await ada.json('POST', '/v1/runs', { threadId, objective, locale: 'de' });
  const told = async () => {
    const answer = await ada.json('GET', `/v1/run/${Object(run).id}/events?limit=500`);
    const { events }: { events: RunEvent[] } = Object(answer);
    return events;
  };
  const ended = ({ eventType }: RunEvent) => /^run\.(completed|failed)$/.test(eventType);
  await vi.waitFor(async () => expect((await told()).some(ended)).toBe(true), 30_000);
  return told();
}

it('writes a presentation about what was asked, in the language of the person', async () => {
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const events = await ask(threadId, 'Erstell eine Präsentation über die Gezeiten');
  const created = events.find(({ eventType }) => eventType === 'artifact.created')?.payload;
  expect(created).toMatchObject({ kind: 'dvp', title: 'Die Gezeiten' });
  const file = await ada.send('GET', `/v1/artifacts/art_${created?.['artifactId']}/export`);
  const { slides, unreadable } = readDeck(new Uint8Array(await file.arrayBuffer()));

  expect(unreadable).toEqual([]);
  const written = events.flatMap(({ eventType, payload }) =>
    eventType === 'artifact.writing.page' ? (Object(payload).label ?? []) : [],
  );
  expect(slides.map(({ name }) => name)).toEqual(written);
  expect(written.slice(0, 3)).toEqual([
    'Die Gezeiten',
    'Drei Stationen in zehn Minuten',
    'Wo wir stehen',
  ]);
  const shapes = slides.flatMap(({ scene }) => scene.shapes);
  expect(shapes.some(({ img }) => img)).toBe(true);
  expect(shapes.find(({ chart }) => chart)?.chart?.series[0]?.vals).toEqual([12, 18, 25, 31, 40]);
  expect(shapes.some(({ cell }) => cell)).toBe(true);
  const links = shapes.flatMap(({ paras = [] }) => paras.flat().flatMap(({ link }) => link ?? []));
  expect(links).toEqual([
    { goto: slides[2]?.key },
    { goto: slides[4]?.key },
    { goto: slides[6]?.key },
    { url: 'https://de.wikipedia.org/w/index.php?search=Die%20Gezeiten' },
  ]);
  expect(slides[3]?.scene.anims).toHaveLength(4);
  expect(slides[0]?.notes).toContain('Warten Sie');
  // Each letter that markdown would show in a look of its own is one.
  expect(JSON.stringify(slides)).not.toMatch(/\*\*|\{\{/);

  await ask(threadId, 'Bitte auch als dvp');
  const said = await ada.json('GET', `/v1/thread/${threadId}/messages`);
  expect(JSON.stringify(said)).toContain('`Die Gezeiten.dvp`');
  const path = encodeURIComponent('Die Gezeiten.dvp');
  const packed = await ada.send('GET', `/v1/thread/${threadId}/files/asset/${path}`);
  const parts = openZip(new Uint8Array(await packed.arrayBuffer()));
  const jsonIn = (name: string) => {
    const part = parts.find((one) => one.name === name);
    return Object(part && JSON.parse(new TextDecoder().decode(readEntry(part))));
  };
  const { kind, entry } = jsonIn('dovrane-manifest.json');
  expect(kind).toBe('dvp');
  expect(jsonIn(entry).slides.map(({ scene }: ReadSlide) => scene)).toEqual(
    JSON.parse(JSON.stringify(slides.map(({ scene }) => scene))),
  );
  const shown = shapes.flatMap(({ img }) => img ?? []).map((name) => `assets/${name}`);
  expect(parts.map(({ name }) => name)).toEqual(expect.arrayContaining(shown));
});

it('writes a test about a presentation, in which a wrong answer leads to the slide that explains it', async () => {
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const events = await ask(threadId, 'Erstell eine Präsentation über die Gezeiten');
  const created = events.find(({ eventType }) => eventType === 'artifact.created')?.payload;
  await ask(threadId, 'Mach dazu ein Quiz');
  const said = await ada.json('GET', `/v1/thread/${threadId}/messages`);
  expect(JSON.stringify(said)).toContain('Der Test steht am Ende');
  const file = await ada.send('GET', `/v1/artifacts/art_${created?.['artifactId']}/export`);
  const deck = deckSnapshotOf(fromPptx(new Uint8Array(await file.arrayBuffer())));
  const asking = deck.slides.flatMap(({ blocks }, at) => (blocks.length > 0 ? at : []));
  expect(asking.length).toBeGreaterThan(2);
  for (const [order, at] of asking.entries()) {
    const [question, explains] = deck.slides.slice(at, at + 2);
    const [block] = question?.blocks ?? [];
    const right = block?.options.find(({ correct }) => correct)?.text;
    expect(JSON.stringify(explains?.scene.shapes)).toContain(JSON.stringify(right).slice(1, 10));
    expect(explains?.scene.hidden).toBe(1);
    expect(deck.events[order]).toMatchObject({
      trigger: 'incorrect',
      target: block?.id,
      actions: [{ kind: 'goToSlide', index: at + 1 }],
    });
  }
});

it.each<[Locale, string, string, string?]>([
  ['en', 'Make a presentation about tides', 'presentation', 'Tides'],
  ['en', 'Prepare some slides on our street party', 'presentation', 'Our street party'],
  ['en', 'Explain the tides as a presentation', 'presentation', 'The tides'],
  ['en', 'I need a PowerPoint', 'presentation', '[Subject]'],
  ['en', 'Make slides about tides as a .dvp package', 'presentation', 'Tides'],
  ['fr', 'Prépare une présentation sur les volcans', 'presentation', 'Les volcans'],
  ['fr', 'Écris une lettre de présentation', 'letter'],
  ['de', 'Mach Folien über Vulkane', 'presentation', 'Vulkane'],
  ['it', 'Crea una presentazione sui vulcani', 'presentation', 'Vulcani'],
  ['es', 'Haz una presentación sobre las mareas', 'presentation', 'Las mareas'],
  ['pt', 'Faz uma apresentação sobre as marés', 'presentation', 'As marés'],
  ['en', 'Plan a lesson with slides', 'lesson'],
  ['en', 'How long should a presentation be?', 'noModel'],
])(
  'hears whether a presentation is wanted, and about what (%s): %s',
  (locale, words, name, about) => {
    const { scenario, known } = chooseScenario({ handedIn: areas }, words, locale);
    expect([scenario.name, known['about']]).toEqual([name, about]);
  },
);

it.each([
  [
    'one table, chart or picture',
    {
      table: [['a']],
      chart: { form: 'pie', categories: ['a'], series: [{ name: 'n', values: [1] }] },
    },
  ],
  ['up to 16 rows', { table: Array.from({ length: 17 }, () => ['a']) }],
])('refuses a slide on which nobody could read anything: %s', (why, slide) => {
  const { read } = deckTools.write_presentation;
  expect(read({ title: 'Tides', slides: [{ title: 'Full', ...slide }] })).toMatchObject({
    ok: false,
    why: expect.stringContaining(why),
  });
});

it('edits a presentation that is a file in one deck beside it, and leaves the file alone', async () => {
  const bytes = newDeck({
    title: 'Tides',
    language: 'en',
    slides: [{ kind: 'title', title: 'Two a day' }],
  });
  const artifact = makeArtifact(running.service, {
    ownerId: ada.accountId,
    kind: 'document',
    title: 'Tides',
    files: [{ path: 'tides.pptx', ...keepFile(running.service, bytes) }],
    metadata: { primaryFile: 'tides.pptx' },
  });
  const edit = () => ada.json('POST', `/v1/library-artifacts/${artifact.id}/deck`);
  const { id } = Object(await edit());
  expect(await edit()).toEqual({ id });
  const file = await ada.send('GET', `/v1/artifacts/art_${id}/export`);
  const { slides } = readDeck(new Uint8Array(await file.arrayBuffer()));
  expect(slides.map(({ name }) => name)).toEqual(['Two a day']);
  expect(findArtifact(running.service, artifact.id)?.headVersion).toBe(1);
});
