import { rmSync } from 'node:fs';
import { faultsInBlock } from '@dovrane/engines/lessons/flow/faults.ts';
import { filesOfLesson } from '@dovrane/engines/lessons/flow/files.ts';
import { isScoredBlock } from '@dovrane/engines/lessons/flow/scored.ts';
import { lessonInEntry, readLesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { parseVtt } from '@dovrane/players/lesson/captions/parseVtt.ts';
import { openDvPackage } from '@dovrane/engines/office/openDvPackage.ts';
import { SUPPORTED_LOCALES, type Locale } from '@dovrane/ui/languages/locale.ts';
import { afterEach, expect, it, vi } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { areas } from '../areas.ts';
import { chooseScenario } from '../runs/play.ts';
import { startTestModel, type Reply } from '../testModel.ts';
import { dataOfKilled, personAt, signIn, startTestService, type Person } from '../testService.ts';
import { secondsOf } from '../speech/wav.ts';
import { lessonTools } from './lessonTools.ts';
import { sentencesOf } from './narration.ts';

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0).toReversed()) await end();
});

async function begin(options: Parameters<typeof startTestService>[0] = {}) {
  const running = await startTestService(options);
  ends.push(running.stop);
  const ada = await signIn(running);
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  /** Asks in the same conversation; `told` gives what is told of the run. */
  const ask = async (objective: string, locale: Locale = 'en') => {
    const run = await ada.json('POST', '/v1/runs', { threadId, objective, locale });
    const told = async (type: string) => {
      const answer = await ada.json('GET', `/v1/run/${Object(run).id}/events?limit=500`);
      const { events }: { events: RunEvent[] } = Object(answer);
      const ofType = events.filter(({ eventType }) => eventType === type);
      return ofType.map(({ payload = {} }) => payload);
    };
    const ended = () =>
      vi.waitFor(async () => expect(await told('run.completed')).toHaveLength(1), 20_000);
    return { told, ended };
  };
  return { running, ada, threadId, ask };
}

const packageIn = async (answer: Response) => {
  const { manifest, entry, assetPaths } = openDvPackage(new Uint8Array(await answer.arrayBuffer()));
  const stored = lessonInEntry(JSON.parse(new TextDecoder().decode(entry)));
  const lesson = readLesson(stored);
  if (!lesson) throw new Error('It has no sections');
  return { manifest, assetPaths, stored, lesson };
};

const exported = async (ada: Person, { artifactId }: Record<string, unknown> = {}) =>
  packageIn(await ada.send('GET', `/v1/artifacts/art_${artifactId}/export`));

it('writes a lesson about what was asked, and hands it over as a file on request', async () => {
  const { ada, threadId, ask } = await begin();
  const { told, ended } = await ask('Schreib eine Lektion über die Gezeiten', 'de');
  await ended();
  const [created] = await told('artifact.created');
  expect(created).toMatchObject({ kind: 'dvf', title: 'Die Gezeiten' });
  const { manifest, assetPaths, stored, lesson } = await exported(ada, created);
  expect(manifest).toMatchObject({ kind: 'learning_flow', title: 'Die Gezeiten' });
  expect(lesson).toMatchObject({ id: created?.['artifactId'], locale: 'de' });
  const pages = await told('artifact.writing.page');
  expect(lesson.sections.map(({ title }) => title)).toEqual(pages.map(({ label }) => label));
  expect(new Set(lesson.sections.map(({ id }) => id)).size).toBe(lesson.sections.length);
  expect(lesson.sections.at(-1)?.kind).toBe('quiz');
  const checks = lesson.sections.flatMap(({ blocks }) => blocks.filter(isScoredBlock));
  expect(checks.at(-1)?.type).toBe('quiz');
  expect(checks.map(({ type }) => type)).toEqual(expect.arrayContaining(['matching', 'sorting']));
  expect(Object.keys(lesson.glossary)).toEqual(['Testeffekt', 'Quellen']);
  expect([...filesOfLesson(stored)]).toEqual(assetPaths);
  expect(assetPaths).toEqual(['media/path.svg', 'media/bars.svg']);
  expect(JSON.stringify(stored)).not.toContain('{{');

  await (await ask('Bitte auch als .dvf', 'de')).ended();
  const path = encodeURIComponent('Die Gezeiten.dvf');
  const file = await ada.send('GET', `/v1/thread/${threadId}/files/asset/${path}`);
  expect((await packageIn(file)).stored).toEqual(stored);
});

