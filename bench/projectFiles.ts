import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import { randomUUID } from 'node:crypto';
import { setTimeout } from 'node:timers/promises';
import type { Browser } from 'playwright';
import { SCHOOL_TRIP } from '../service/demonstration/schoolTrip/words.ts';
import { ensureBase } from '../service/knowledge/bases.ts';
import { searchBase } from '../service/knowledge/finding/search.ts';
import { writePassages } from '../service/knowledge/readSources.ts';
import { addSource } from '../service/knowledge/uploads.ts';
import { newProject, projects } from '../service/projects/projects.ts';
import type { RunningService } from '../service/startService.ts';
import { signIn, startTestService } from '../service/testService.ts';
import { fileTools } from '../service/threads/files/fileTools.ts';
import { writeFile } from '../service/threads/threadFiles.ts';
import { median, type Figure, type Topic } from './figures.ts';

/** Whether questions about the files of a project find their answer, and how soon. */
const projectFiles: Topic = async (browser) => {
  const running = await startTestService();
  const figures = [
    await answers(running),
    ...(await readingMeanwhile(running, browser)),
    ...(await searching(running)),
  ];
  await running.stop();
  return figures;
};
export default projectFiles;

const MISSED = 3;

/** Asks about the files of a new account, in each language. */
async function answers(running: RunningService): Promise<Figure> {
  const { accounts, database } = running.service;
  const bases = SUPPORTED_LOCALES.map((locale) => {
    const { account } = accounts.signIn(`${locale}@example.org`, locale);
    const base = database.sql.get`SELECT id FROM knowledge_bases WHERE account_id = ${account.id}`;
    return { locale, baseId: String(base?.['id']) };
  });
  await allRead(running);
  const asked = bases.flatMap(({ locale, baseId }) =>
    SCHOOL_TRIP[locale].questions.map(([question, answer]) =>
      searchBase(running.service, baseId, question)
        .slice(0, 3)
        .some(({ text }) => text.includes(answer)),
    ),
  );
  const missed = asked.filter((isFound) => !isFound).length;
  const name = `of ${asked.length} questions, not answered by three places`;
  return { name, value: missed, unit: '', goal: MISSED };
}

const PAGES = 400;

/** How long others wait while a long PDF is read. */
async function readingMeanwhile(running: RunningService, browser: Browser): Promise<Figure[]> {
  const person = await signIn(running);
  const bytes = await printed(browser);
  // What a new account brings is read too, and a first request takes longer.
  await allRead(running);
  await person.json('GET', '/v1/projects');
  const baseId = newBase(running, person.accountId);
  const waits: number[] = [];
  const begun = performance.now();
  addSource(running.service, baseId, { name: 'long.pdf', mimeType: 'application/pdf', bytes });
  while (isReading(running)) {
    const asked = performance.now();
    await person.json('GET', '/v1/projects');
    waits.push(performance.now() - asked);
    await setTimeout(5);
  }
  const seconds = (performance.now() - begun) / 1000;
  return [
    { name: `a PDF of ${PAGES} pages is read in`, value: seconds, unit: 's' },
    { name: 'meanwhile others wait at most', value: Math.max(...waits), unit: 'ms', goal: 50 },
    await readingAgain(running, person.accountId, bytes),
  ];
}

/** How long an agent waits for another page of a file in its conversation. */
async function readingAgain(
  { service }: RunningService,
  accountId: string,
  bytes: Uint8Array,
): Promise<Figure> {
  const place = { accountId, threadId: randomUUID() };
  writeFile(service, place, 'long.pdf', bytes);
  const run = { ...place, id: randomUUID(), locale: 'en', untrusted: false } as const;
  const stopped = new AbortController().signal;
  const call = { service, run, stepId: '', stopped, keep: () => false };
  const read = (part: number) => fileTools.read.act(call, { path: 'long.pdf', part: `${part}` });
  await read(1);
  const begun = performance.now();
  const { ok } = await read(PAGES / 2);
  if (!ok) throw new Error('The page cannot be read');
  const value = performance.now() - begun;
  return { name: 'an agent reads another page of it within', value, unit: 'ms', goal: 300 };
}

async function printed(browser: Browser): Promise<Uint8Array> {
  const page = await browser.newPage();
  const text = SCHOOL_TRIP.en.handbook.sections.map(
    ({ heading, text }) => `<h2>${heading}</h2><p>${text} ${text}</p>`,
  );
  await page.setContent(
    `<section style="break-after: page">${text.join('')}</section>`.repeat(PAGES),
  );
  const bytes = await page.pdf();
  await page.close();
  return bytes;
}

const PASSAGES = 100_000;

async function searching(running: RunningService): Promise<Figure[]> {
  const { service } = running;
  const { accountId } = await signIn(running);
  const baseId = newBase(running, accountId);
  addSource(service, baseId, { name: 'a.md', mimeType: '', bytes: Buffer.from('Begins') });
  await allRead(running);
  const { sql } = service.database;
  const { id, place } = Object(
    sql.get`SELECT knowledge_sources.id, place FROM knowledge_sources
      JOIN knowledge_bases ON knowledge_bases.id = base_id WHERE base_id = ${baseId}`,
  );
  await writePassages(service, { id, place, version: 1 }, manyPassages());
  let answered = 0;
  const times = SCHOOL_TRIP.en.questions.map(([question]) => {
    const begun = performance.now();
    if (searchBase(service, baseId, question).length > 0) answered += 1;
    return performance.now() - begun;
  });
  // One asks for a word that stands nowhere.
  if (answered < times.length - 1) throw new Error('Nothing was found');
  const name = `a search among ${PASSAGES} passages`;
  return [
    { name, value: median(times), unit: 'ms', goal: 100 },
    { name: 'the slowest of them', value: Math.max(...times), unit: 'ms' },
  ];
}

/** As people write: the usual words in their usual shares, and between them many rare ones. */
function manyPassages() {
  const { handbook, letter, notes } = SCHOOL_TRIP.en;
  const written = [letter.text, notes.text, ...handbook.sections.map(({ text }) => text)];
  const usual = written.join(' ').match(/\p{L}+/gu) ?? [];
  let seed = 7;
  const next = (below: number) => (seed = (seed * 16_807) % 2_147_483_647) % below;
  const word = () =>
    next(3) > 0 ? usual[next(usual.length)] : `w${next(200) * next(200)}`.replace(/\d/g, letterOf);
  return Array.from({ length: PASSAGES }, (_, at) => ({
    heading: `${word()} ${word()}`,
    page: at,
    text: Array.from({ length: 120 }, word).join(' '),
  }));
}

const letterOf = (digit: string) => 'aeioulnrst'.charAt(Number(digit));

function newBase({ service }: RunningService, accountId: string): string {
  const project = projects.create(service, accountId, newProject({ name: 'Bench' }));
  return ensureBase(service, accountId, project.id);
}

function isReading({ service }: RunningService): boolean {
  const { sql } = service.database;
  const waiting = sql.get`SELECT 1 FROM knowledge_sources WHERE status NOT IN ('indexed', 'failed')
    UNION SELECT 1 FROM indexed_artifacts WHERE waits`;
  return waiting !== undefined;
}

async function allRead(running: RunningService): Promise<void> {
  while (isReading(running)) await setTimeout(50);
}
