import type { Browser, BrowserContextOptions, CDPSession } from 'playwright';

export interface Paint {
  /** When anything was painted. */
  first: number;
  /** When what was asked for was. */
  asked: number;
}

type Enter = (devtools: CDPSession) => Promise<unknown>;

/** A phone computes about this many times slower than a developer's machine. */
export const enterSlow: Enter = (devtools) =>
  devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });

export const enterFar: Enter = (devtools) =>
  devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 100,
    downloadThroughput: 1_250_000,
    uploadThroughput: 1_250_000,
  });

/** How long a first visit takes until an element is painted, in milliseconds. */
export async function timeToPaint(
  browser: Browser,
  address: string,
  element: string,
  enter: Enter,
  session?: BrowserContextOptions,
): Promise<Paint> {
  const context = await browser.newContext(session);
  const page = await context.newPage();
  await enter(await context.newCDPSession(page));
  await page.goto(address, { waitUntil: 'commit' });
  const paint = await page.evaluate(untilPainted, element);
  await context.close();
  return paint;
}

/** Runs in the page. What follows a frame comes after it was painted. */
function untilPainted(element: string): Promise<Paint> {
  return new Promise((resolve) => {
    const tell = () => {
      const [first] = performance.getEntriesByName('first-paint');
      resolve({ first: first?.startTime ?? 0, asked: performance.now() });
    };
    const look = () => {
      if (!document.querySelector(element)) requestAnimationFrame(look);
      else requestAnimationFrame(() => setTimeout(tell));
    };
    look();
  });
}
