import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { tone } from '@dovrane/players/lesson/blocks/samples/everyLook.ts';
import type { Browser } from 'playwright';
import { loadSharp } from '../service/common/sharp.ts';
import type { Topic } from './figures.ts';
import { longestTask } from './longestTask.ts';

const PHOTOGRAPHS = 200;
const WAVES = 10;
/** Nobody answers there but this measurement. */
const ADDRESS = 'http://lesson.example';

/** What lessons with many pictures and sounds ask of a computer that only shows them. */
const lessonMedia: Topic = async (browser) => {
  const names = Array.from({ length: PHOTOGRAPHS }, (_, at) => `media/${at}.jpg`);
  const images = names.map((value) => ({ image: { value, width: 4000, height: 3000 } }));
  const gallery = await openLesson(browser, [{ type: 'gallery_grid', props: { images } }]);
  await browser.startTracing(gallery.page, { categories: ['toplevel'] });
  await gallery.next();
  await gallery.page.waitForFunction(() => document.images[0]?.complete);
  await gallery.page.waitForLoadState('networkidle');
  const task = longestTask(await browser.stopTracing());
  const loaded = gallery.photographs();
  await gallery.page.close();

  const audio = { value: tone(2) };
  const waves = Array.from({ length: WAVES }, () => {
    return { type: 'audio', variant: 'waveform', props: { audio } };
  });
  const sounds = await openLesson(browser, waves);
  await sounds.next();
  await sounds.page.waitForTimeout(1000);
  const frames = await sounds.page.evaluate(countFrames);
  await sounds.page.close();
  return [
    {
      name: `longest task as a gallery of ${PHOTOGRAPHS} photographs opens`,
      value: task,
      unit: 'ms',
      goal: 50,
    },
    { name: 'photographs of them that are loaded at once', value: loaded, unit: '', goal: 60 },
    {
      name: `frames a second for ${WAVES} waves that stand still`,
      value: frames,
      unit: '',
      goal: 0,
    },
  ];
};
export default lessonMedia;

/** A lesson whose second section holds these blocks. */
async function openLesson(browser: Browser, blocks: readonly object[]) {
  const sharp = await loadSharp();
  const noise = { type: 'gaussian', mean: 128, sigma: 30 } as const;
  const photograph = await sharp({
    create: { width: 1000, height: 750, channels: 3, background: 'grey', noise },
  })
    .resize(4000)
    .jpeg({ quality: 90 })
    .toBuffer();
  const player = readFileSync(join(import.meta.dirname, '../build/players/lesson.js'));
  // With something left to read, nobody celebrates yet.
  const sections = [[], blocks, []].map((those, at) => ({ title: `${at}`, blocks: those }));
  const data = JSON.stringify({ id: 'shown', locale: 'en', sections });
  const html = `<!doctype html><meta name="viewport" content="width=device-width">
    <div id="app"></div><script type="application/json" id="lesson-data">${data}</script>
    <script src="player.js"></script>`;

  const page = await browser.newPage({ viewport: { width: 1440, height: 900 } });
  let photographs = 0;
  await page.route(`${ADDRESS}/**`, (route) => {
    const address = route.request().url();
    if (address.endsWith('.jpg')) {
      photographs += 1;
      return route.fulfill({ body: photograph, contentType: 'image/jpeg' });
    }
    return address.endsWith('.js')
      ? route.fulfill({ body: player, contentType: 'text/javascript' })
      : route.fulfill({ body: html, contentType: 'text/html; charset=utf-8' });
  });
  await page.goto(`${ADDRESS}/`);
  return {
    page,
    photographs: () => photographs,
    next: () => page.getByRole('button', { name: 'Next', exact: true }).click(),
  };
}

/** Runs in the page: how often it asks to draw within a second. */
async function countFrames(): Promise<number> {
  const { requestAnimationFrame: ask } = window;
  let asked = 0;
  window.requestAnimationFrame = (draw) => {
    asked += 1;
    return ask(draw);
  };
  await new Promise((resolve) => setTimeout(resolve, 1000));
  window.requestAnimationFrame = ask;
  return asked;
}