it.each(SUPPORTED_LOCALES)('writes an example without a fault: %s', (locale) => {
  const { scenario } = chooseScenario({ handedIn: areas }, '/play lessonToPlay', locale);
  const said = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(said);
    if (typeof value !== 'object' || value === null) return value;
    const all = Object.entries(value);
    return locale in value
      ? Object(value)[locale]
      : Object.fromEntries(all.map(([name, one]) => [name, said(one)]));
  };
  const sections = scenario.steps.flatMap((step) =>
    step.does === 'use' && step.tool === 'write_lesson_section' ? Object(said(step.with)) : [],
  );
  expect(sections.length).toBeGreaterThan(3);
  expect(sections.flatMap(({ blocks }) => blocks.flatMap(faultsInBlock))).toEqual([]);
});

it('goes on where a killed service was, with each section once', async () => {
  const { running, ada, ask } = await begin({ instant: false });
  const { told } = await ask('Make an interactive lesson on tides');
  await vi.waitFor(async () => expect(await told('artifact.writing.page')).toHaveLength(2), 20_000);
  const [created] = await told('artifact.created');
  const address = `/v1/library-artifacts/${created?.['artifactId']}`;
  expect(await ada.json('GET', address)).toMatchObject({ writing: 'building' });
  const data = dataOfKilled(running);
  ends.push(() => rmSync(data, { recursive: true }));
  const again = await startTestService({ data });
  ends.push(again.stop);
  const same = personAt(again.address, ada.cookie, ada.accountId);
  await vi.waitFor(
    async () => expect(await same.json('GET', address)).toMatchObject({ writing: null }),
    20_000,
  );
  const titles = (await exported(same, created)).lesson.sections.map(({ title }) => title);
  expect(titles).toHaveLength(6);
  expect(new Set(titles).size).toBe(6);
});

it('reads a lesson aloud when somebody asks for that, with captions that follow', async () => {
  const { ada, ask } = await begin();
  const { told, ended } = await ask('Make an interactive lesson on tides with narration');
  await ended();
  const [created] = await told('artifact.created');
  expect(created).toMatchObject({ title: 'Tides' });
  const answer = await ada.send('GET', `/v1/artifacts/art_${created?.['artifactId']}/export`);
  const { entry, readAsset } = openDvPackage(new Uint8Array(await answer.arrayBuffer()));
  const lesson = readLesson(lessonInEntry(JSON.parse(new TextDecoder().decode(entry))));
  const heard = lesson?.sections.filter(({ narration }) => narration) ?? [];
  // The others have nothing but questions and tables.
  expect(heard).toHaveLength(4);
  for (const { narration, title } of heard) {
    const file = (path = '') => Buffer.from(readAsset(path) ?? []);
    const cues = parseVtt(file(narration?.captions?.[0]?.src).toString());
    expect(cues[0]).toMatchObject({ start: 0, text: title });
    expect(cues.at(-1)?.end).toBeCloseTo(secondsOf(file(narration?.value)), 1);
  }
});

it.each([
  [
    'de',
    'Das gilt z. B. für *Dr. Meier* [1, 2]. Und nun? 👍',
    ['Das gilt z. B. für Dr. Meier.', 'Und nun?'],
  ],
  ['ja', '水は流れる。海に着く。', ['水は流れる。', '海に着く。']],
])('reads sentence by sentence (%s)', (language, text, sentences) => {
  expect(sentencesOf(text, language)).toEqual(sentences);
});

