import { setTimeout } from 'node:timers/promises';
import type { Browser } from 'playwright';
import { makeArtifact } from '../service/artifacts/artifacts.ts';
import { makeFolder } from '../service/artifacts/folders.ts';
import { lastStamp } from '../service/artifacts/stamps.ts';
import { personAt } from '../service/testService.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const RUNS = 9;
const FEW = 100;
const MANY = 50_000;
const DELETED = 10_000;
/** How much longer a page may take with many files. */
const MOST_SLOWER = 25;

const PAGES = { 'the drive': '/library/mine', 'a search': '/library/search?q=contract' };

/** Whether a library of many years opens as one of the first day does. */
const manyFiles: Topic = async (browser) => {
  const few = await startWithFiles(browser, FEW);
  const many = await startWithFiles(browser, MANY);
  const figures: Figure[] = [];
  for (const [name, path] of Object.entries(PAGES)) {
    const times: [number[], number[]] = [[], []];
    // By turns, so that whatever else the machine does slows both.
    for (let run = 0; run < RUNS; run += 1) {
      times[0].push(await timeToOpen(browser, few, path));
      times[1].push(await timeToOpen(browser, many, path));
    }
    const [before, after] = [median(times[0]), median(times[1])];
    const slower = 100 * (after / before - 1);
    figures.push(
      { name: `${name} among ${FEW} files opens after`, value: before, unit: 'ms' },
      { name: `${MANY} files slow that down by`, value: slower, unit: '%', goal: MOST_SLOWER },
    );
  }
  figures.push(...(await deleteAndTakeBack(many)));
  await few.stop();
  await many.stop();
  return figures;
};
export default manyFiles;

const NAMES = ['Contract', 'Report', 'Minutes', 'Plan', 'Letter'];

/** A part of them lies in a folder, to be deleted with it. */
async function startWithFiles(browser: Browser, count: number) {
  const running = await startSignedInService(browser);
  const { service, accountId: ownerId } = running;
  const folderId = service.database.transaction(() => {
    const folder = makeFolder(service, { ownerId, name: 'Old things' }).id;
    for (let index = 0; index < count; index += 1) {
      const title = `${NAMES[index % NAMES.length]} ${index}`;
      const place = index < DELETED && count > DELETED ? folder : null;
      makeArtifact(service, { ownerId, kind: 'document', title, folderId: place });
    }
    return folder;
  });
  // They are read for the search once, and not each time that somebody looks.
  while (service.database.sql.get`SELECT 1 FROM indexed_artifacts WHERE waits`) {
    await setTimeout(200);
  }
  return { ...running, folderId };
}

async function timeToOpen(browser: Browser, service: SignedInService, path: string) {
  const context = await browser.newContext(service.session);
  const page = await context.newPage();
  await page.goto(service.address + path, { waitUntil: 'commit' });
  await page.locator('main a[href^="/artifact/"]').first().waitFor();
  const time = await page.evaluate(() => performance.now());
  await context.close();
  return time;
}

async function deleteAndTakeBack(
  running: SignedInService & { folderId: string },
): Promise<Figure[]> {
  const { service, address, accountId, folderId } = running;
  const { token } = service.accounts.signIn('bench@example.org', 'en');
  const person = personAt(address, `dovrane_session=${token}`, accountId);
  const timed = async (path: string, body?: object) => {
    const start = performance.now();
    const answer = Object(await person.json('POST', path, body));
    const files = answer.count?.artifacts;
    if (files !== DELETED) throw new Error(`${path} was for ${files} files.`);
    return { answer, seconds: (performance.now() - start) / 1000 };
  };
  const select = { list: { folderId }, asOf: String(lastStamp(service)) };
  const deleted = await timed('/v1/library/trash', { select });
  const back = await timed(`/v1/library/undo/${deleted.answer.undo.id}`);
  return [
    { name: `deleting ${DELETED} files`, value: deleted.seconds, unit: 's', goal: 1 },
    { name: 'taking that back', value: back.seconds, unit: 's', goal: 1 },
  ];
}
