import type { Page, Request } from 'playwright';

/** So long without a request, and a page has nothing left to ask. */
const QUIET_MS = 3_000;

/** Notes what a page asks the service for from now on. */
export function noteRequests(page: Page) {
  const asked: Request[] = [];
  let latest = performance.now();
  page.on('request', (request) => {
    if (!new URL(request.url()).pathname.startsWith('/v1/')) return;
    asked.push(request);
    latest = performance.now();
  });
  return {
    asked,
    async untilQuiet(): Promise<void> {
      latest = performance.now();
      while (performance.now() - latest < QUIET_MS) await page.waitForTimeout(100);
    },
  };
}
