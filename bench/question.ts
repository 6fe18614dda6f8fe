import type { Browser } from 'playwright';
import { noteRequests } from '../e2e/requests.ts';
import { storeThread } from '../e2e/storedThread.ts';
import { newThread, threads } from '../service/threads/threads.ts';
import type { Topic } from './figures.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const THREADS = 100;
const MINUTE = 60_000;

/** What a page asks the service for, from the first key of a question until it is quiet again. */
const question: Topic = async (browser) => {
  const dovrane = await startSignedInService(browser, { instant: false });
  const { service, accountId, stop } = dovrane;
  const now = service.clock.now();
  service.database.transaction(() => {
    for (let index = 1; index <= THREADS; index += 1) {
      const thread = { ...newThread(now - index * MINUTE, null), title: `Conversation ${index}` };
      threads.create(service, accountId, thread);
    }
  });
  const goingOn = await ask(browser, dovrane, `/thread/${storeThread(service, accountId, 1)}`);
  const begins = await ask(browser, dovrane, '/');
  await stop();
  return [
    { name: 'a question in a conversation: requests', value: goingOn.requests, unit: '', goal: 15 },
    { name: 'their answers, uncompressed', value: goingOn.size, unit: 'kB', goal: 45 },
    { name: 'a question that begins one: requests', value: begins.requests, unit: '' },
    { name: 'their answers, uncompressed', value: begins.size, unit: 'kB' },
  ];
};
export default question;

async function ask(browser: Browser, { address, session }: SignedInService, path: string) {
  const context = await browser.newContext(session);
  const page = await context.newPage();
  const before = noteRequests(page);
  await page.goto(address + path);
  const words = page.getByRole('textbox').last();
  await words.waitFor();
  await before.untilQuiet();

  const { asked, untilQuiet } = noteRequests(page);
  await words.pressSequentially('What comes next, and what after that?', { delay: 60 });
  await words.press('Enter');
  const stop = page.getByRole('button', { name: 'Stop', exact: true });
  await stop.waitFor();
  await stop.waitFor({ state: 'hidden', timeout: MINUTE });
  await untilQuiet();
  let size = 0;
  for (const request of asked) {
    const answer = await request.response();
    size += ((await answer?.body())?.length ?? 0) / 1000;
  }
  await context.close();
  return { requests: asked.length, size };
}
