import type { Browser, Page } from 'playwright';
import { startTestModel, type Reply } from '../service/testModel.ts';
import { median, type Topic } from './figures.ts';
import { watchTasks } from './live/watchTasks.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const RUNS = 7;
const WORDS = 2_000;
const WORDS_A_SECOND = 1_000;
/** So many words come at once. */
const TOGETHER = 5;

/** What a model says, on its way to the page. */
const modelAnswer: Topic = async (browser) => {
  let reply: Reply = ['Good day.'];
  const model = await startTestModel(() => reply);
  const signedIn = await startSignedInService(browser, {
    instant: false,
    model: { address: model.address },
  });
  const page = await openConversation(browser, signedIn);

  const [first] = model.requests;
  const beside = JSON.stringify(first).length - 'Hello'.length;

  const delays: number[] = [];
  for (let run = 0; run <= RUNS; run += 1) {
    const asked = Promise.withResolvers<void>();
    reply = [{ until: asked.promise }, `Answer${run} `, 'and no more.'];
    const seenAt = page.evaluate(whenShown, `Answer${run}`);
    await ask(page, 'What now?');
    // The page has opened the stream of the run by then.
    await page.waitForTimeout(700);
    const at = Date.now();
    asked.resolve();
    // The first run only warms up.
    if (run > 0) delays.push((await seenAt) - at);
    await untilSaid(page, `Answer${run} and no more.`);
  }

  const pieces = Array.from({ length: WORDS / TOGETHER }, (_, piece) => [
    Array.from({ length: TOGETHER }, (_, word) => `word${piece * TOGETHER + word} `).join(''),
    (1000 * TOGETHER) / WORDS_A_SECOND,
  ]);
  reply = pieces.flat();
  await page.evaluate(`void (window.longestTask = (${watchTasks})())`);
  await ask(page, 'And all of it?');
  await untilSaid(page, `word${WORDS - 1}`);
  const longest = Number(await page.evaluate('window.longestTask()'));

  await page.context().close();
  await signedIn.stop();
  model.stop();
  return [
    { name: 'the first letter is shown after', value: median(delays), unit: 'ms', goal: 50 },
    { name: 'letters beside the words of a first question', value: beside, unit: '', goal: 9_000 },
    { name: 'longest task while 2,000 words come', value: longest, unit: 'ms', goal: 50 },
  ];
};
export default modelAnswer;

async function openConversation(browser: Browser, { address, session }: SignedInService) {
  const context = await browser.newContext(session);
  const page = await context.newPage();
  await page.goto(address);
  await ask(page, 'Hello');
  await page.waitForURL('**/thread/*');
  await untilSaid(page, 'Good day.');
  return page;
}

async function ask(page: Page, words: string): Promise<void> {
  const composer = page.getByRole('textbox').last();
  await composer.fill(words);
  await composer.press('Enter');
}

/** Until the agent has said this and is done. */
async function untilSaid(page: Page, words: string): Promise<void> {
  await page.getByText(words).waitFor();
  await page.getByRole('button', { name: 'Stop', exact: true }).waitFor({ state: 'hidden' });
}

/** Runs in the page: the instant at which a text has been drawn. */
function whenShown(text: string): Promise<number> {
  return new Promise((resolve) => {
    const observer = new MutationObserver(() => {
      if (!document.body.textContent.includes(text)) return;
      observer.disconnect();
      // A timer that is set in a frame runs once that has been drawn.
      setTimeout(() => resolve(Date.now()));
    });
    observer.observe(document.body, { subtree: true, childList: true, characterData: true });
  });
}
