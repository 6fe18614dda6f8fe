import { execFile } from 'node:child_process';
import { join } from 'node:path';
import { promisify } from 'node:util';
import type { BrowserContext } from 'playwright';
import { startTestService } from '../service/testService.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const RUNS = 5;
/** A phone computes about this many times slower than a developer's machine. */
const SLOWER = 4;

/** How long a phone takes until the start page stands, beside an empty page of the same framework. */
const startPage: Topic = async (browser) => {
  const dovrane = await startSignedInService(browser);
  const empty = await startTestService({ client: await buildEmptyPage() });
  const times = { dovrane: [] as number[], empty: [] as number[] };
  for (let run = 0; run < RUNS; run += 1) {
    times.empty.push(await timeToUse(await browser.newContext(), empty.address));
    times.dovrane.push(await timeToUse(await browser.newContext(dovrane.session), dovrane.address));
  }
  await Promise.all([dovrane.stop(), empty.stop()]);
  const beside = Math.round(median(times.empty));
  return [
    { name: 'an empty page can be used after', value: beside, unit: 'ms' },
    { name: 'the start page', value: median(times.dovrane), unit: 'ms', goal: 2 * beside },
  ];
};
export default startPage;

async function buildEmptyPage() {
  const root = join(import.meta.dirname, '..');
  const vite = join(root, 'node_modules/vite/bin/vite.js');
  await promisify(execFile)(process.execPath, [vite, 'build'], { cwd: join(root, 'bench/empty') });
  return join(root, '.cache/empty');
}

async function timeToUse(context: BrowserContext, address: string): Promise<number> {
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.goto(address, { waitUntil: 'commit' });
  // The client draws its first heading together with everything that answers to it.
  const time = await page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const look = () => {
          if (document.querySelector('h1')) resolve(performance.now());
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  await context.close();
  return time;
}