it('tells a model what is wrong with a block, and lets it write a section anew', async () => {
  const section = (title: string, blocks: object[], more = {}): Reply => [
    { call: 'write_lesson_section', args: { artifact: 'Tides', title, blocks, ...more } },
  ];
  const options = [{ text: 'The moon', correct: true }, { text: 'The wind' }];
  const text = { type: 'paragraph', props: { text: 'Twice a day' } };
  const replies: Reply[] = [
    [{ call: 'skill', args: { name: 'Lesson' } }],
    [{ call: 'tools', args: { group: 'lessons' } }],
    [{ call: 'begin_lesson', args: { title: 'Tides', theme: 'seaside' } }],
    [{ call: 'begin_lesson', args: { title: 'Tides', theme: 'nature' } }],
    section('Why', [
      text,
      { type: 'mcq', props: { question: 'Who pulls?', options: [{ text: 'The moon' }] } },
      { type: 'image', props: { image: '/moon.png' } },
    ]),
    section('Why', [text, { type: 'mcq', props: { question: 'Who pulls?', options } }], {
      more: true,
    }),
    section('When', [text]),
    section('Who pulls', [text], { number: 1 }),
    section('Never', [text], { number: 9 }),
    ['Done.'],
  ];
  const model = await startTestModel((_, index) => replies[index] ?? ['Done.']);
  ends.push(model.stop);
  const { ada, ask } = await begin({ model: { address: model.address } });
  const { told, ended } = await ask('A lesson on tides');
  await ended();
  const answers = model.requests.map(({ messages }) => messages.at(-1)?.content ?? '');
  expect(answers[1]).toContain('- mcq: question');
  expect(answers[3]).toMatch(/these themes: .*nature/);
  expect(answers[5]).toMatch(/not written yet.*Block 2: mcq: mark what is right.*“moon.png”/s);
  expect(answers[7]).toMatch(/still lacks two kinds of checks.*and a quiz/);
  expect(answers[9]).toContain('It has 2 sections');
  const { lesson } = await exported(ada, (await told('artifact.created'))[0]);
  expect(lesson.theme).toBe('nature');
  expect(lesson.sections.map(({ id, title }) => [id, title])).toEqual([
    ['s1', 'Who pulls'],
    ['s2', 'When'],
  ]);
});

it('takes little room among the tools of a model', () => {
  const { begin_lesson, write_lesson_section } = lessonTools;
  const told = Object.entries({ begin_lesson, write_lesson_section }).map(
    ([name, { does, schema }]) => ({ name, description: does, parameters: schema }),
  );
  expect(JSON.stringify(told).length).toBeLessThanOrEqual(1_500);
});

it.each<[Locale, string, string, string?]>([
  ['en', 'Make a lesson about tides', 'lessonToPlay', 'Tides'],
  ['en', 'Write an interactive lesson on the tides as a .dvf file', 'lessonToPlay', 'The tides'],
  ['en', 'Make a lesson about tides, also as a .dvf file', 'lessonToPlay', 'Tides'],
  ['en', 'Make a lesson about tides, and a .dvf file', 'lessonToPlay', 'Tides'],
  ['en', 'Explain the tides as an interactive lesson', 'lessonToPlay', 'The tides'],
  ['en', 'Make an interactive lesson', 'lessonToPlay', undefined],
  ['fr', 'Crée une leçon interactive sur les volcans', 'lessonToPlay', 'Les volcans'],
  ['de', 'Erstell eine Lektion über Vulkane', 'lessonToPlay', 'Vulkane'],
  ['it', 'Crea una lezione interattiva sui vulcani', 'lessonToPlay', 'Vulcani'],
  ['es', 'Haz una lección sobre las mareas', 'lessonToPlay', 'Las mareas'],
  ['pt', 'Cria uma lição interativa sobre as marés', 'lessonToPlay', 'As marés'],
  ['en', 'Write a lesson on tides for my class', 'lesson'],
  ['en', 'Make a lesson plan on planets', 'lesson'],
  ['es', 'Haz una clase sobre las mareas', 'lesson'],
])('hears whether a lesson is to be played or held (%s): %s', (locale, words, name, about) => {
  const { scenario, known } = chooseScenario({ handedIn: areas }, words, locale);
  expect([scenario.name, known['about']]).toEqual([name, about]);
});
