import { SUPPORTED_LOCALES, type Locale } from '@dovrane/ui/languages/locale.ts';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { readSseStream } from '#lib/bridge/live/frames.ts';
import { RUN_EVENT_TYPES } from '#lib/bridge/runs/runEventTypes.ts';
import { readDelta, readRunEvent, type Fragment } from '#lib/bridge/runs/runFrames.ts';
import { STOP_CAUSES } from '#lib/bridge/runEvents/runEnding.ts';
import { ThreadFeed } from '#lib/runs/threadFeed.ts';
import type { FeedRow } from '#lib/runs/feedRow.ts';
import { RUN_FAILURE_CAUSES } from '#lib/runs/runFailure.ts';
import { testContext } from '#lib/runs/testContext.ts';
import { areas } from '../areas.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { scenariosOf } from './play.ts';
import { PROPOSED_REQUESTS } from './proposedRequests.ts';
import { lessonWords } from './scenarios/lessonWords.ts';
import { agreeTo } from './testAnswers.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

const read = async <Answer>(path: string) => (await ada.json('GET', path)) as Answer;
const newThread = async () => ((await ada.json('POST', '/v1/threads', {})) as { id: string }).id;

/** Follows a run to its end as a page does, and answers what it asks. */
async function play(threadId: string, objective: string, locale: string) {
  const feed = new ThreadFeed({ ...testContext, threadId });
  const asked = { threadId, objective, locale };
  const { id: runId } = (await ada.json('POST', '/v1/runs', asked)) as { id: string };
  const [question] = (await read<ThreadMessage[]>(`/v1/thread/${threadId}/messages`)).slice(-1);
  feed.read({ messages: question ? [question] : [], events: [] });

  const events: RunEvent[] = [];
  const texts = new Map<string, { kind: string; text: string }>();
  const fromStart = { 'last-event-id': '0' };
  const { body } = await ada.send('GET', `/v1/run/${runId}/stream`, undefined, fromStart);
  if (!body) throw new Error('The run has no stream');
  await readSseStream(body, ({ event: name, data }) => {
    const heard = name === 'delta' ? readDelta(data) : readRunEvent(data);
    if (!heard) return;
    feed.hear(heard);
    if (name === 'delta') {
      const { kind, stepId, delta, accumulatedLength } = heard.payload as Fragment;
      const text = (texts.get(stepId)?.text ?? '') + delta;
      expect(text).toHaveLength(accumulatedLength);
      texts.set(stepId, { kind, text });
    } else events.push(heard);
    if (heard.eventType !== 'interrupt.requested') return;
    const { interruptId, payload } = heard.payload ?? {};
    const response = { interruptId, ...agreeTo(payload) };
    void ada.send('POST', `/v1/run/${runId}/resolve`, { response });
  });
  feed.endRun(runId);
  return { threadId, runId, feed, events, texts };
}

const payloadsOf = (events: readonly RunEvent[], eventType: string) =>
  events.filter((event) => event.eventType === eventType).map(({ payload = {} }) => payload);

async function compareWithHistory({ threadId, runId, feed, events, texts }: Played) {
  const stored = await read<{ events: RunEvent[] }>(`/v1/run/${runId}/events?limit=500`);
  expect(events).toEqual(stored.events);

  const takenBack = payloadsOf(events, 'planner.final_sent_back').map(({ stepId }) => stepId);
  const written = (kind: string) =>
    [...texts].flatMap(([stepId, one]) =>
      one.kind === kind && !takenBack.includes(stepId) ? one.text : [],
    );
  const messages = await read<ThreadMessage[]>(`/v1/thread/${threadId}/messages`);
  const answers = messages.flatMap(({ role, content }) => (role === 'assistant' ? content : []));
  expect(written('text')).toEqual(answers.toReversed());
  const thoughts = payloadsOf(events, 'thought.emitted').map(({ content }) => content);
  expect(written('reasoning')).toEqual(thoughts);
  // No placeholder was left unfilled.
  expect(JSON.stringify([events, messages])).not.toContain('{{');

  const reloaded = new ThreadFeed({ ...testContext, threadId });
  reloaded.read({ messages, events });
  // Notes of the service come with the next reading.
  const notes = new Set(
    messages.flatMap(({ role, messageId }) => (role === 'system' ? messageId : [])),
  );
  const rows = reloaded.layOut().filter(({ id }) => !notes.has(id));
  expect(feed.layOut().flatMap(shown)).toEqual(rows.flatMap(shown));
  feed.read({ messages, events });
  expect(feed.layOut()).toEqual(reloaded.layOut());
}
type Played = Awaited<ReturnType<typeof play>>;

