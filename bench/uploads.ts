import { once } from 'node:events';
import { createServer } from 'node:http';
import type { Page } from 'playwright';
import { startOwnService } from '../e2e/service.ts';
import { signIn } from '../e2e/signIn.ts';
import { median, type Topic } from './figures.ts';
import { watchMemory } from './watchMemory.ts';

const MEGABYTES = 300;
const RUNS = 3;

/** What it costs to hand over a large file, beside the bare way of its bytes. */
const uploads: Topic = async (browser) => {
  const service = await startOwnService();
  const context = await browser.newContext();
  const page = await context.newPage();
  await page.goto(`${service.address}/native/sign-in`);
  await signIn(page, 'bench@example.org');

  const memory = watchMemory(service.pid ?? 0);
  const taken: number[] = [];
  // The first run only warms up: browsers and services keep what they have once needed.
  for (let run = 0; run <= RUNS; run += 1) {
    if (run === 1) memory.begin();
    const ms = await measure(page, 'upload');
    if (run > 0) taken.push(ms);
  }
  const grown = memory.end();
  await service.stop();

  const bare = await putBare(page);
  await context.close();
  const [whole, alone] = [median(taken), median(bare)];
  return [
    { name: `a file of ${MEGABYTES} MB arrives in`, value: whole, unit: 'ms' },
    { name: 'times as long as its bytes alone', value: whole / alone, unit: '', goal: 3 },
    { name: 'meanwhile the service grows by', value: grown, unit: 'MB', goal: 50 },
  ];
};
export default uploads;

/** The same bytes, to a server that lets them fall. */
async function putBare(page: Page): Promise<number[]> {
  const server = createServer((request, response) => {
    request.resume().once('end', () => response.end());
  }).listen(0, 'localhost');
  await once(server, 'listening');
  const address = server.address();
  await page.goto(`http://localhost:${typeof address === 'object' && address?.port}`);
  const taken: number[] = [];
  for (let run = 0; run < RUNS; run += 1) taken.push(await measure(page, 'put'));
  server.close();
  server.closeAllConnections();
  return taken;
}

/** Milliseconds for bytes that nobody has seen before. */
async function measure(page: Page, how: 'upload' | 'put'): Promise<number> {
  // Browsers have no room for a second file of this size before they have freed the first.
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('HeapProfiler.collectGarbage');
  return page.evaluate(
    async ({ size, how }) => {
      const bytes = new Uint8Array(size);
      for (let at = 0; at < size; at += 65_536) {
        crypto.getRandomValues(bytes.subarray(at, at + 65_536));
      }
      const begun = performance.now();
      if (how === 'put') await fetch('/', { method: 'PUT', body: new Blob([bytes]) });
      else {
        const answer = await window.dovrane?.invoke('attachment:upload', { bytes: bytes.buffer });
        if (!answer?.ok) throw new Error(answer?.error);
      }
      return performance.now() - begun;
    },
    { size: MEGABYTES * 1_000_000, how },
  );
}
