import { execFile } from 'node:child_process';
import { join } from 'node:path';
import { promisify } from 'node:util';
import type { Browser, BrowserContextOptions, CDPSession } from 'playwright';
import { storeThread } from '../e2e/storedThread.ts';
import { startTestService } from '../service/testService.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const RUNS = 5;
const TURNS = 10;

/** What a first visit may meet, and how many times as long as an empty page ours may take there. */
const PLACES = [
  {
    name: 'slow',
    start: 2.8,
    thread: 5,
    /** A phone computes about this many times slower than a developer's machine. */
    enter: (devtools: CDPSession) => devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 }),
  },
  {
    name: 'far',
    start: 1.5,
    thread: 2,
    enter: (devtools: CDPSession) =>
      devtools.send('Network.emulateNetworkConditions', {
        offline: false,
        latency: 100,
        downloadThroughput: 1_250_000,
        uploadThroughput: 1_250_000,
      }),
  },
];

/** How long until a page is painted, beside an empty page of the same framework. */
const firstSecond: Topic = async (browser) => {
  const dovrane = await startSignedInService(browser);
  const empty = await startTestService({ client: await buildEmptyPage() });
  const thread = `/thread/${storeThread(dovrane.service, dovrane.accountId, TURNS)}`;
  const figures: Figure[] = [];
  for (const place of PLACES) {
    const paint = (address: string, shown: string, session?: BrowserContextOptions) =>
      timeToPaint(browser, address, shown, place.enter, session);
    const times = { empty: [] as number[], start: [] as number[], thread: [] as number[] };
    // By turns, so that whatever else the machine does slows all.
    for (let run = 0; run < RUNS; run += 1) {
      times.empty.push(await paint(empty.address, 'h1'));
      times.start.push(await paint(dovrane.address, 'h1', dovrane.session));
      times.thread.push(await paint(dovrane.address + thread, '.dv-msg-agent', dovrane.session));
    }
    const beside = median(times.empty);
    const ratio = (value: number[]) => median(value) / beside;
    figures.push(
      { name: `${place.name}: an empty page is painted after`, value: beside, unit: 'ms' },
      { name: 'the start page', value: ratio(times.start), unit: 'times', goal: place.start },
      { name: '20 messages', value: ratio(times.thread), unit: 'times', goal: place.thread },
    );
  }
  await Promise.all([dovrane.stop(), empty.stop()]);
  return figures;
};
export default firstSecond;

async function buildEmptyPage() {
  const root = join(import.meta.dirname, '..');
  const vite = join(root, 'node_modules/vite/bin/vite.js');
  await promisify(execFile)(process.execPath, [vite, 'build'], { cwd: join(root, 'bench/empty') });
  return join(root, '.cache/empty');
}

async function timeToPaint(
  browser: Browser,
  address: string,
  shown: string,
  enter: (devtools: CDPSession) => Promise<unknown>,
  session?: BrowserContextOptions,
): Promise<number> {
  const context = await browser.newContext(session);
  const page = await context.newPage();
  await enter(await context.newCDPSession(page));
  await page.goto(address, { waitUntil: 'commit' });
  const time = await page.evaluate(untilPainted, shown);
  await context.close();
  return time;
}

/** Runs in the page. What follows a frame comes after it was painted. */
function untilPainted(shown: string): Promise<number> {
  return new Promise((resolve) => {
    const look = () => {
      if (!document.querySelector(shown)) requestAnimationFrame(look);
      else requestAnimationFrame(() => setTimeout(() => resolve(performance.now())));
    };
    look();
  });
}
