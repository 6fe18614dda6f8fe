import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser, Page, Request } from 'playwright';
import { storeThread } from '../e2e/storedThread.ts';
import { buildPage } from './builtPage.ts';
import type { Figure, Topic } from './figures.ts';
import type * as filmFigures from './films/filmFigures.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';
import { watchMemory } from './watchMemory.ts';

declare global {
  var filmTools: typeof filmFigures;
}

/** Twelve seconds. */
const FILM = readFileSync(
  join(import.meta.dirname, '../src/lib/editors/video/film/samples/flash.mp4'),
).toString('base64');

/** What it takes to cut films on the device. */
const films: Topic = async (browser) => {
  const running = await startSignedInService(browser);
  const figures = [...(await reckon(browser, running)), ...(await openEditor(browser, running))];
  await running.stop();
  return figures;
};
export default films;

async function reckon(browser: Browser, { address }: SignedInService): Promise<Figure[]> {
  const { script } = await buildPage(
    join(import.meta.dirname, 'films/filmFigures.ts'),
    'filmTools',
  );
  const page = await browser.newPage();
  // Browsers read and write films only for pages that came by a safe way.
  await page.goto(`${address}/licences.txt`);
  await page.evaluate(script);
  const src = `data:video/mp4;base64,${FILM}`;
  const seconds = await page.evaluate(async (src) => {
    const minute = await filmTools.render(src, 12, 5);
    return (await filmTools.render(minute.url, 60, 1)).seconds;
  }, src);
  const hour = await page.evaluate((src) => filmTools.repeat(src, 12, 300), src);
  const held = await watchPages(browser);
  const { duration } = await page.evaluate(
    (src) => filmTools.audioPeaks({ src, count: 2000 }),
    hour,
  );
  const grown = held.end();
  if (duration < 3500) throw new Error(`an hour of ${duration} seconds`);
  await page.close();
  return [
    { name: 'a minute in 1280 × 720 is written in', value: seconds, unit: 's', goal: 60 },
    { name: 'the waveform of an hour holds', value: grown, unit: 'MB', goal: 250 },
  ];
}

/** The memory of all pages, of which only one does anything. */
async function watchPages(browser: Browser) {
  const devtools = await browser.newBrowserCDPSession();
  const { processInfo } = await devtools.send('SystemInfo.getProcessInfo');
  const pages = processInfo.filter(({ type }) => type === 'renderer');
  const watched = pages.map(({ id }) => watchMemory(id));
  for (const memory of watched) memory.begin();
  return { end: () => Math.max(...watched.map((memory) => memory.end())) };
}

async function openEditor(browser: Browser, running: SignedInService): Promise<Figure[]> {
  const threadId = storeThread(running.service, running.accountId, 1);
  const page = await (await browser.newContext(running.session)).newPage();
  await page.goto(`${running.address}/thread/${threadId}`);
  const edit = page.getByRole('button', { name: 'Edit sea.mp4' });
  await page.getByRole('textbox').waitFor();
  await page.evaluate((film) => {
    const bytes = Uint8Array.from(atob(film), (letter) => letter.charCodeAt(0));
    const dataTransfer = new DataTransfer();
    dataTransfer.items.add(new File([bytes], 'sea.mp4', { type: 'video/mp4' }));
    const drop = new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true });
    document.querySelector('main')?.dispatchEvent(drop);
  }, FILM);
  await edit.waitFor();
  await page.waitForTimeout(SETTLES_MS);
  const opening = await codeFetchedBy(page, async () => {
    await edit.click();
    await page.getByRole('button', { name: /^Clip 1/ }).waitFor();
  });
  const writing = await codeFetchedBy(page, async () => {
    await page.getByRole('button', { name: 'Attach to the message' }).click();
    await page.getByText('sea (edited).mp4', { exact: true }).waitFor();
  });
  await page.context().close();
  return [
    { name: 'opening the editor downloads', value: opening, unit: 'kB', goal: 200 },
    { name: 'the first film that is written downloads', value: writing, unit: 'kB' },
  ];
}

const SETTLES_MS = 3_000;

/** What an act has the page fetch of the client itself, in kB; the film does not count. */
async function codeFetchedBy(page: Page, act: () => Promise<unknown>): Promise<number> {
  const asked: Request[] = [];
  const note = (request: Request) => {
    if (new URL(request.url()).pathname.startsWith('/_app/')) asked.push(request);
  };
  page.on('requestfinished', note);
  await act();
  await page.waitForTimeout(SETTLES_MS);
  page.off('requestfinished', note);
  const sizes = await Promise.all(asked.map((request) => request.sizes()));
  return sizes.reduce((sum, { responseBodySize }) => sum + responseBodySize, 0) / 1000;
}
