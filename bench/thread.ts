import type { Browser, BrowserContextOptions, Page } from 'playwright';
import { storeThread } from '../e2e/storedThread.ts';
import { openBusyThread } from './feed/busyThread.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { visit } from './firstVisit.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const SHORT = 20;
const LONG = 5_000;
const RUNS = 7;
const EVENTS_A_SECOND = 200;

/** The page of a conversation: how it opens, and how it writes while an agent works. */
const threadPage: Topic = async (browser) => {
  const signedIn = await startSignedInService(browser);
  const { address, service, accountId, session } = signedIn;
  const addressOf = (messages: number) =>
    `${address}/thread/${storeThread(service, accountId, messages / 2)}`;
  const short = addressOf(SHORT);
  const long = addressOf(LONG);

  const context = await browser.newContext(session);
  const figures = [
    ...(await visit('thread page', context, short, 1, { script: 230, scripts: 16 })),
    ...(await openBoth(browser, session, short, long)),
    ...(await goBetween(browser, session, short, long)),
    await typeWhileStreaming(browser, signedIn),
  ];
  await signedIn.stop();
  return figures;
};
export default threadPage;

async function openBoth(
  browser: Browser,
  session: BrowserContextOptions,
  short: string,
  long: string,
): Promise<Figure[]> {
  const context = await browser.newContext(session);
  const times = new Map<string, number[]>([
    [short, []],
    [long, []],
  ]);
  const held = new Map<string, number>();
  for (let run = 0; run <= RUNS; run += 1) {
    for (const [address, taken] of times) {
      const page = await context.newPage();
      await page.goto(address, { waitUntil: 'commit' });
      const time = await page.evaluate(untilAnswered);
      // The first round fills the browser's cache.
      if (run > 0) taken.push(time);
      if (run === RUNS) held.set(address, await heldBy(page));
      await page.close();
    }
  }
  await context.close();
  const [beside = 0, time = 0] = [short, long].map((address) => median(times.get(address) ?? []));
  const more = (held.get(long) ?? 0) - (held.get(short) ?? 0);
  return [
    { name: `${SHORT} stored messages are shown after`, value: beside, unit: 'ms' },
    { name: '5,000 stored messages', value: time, unit: 'ms', goal: 2 * beside },
    { name: 'and hold so much more', value: more, unit: 'MB', goal: 20 },
  ];
}

/** Runs in the page. */
function untilAnswered(): Promise<number> {
  return new Promise((resolve) => {
    const look = () => {
      if (document.querySelector('.dv-msg-agent')) resolve(performance.now());
      else requestAnimationFrame(look);
    };
    look();
  });
}

/** From one conversation to the next, by the links of the sidebar. */
async function goBetween(
  browser: Browser,
  session: BrowserContextOptions,
  short: string,
  long: string,
): Promise<Figure[]> {
  const context = await browser.newContext(session);
  const page = await context.newPage();
  await page.goto(short);
  await page.getByText(`Answer ${SHORT / 2}.`).waitFor();
  const times = new Map<number, number[]>([
    [LONG, []],
    [SHORT, []],
  ]);
  for (let run = 0; run <= RUNS; run += 1) {
    for (const [messages, taken] of times) {
      const { pathname } = new URL(messages === LONG ? long : short);
      const time = await page.evaluate(untilNext, [pathname, `Answer ${messages / 2}.`] as const);
      if (run > 0) taken.push(time);
      await page.waitForTimeout(500);
    }
  }
  await context.close();
  return [...times].map(([messages, taken]) => ({
    name: `from another conversation to one of ${messages}`,
    value: median(taken),
    unit: 'ms',
    goal: 100,
  }));
}

/** Runs in the page. */
function untilNext([address, answer]: readonly [string, string]): Promise<number> {
  const start = performance.now();
  document.querySelector<HTMLElement>(`nav a[href="${address}"]`)?.click();
  return new Promise((resolve) => {
    const look = () => {
      const answers = [...document.querySelectorAll('.dv-msg-agent')];
      // What follows a frame comes after it was painted.
      if (answers.some(({ textContent }) => textContent.includes(answer)))
        setTimeout(() => resolve(performance.now() - start));
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  });
}

async function heldBy(page: Page): Promise<number> {
  await page.waitForTimeout(1000);
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('HeapProfiler.collectGarbage');
  const { usedSize, embedderHeapUsedSize } = await devtools.send('Runtime.getHeapUsage');
  return (usedSize + embedderHeapUsedSize) / 1_000_000;
}

async function typeWhileStreaming(browser: Browser, service: SignedInService): Promise<Figure> {
  const page = await openBusyThread(browser, service, EVENTS_A_SECOND);
  const words = page.getByRole('textbox').last();
  await words.focus();
  await page.evaluate(noteKeys);
  await words.pressSequentially('What comes next, and what after that? '.repeat(4), { delay: 60 });
  const slowest = await page.evaluate(() => Math.max(...window.keys));
  await page.context().close();
  return { name: 'slowest key while an agent writes', value: slowest, unit: 'ms', goal: 50 };
}

declare global {
  interface Window {
    /** How long each key took until the page showed what came of it, in milliseconds. */
    keys: number[];
  }
}

/** Runs in the page. A key that is answered within a frame is not told. */
function noteKeys(): void {
  window.keys = [0];
  const events = { type: 'event', durationThreshold: 16 };
  new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) window.keys.push(duration);
  }).observe(events);
}
