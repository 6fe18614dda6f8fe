import type { Browser, Page } from 'playwright';
import { signIn } from '../service/testService.ts';
import { LESSON_FILE } from '../src/lib/bridge/wire/lessonFiles.ts';
import { sizeOfScripts } from './decks/playerScripts.ts';
import { median, type Topic } from './figures.ts';
import { lettersAcross } from './lettersAcross.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const SECTIONS = 40;
const BLOCKS = 50;
const ROUNDS = 5;
const KEYS = 40;
const FIRST = '.fe-writing section';

/** How soon one can read a lesson as long as a book in its editor, and how soon all see what is written in it. */
const lessonWriting: Topic = async (browser) => {
  const service = await startSignedInService(browser);
  const id = await storeLesson(service);
  const [ada, bo] = [await newPage(browser, service), await newPage(browser, service)];
  const scripts = await scriptsOf(ada, `/artifact/${id}`);
  const deck = await scriptsOf(ada, `/artifact/${await makeDeck(service)}`);
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) times.push(await openLesson(ada, id));
  await openLesson(bo, id);
  for (const page of [ada, bo]) await beginWriting(page);
  const across = await lettersAcross(ada, bo, FIRST);
  const key = await answerToKeys(ada);
  for (const page of [ada, bo]) await page.context().close();
  await service.stop();
  const blocks = (SECTIONS * BLOCKS).toLocaleString('en');
  return [
    {
      name: `a lesson of ${blocks} blocks is read, without the shared core`,
      value: median(times),
      unit: 'ms',
      goal: 1200,
    },
    { name: 'a key in it is seen within', value: key, unit: 'ms', goal: 50 },
    { name: 'a letter is on the other screen after', value: median(across), unit: 'ms', goal: 150 },
    {
      name: 'scripts beside those of other documents that are shared',
      value: sizeOfScripts(scripts.difference(deck)),
      unit: 'kB',
      goal: 160,
    },
  ];
};
export default lessonWriting;

/** Mostly text, as lessons are. What has an editor of its own, which comes with the first such block, stands further below. */
async function storeLesson(service: SignedInService): Promise<string> {
  const person = await signIn(service, 'bench@example.org');
  const made = await person.json('POST', '/v1/library-artifacts', { kind: 'dvf', title: 'Bees' });
  const { id } = Object(made);
  const text = 'Bees **dance** to tell the others where they have found something. '.repeat(3);
  const paragraph = { type: 'paragraph', props: { text } };
  const kinds = [
    { type: 'heading', variant: 'h3', props: { text: 'What they tell' } },
    { type: 'callout', props: { kind: 'tip', text } },
    { type: 'list', props: { items: [{ text: 'Pollen' }, { text: 'Honey' }] } },
  ];
  const sections = Array.from({ length: SECTIONS }, (_, section) => ({
    id: `s${section}`,
    title: `Section ${section + 1}`,
    kind: 'content',
    blocks: Array.from(
      { length: BLOCKS },
      (_, at) => (section > 0 ? kinds : kinds.slice(0, 2))[at % 10] ?? paragraph,
    ),
  }));
  const flow = JSON.stringify({ title: 'Bees', sections });
  const body = { contentBase64: Buffer.from(flow).toString('base64'), keepsBefore: true };
  await person.send('PUT', `/v1/library-artifacts/${id}/asset/${LESSON_FILE}`, body);
  return String(id);
}

async function makeDeck(service: SignedInService): Promise<string> {
  const person = await signIn(service, 'bench@example.org');
  const made = await person.json('POST', '/v1/library-artifacts', { kind: 'dvp', title: 'Bees' });
  return String(Object(made).id);
}

async function newPage(browser: Browser, { address, session }: SignedInService): Promise<Page> {
  const context = await browser.newContext({ baseURL: address, locale: 'en', ...session });
  return context.newPage();
}

/** What a page of a shared document asks for until one can write in it. */
async function scriptsOf(page: Page, address: string): Promise<Set<string>> {
  const asked = new Set<string>();
  const note = (request: { url(): string }) => {
    const { pathname } = new URL(request.url());
    if (pathname.endsWith('.js')) asked.add(pathname);
  };
  page.on('request', note);
  await page.goto(address);
  await page.locator('[data-save="saved"]').waitFor();
  await page.waitForTimeout(3000);
  page.off('request', note);
  return asked;
}

/** Until its text is painted, in milliseconds. The shared core comes only then. */
async function openLesson(page: Page, id: string): Promise<number> {
  const read = Promise.withResolvers<void>();
  await page.route(/loro.*\.wasm/, async (route) => {
    await read.promise;
    await route.continue();
  });
  await page.goto(`/artifact/${id}`, { waitUntil: 'commit' });
  const shown = await page.waitForFunction(
    (first) => document.querySelector(first) && performance.now(),
    FIRST,
    { polling: 'raf' },
  );
  read.resolve();
  await page.locator('.fe-writing[contenteditable=true]').waitFor();
  await page.unroute(/loro.*\.wasm/);
  return Number(await shown.jsonValue());
}

async function beginWriting(page: Page): Promise<void> {
  await page.locator(`${FIRST} p`).first().click();
  await page.waitForTimeout(1000);
}

/** From the press of a key until its letter is painted. */
async function answerToKeys(page: Page): Promise<number> {
  const times = await page.evaluateHandle(() => {
    const all: number[] = [];
    const painted = ({ timeStamp }: Event) =>
      requestAnimationFrame(() => setTimeout(() => all.push(performance.now() - timeStamp)));
    document.addEventListener('keydown', painted, true);
    return all;
  });
  await page.keyboard.type('a'.repeat(KEYS), { delay: 100 });
  return median(await times.jsonValue());
}
