import { installDictionary } from '@dovrane/ui/languages/lookup.ts';
import type { Browser } from 'playwright';
import { fr } from '#lib/core/texts/fr.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import { storedRows } from '#lib/runs/storedRows.ts';
import french from '#lib/runs/texts/fr.ts';
import { openBusyThread } from './feed/busyThread.ts';
import { context } from './feed/context.ts';
import { longRun } from './feed/longRun.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { watchTasks } from './live/watchTasks.ts';
import { startSignedInService } from './signedInService.ts';

const STORED = 5_000;
const ROUNDS = 15;
const EVENTS_A_SECOND = 200;
const SECONDS = 30;

/** What the feed of a long run costs, read back and followed. */
const feedOfARun: Topic = async (browser) => [readBack(), ...(await follow(browser))];
export default feedOfARun;

function readBack(): Figure {
  installDictionary('fr', joinTexts(fr, french));
  const events = JSON.stringify(longRun(false).take(STORED).toArray());
  const parsing: number[] = [];
  const making: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const start = performance.now();
    const read = JSON.parse(events);
    const parsed = performance.now();
    storedRows({ messages: [], events: read }, context);
    parsing.push(parsed - start);
    making.push(performance.now() - parsed);
  }
  const goal = 5 * median(parsing);
  return { name: '5,000 stored events become rows in', value: median(making), unit: 'ms', goal };
}

/** On the page of the conversation, with everything that stands there. */
async function follow(browser: Browser): Promise<Figure[]> {
  const service = await startSignedInService(browser);
  const page = await openBusyThread(browser, service, EVENTS_A_SECOND);
  const draws = await page.evaluateHandle(watchFeed);
  const longestTask = await page.evaluateHandle(watchTasks);
  await page.waitForTimeout(SECONDS * 1000);
  const drawsPerFrame = await draws.evaluate((perFrame) => perFrame());
  const longestTaskMs = await longestTask.evaluate((longest) => longest());
  await page.context().close();
  await service.stop();
  const pace = `${EVENTS_A_SECOND} events a second`;
  return [
    { name: `draws per frame at ${pace}`, value: drawsPerFrame, unit: '', goal: 1 },
    { name: 'longest task meanwhile', value: longestTaskMs, unit: 'ms', goal: 50 },
  ];
}

/** Runs in the page; gives how often the feed was drawn for each frame since. */
function watchFeed(): () => number {
  let draws = 0;
  let frames = 0;
  const feed = document.querySelector('[data-feed]')?.closest('main') ?? document.body;
  new MutationObserver((changes) => {
    const isOfFeed = ({ target }: MutationRecord) =>
      target instanceof Element
        ? (target.closest('[data-feed]') ?? target.querySelector(':scope > [data-feed]'))
        : target.parentElement?.closest('[data-feed]');
    if (changes.some(isOfFeed)) draws += 1;
  }).observe(feed, { childList: true, characterData: true, subtree: true });
  const count = () => {
    frames += 1;
    requestAnimationFrame(count);
  };
  requestAnimationFrame(count);
  return () => draws / frames;
}
