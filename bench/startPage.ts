import { execFile } from 'node:child_process';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { storeThread } from '../e2e/storedThread.ts';
import { startTestService } from '../service/testService.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';
import { enterFar, enterSlow, timeToPaint, type Paint } from './timeToPaint.ts';

const RUNS = 7;
const TURNS = 10;

/** What a first visit may meet, and how many times as long as an empty page ours may take there. */
const PLACES = [
  { name: 'slow', enter: enterSlow, first: 1.5, start: 2.8, thread: 5 },
  { name: 'far', enter: enterFar, first: 1.5, start: 1.5, thread: 2 },
];

/** How long until a page is painted, beside an empty page of the same framework. */
const firstSecond: Topic = async (browser) => {
  const dovrane = await startSignedInService(browser);
  const empty = await startTestService({ client: await buildEmptyPage() });
  const thread = `/thread/${storeThread(dovrane.service, dovrane.accountId, TURNS)}`;
  const figures: Figure[] = [];
  for (const { name, enter, ...goals } of PLACES) {
    const visit = (address: string, element: string) =>
      timeToPaint(browser, dovrane.address + address, element, enter, dovrane.session);
    const paints = { empty: [] as Paint[], start: [] as Paint[], thread: [] as Paint[] };
    // By turns, so that whatever else the machine does slows all.
    for (let run = 0; run < RUNS; run += 1) {
      paints.empty.push(await timeToPaint(browser, empty.address, 'h1', enter));
      paints.start.push(await visit('/', 'h1'));
      paints.thread.push(await visit(thread, '.dv-msg-agent'));
    }
    const time = (page: keyof typeof paints, paint: keyof Paint) =>
      median(paints[page].map((taken) => taken[paint]));
    const beside = time('empty', 'asked');
    const first = time('start', 'first') / time('empty', 'first');
    figures.push(
      { name: `${name}: an empty page is painted after`, value: beside, unit: 'ms' },
      { name: 'the first paint', value: first, unit: 'times', goal: goals.first },
      ...(['start', 'thread'] as const).map((page) => ({
        name: page === 'start' ? 'the start page' : '20 messages',
        value: time(page, 'asked') / beside,
        unit: 'times',
        goal: goals[page],
      })),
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
