import {
  closeSync,
  ftruncateSync,
  mkdirSync,
  mkdtempSync,
  openSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Browser } from 'playwright';
import { makeArtifact } from '../service/artifacts/artifacts.ts';
import { keepContent, placeOfContent } from '../service/common/contents.ts';
import type { Service } from '../service/common/service.ts';
import { unpacked } from '../service/courses/samples/storedCourses.ts';
import { signIn, startTestService } from '../service/testService.ts';
import { median, type Topic } from './figures.ts';
import { watchMemory } from './watchMemory.ts';

const MEGABYTES = 500;
const SLIDES = 30;
const ROUNDS = 5;

/** What it costs to pack a lesson with long films, and how soon a deck is seen that opens from a folder. */
const takenAlong: Topic = async (browser) => {
  const running = await startTestService();
  const ada = await signIn(running);
  const get = (id: string) =>
    ada.send('GET', `/v1/artifacts/art_${id}/export?format=html_standalone`);

  const lesson = storeFilms(running.service, ada.accountId);
  const memory = watchMemory(process.pid);
  const discard = async () => {
    for await (const _ of (await get(lesson)).body ?? []);
  };
  // The first time, the service reads the sets of icons, which it keeps.
  await discard();
  const before = performance.now();
  await discard();
  const packing = performance.now() - before;
  // Whoever asks how much is held stops the service each time.
  memory.begin();
  await discard();
  const grown = memory.end();

  const files = await unpacked(await get(storeSlides(running.service, ada.accountId)));
  await running.stop();
  const opening = await openFromDisk(browser, files);
  return [
    { name: `a lesson with ${MEGABYTES} MB of films leaves in`, value: packing, unit: 'ms' },
    { name: 'meanwhile the service grows by', value: grown, unit: 'MB', goal: 50 },
    {
      name: `the first of ${SLIDES} slides in a folder is seen after`,
      value: opening,
      unit: 'ms',
      goal: 1000,
    },
  ];
};
export default takenAlong;

const json = (value: unknown) => Buffer.from(JSON.stringify(value));

function storeFilms(service: Service, ownerId: string): string {
  const sha256 = 'f'.repeat(64);
  const flow = json({
    sections: [{ blocks: [{ type: 'video', props: { video: 'media/film.mp4' } }] }],
  });
  const files = [
    { path: 'current/flow.json', sha256: keepContent(service, flow), size: flow.length },
    { path: 'current/media/film.mp4', sha256, size: MEGABYTES * 1024 * 1024 },
  ];
  // A file of zeros that takes no room on the disk.
  const film = openSync(placeOfContent(service, sha256), 'w');
  ftruncateSync(film, MEGABYTES * 1024 * 1024);
  closeSync(film);
  return makeArtifact(service, { ownerId, kind: 'dvf', title: 'Films', files }).id;
}

function storeSlides(service: Service, ownerId: string): string {
  const objects = [{ type: 'text', x: 100, y: 60, w: 900, props: { content: 'The tides' } }];
  const bytes = json({ slides: Array.from({ length: SLIDES }, () => ({ objects })) });
  const file = { path: 'current/presentation.json', sha256: keepContent(service, bytes) };
  const files = [{ ...file, size: bytes.length }];
  return makeArtifact(service, { ownerId, kind: 'dvp', title: 'Tides', files }).id;
}

/** Each time in a browser window that has seen nothing yet. */
async function openFromDisk(browser: Browser, files: ReadonlyMap<string, Uint8Array>) {
  const folder = mkdtempSync(join(tmpdir(), 'dovrane-bench-'));
  for (const [name, bytes] of files) {
    mkdirSync(dirname(join(folder, name)), { recursive: true });
    writeFileSync(join(folder, name), bytes);
  }
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const page = await browser.newPage();
    const before = performance.now();
    await page.goto(pathToFileURL(join(folder, 'index.html')).href);
    await page.getByText(`Slide 1 of ${SLIDES}`).waitFor({ state: 'attached' });
    times.push(performance.now() - before);
    await page.close();
  }
  rmSync(folder, { recursive: true });
  return median(times);
}
