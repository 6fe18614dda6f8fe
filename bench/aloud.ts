import { randomUUID } from 'node:crypto';
import { storeRun, storeThread } from '../e2e/storedThread.ts';
import { addMessage } from '../service/threads/messages.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const LETTERS = 5_000;
const RUNS = 5;
const SENTENCE = 'The **tide** comes in twice a day, and the moon is the reason for it. ';

/** How soon an answer is heard. */
const aloud: Topic = async (browser) => {
  const { address, service, accountId, session, stop } = await startSignedInService(browser);
  const threadId = storeThread(service, accountId, 1);
  const runId = randomUUID();
  storeRun(service, accountId, threadId, { id: runId });
  const content = SENTENCE.repeat(LETTERS / SENTENCE.length);
  addMessage(service, accountId, threadId, { role: 'assistant', runId, content });

  const context = await browser.newContext(session);
  const page = await context.newPage();
  await page.goto(`${address}/thread/${threadId}`);
  const button = page.getByRole('button', { name: 'Read aloud' }).last();
  await button.waitFor();
  const taken: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    taken.push(await page.evaluate(untilHeard));
    await page.getByRole('button', { name: 'Stop reading' }).click();
  }
  await context.close();
  await stop();
  return [
    {
      name: `an answer of ${LETTERS} letters is heard after`,
      value: median(taken),
      unit: 'ms',
      goal: 1500,
    },
  ];
};
export default aloud;

/** Runs in the page. */
function untilHeard(): Promise<number> {
  const { play } = HTMLMediaElement.prototype;
  const start = performance.now();
  return new Promise((resolve) => {
    HTMLMediaElement.prototype.play = function () {
      HTMLMediaElement.prototype.play = play;
      this.addEventListener('timeupdate', () => resolve(performance.now() - start), { once: true });
      return play.call(this);
    };
    const buttons = [...document.querySelectorAll<HTMLElement>('button[aria-label="Read aloud"]')];
    buttons.at(-1)?.click();
  });
}