/**
 * Opens the conversation in the middle of the run, again and again: what is read and what is heard
 * overlap, and something was told between the two.
 */
function joinLate({ threadId, runId, events: told }: Played): void {
  // Apart in time, as they are when nobody plays them at once.
  const begin = Date.parse(told[0]?.createdAt ?? '');
  const events = told.map((event, at) => ({
    ...event,
    createdAt: new Date(begin + at).toISOString(),
  }));
  const reloaded = new ThreadFeed({ ...testContext, threadId });
  reloaded.read({ messages: [], events });
  const whole = reloaded.layOut().flatMap(shown);
  const { length } = events;
  for (const [read, heardFrom, readAgain, heardUntil] of [
    [0, 0, 0, length],
    [0.2, 0.4, 0.5, 0.7],
    [0.4, 0.5, 0.5, 0.9],
    [0.1, 0.6, 0.8, 0.8],
    [0.5, 0.7, 0.9, 1],
  ].map((places) => places.map((place) => Math.round(Math.min(place, 1) * length)))) {
    const feed = new ThreadFeed({ ...testContext, threadId });
    feed.read({ messages: [], events: events.slice(0, read) });
    for (const event of events.slice(heardFrom, heardUntil)) feed.hear(event);
    feed.read({ messages: [], events: events.slice(0, readAgain) });
    for (const event of events.slice(heardUntil)) feed.hear(event);
    feed.endRun(runId);
    expect(feed.layOut().flatMap(shown)).toEqual(whole);
  }
}

/** What a person sees of a row. */
function shown(row: FeedRow): object[] {
  const { timestamp } = row;
  if (row.kind === 'assistant') return [{ timestamp, text: row.content }];
  if (row.kind === 'stream') return [{ timestamp, text: row.text }];
  return [{ ...row, durable: true }];
}

/** Opens everything that a run hands to the person. */
async function openHanded(events: readonly RunEvent[]): Promise<number> {
  const chips = payloadsOf(events, 'step.update').flatMap(({ chip }) => chip ?? []);
  for (const chip of chips) {
    const { href } = chip as { href: string };
    const artifactId = /^\/thread\/[\w-]+\/artifact\/([\w-]+)$/.exec(href)?.[1];
    const base = artifactId ? `/v1/library-artifacts/${artifactId}` : '';
    const { metadata } = Object(await ada.json('GET', `${base}/manifest`));
    expect(
      (await ada.send('GET', base ? `${base}/asset/${metadata.primaryFile}` : href)).status,
    ).toBe(200);
  }
  return chips.length;
}

describe('every scenario', () => {
  const told = new Set<string>();
  const stops = new Set<unknown>();
  const failures = new Set<unknown>();

  const played = scenariosOf({ handedIn: areas }).flatMap(({ name, suits }) =>
    // The words of those that people meet are tried in every language.
    (suits ? SUPPORTED_LOCALES : (['fr'] as const)).map((locale) => ({ name, locale })),
  );
  it.each(played)('shows the same live and read back: $name, $locale', async ({ name, locale }) => {
    const run = await play(await newThread(), `/play ${name} Les marées`, locale);
    await compareWithHistory(run);
    joinLate(run);
    await openHanded(run.events);
    for (const { eventType, payload } of run.events) {
      told.add(eventType);
      if (eventType === 'run.canceled') stops.add(payload?.['cause']);
      if (eventType === 'run.failed') failures.add(payload?.['runErrorKind']);
    }
  });

  it('adds up to every event, every stop and every failure that there is', () => {
    // Only a person can say something that an agent then reads, and undo what it did.
    expect([...told, 'say.read', 'tool.call_undone'].toSorted()).toEqual(
      RUN_EVENT_TYPES.toSorted(),
    );
    expect([...stops]).toEqual(expect.arrayContaining([...STOP_CAUSES]));
    expect([...failures]).toEqual(expect.arrayContaining([...RUN_FAILURE_CAUSES]));
  });
});

it('tells the tools and examples of all areas apart by their names', () => {
  const { handedIn } = service.service;
  const tools = handedIn.flatMap((area) => Object.keys(area.tools ?? {}));
  expect(tools).toEqual([...new Set(tools)]);
  const examples = scenariosOf({ handedIn }).map(({ name }) => name);
  expect(examples).toEqual([...new Set(examples)]);
});

it('lists the scenarios for pages that play them', async () => {
  const title = 'Plans a lesson, with a worksheet';
  expect(await read('/v1/scenarios')).toContainEqual({ name: 'lesson', title });
});

it.each(SUPPORTED_LOCALES)('works on the files of the conversation: %s', async (locale) => {
  const threadId = await newThread();
  for (const name of ['lesson', 'letter', 'webPage', 'research']) {
    const run = await play(threadId, `/play ${name} Ada & Bo`, locale);
    expect(payloadsOf(run.events, 'tool.call_failed')).toEqual([]);
    expect(await openHanded(run.events)).toBeGreaterThan(0);
  }
  const { events } = await play(threadId, '/play tidyFiles', locale);
  expect(payloadsOf(events, 'tool.call_completed')).toHaveLength(6);
  const { files } = await read<{ files: { relPath: string }[] }>(`/v1/thread/${threadId}/files`);
  expect(files.map(({ relPath }) => relPath.split('/').length)).toEqual([2, 2, 2, 2, 2]);
});

/** To the questions with which a lesson, a letter and a web page end. */
const ANSWERS: Record<Locale, { age: string; ask: string; details: string; about: string }> = {
  fr: {
    age: 'La classe a neuf ans',
    ask: 'Merci de réparer le chauffage d’ici au 12 mars.',
    details: 'Sur la place, samedi à 14 h, demander Ada',
    about: 'Nous fêtons le nouveau tilleul. Il y a du gâteau.',
  },
  en: {
    age: 'The class is nine years old',
    ask: 'Please repair the heating by 12 March.',
    details: 'In the square, Saturday at 2 pm, ask Ada',
    about: 'We celebrate the new lime tree. There is cake.',
  },
  de: {
    age: 'Die Kinder sind neunjährig',
    ask: 'Bitte reparieren Sie die Heizung bis am 12. März.',
    details: 'Auf dem Platz, Samstag um 14 Uhr, Ada fragen',
    about: 'Wir feiern die neue Linde. Es gibt Kuchen.',
  },
  it: {
    age: 'Hanno nove anni',
    ask: 'Vi prego di riparare il riscaldamento entro il 12 marzo.',
    details: 'In piazza, sabato alle 14, chiedere di Ada',
    about: 'Festeggiamo il nuovo tiglio. C’è la torta.',
  },
  es: {
    age: 'Tienen nueve años',
    ask: '¿Podrían reparar la calefacción antes del 12 de marzo?',
    details: 'En la plaza, el sábado a las 14 h, preguntar por Ada',
    about: 'Celebramos el nuevo tilo. Hay pastel.',
  },
  pt: {
    age: 'A turma tem nove anos',
    ask: 'Peço que reparem o aquecimento até 12 de março.',
    details: 'No largo, sábado às 14 h, perguntar pela Ada',
    about: 'Festejamos a nova tília. Há bolo.',
  },
};

it.each(SUPPORTED_LOCALES)('puts what the person answers into its files: %s', async (locale) => {
  const { age, ask, details, about } = ANSWERS[locale];
  const [lesson = '', webPage = '', , letter = ''] = PROPOSED_REQUESTS[locale];
  const threadId = await newThread();
  for (const words of [lesson, 'Merci!', age, letter, ask, webPage, details, about]) {
    const { events } = await play(threadId, words, locale);
    expect(payloadsOf(events, 'run.failed')).toEqual([]);
  }
  const { files } = await read<{ files: { relPath: string }[] }>(`/v1/thread/${threadId}/files`);
  const texts = await Promise.all(
    files.map(async ({ relPath }) =>
      (await ada.send('GET', `/v1/thread/${threadId}/files/asset/${relPath}`)).text(),
    ),
  );
  expect(texts).toHaveLength(4);
  const { questions, aim } = lessonWords(locale, { from: 9, years: '9' });
  for (const words of [questions, aim, ask, details, about]) {
    expect(texts.filter((text) => text.includes(words ?? '?'))).toHaveLength(1);
  }
  expect(texts.join()).not.toContain('{{');
});
