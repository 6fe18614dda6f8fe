import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { FrameLocator, Page } from '@playwright/test';
import { unpacked } from '../service/courses/samples/storedCourses.ts';
import { exported } from './exportedCourse.ts';
import { expect, test } from './journey.ts';
import { startLearningPlatform } from './learningPlatform.ts';

/** Opens the page in a folder as a double click does. Without a network it may ask for nothing but its own files. */
async function openFromDisk(page: Page, files: ReadonlyMap<string, Uint8Array>) {
  const folder = await mkdtemp(join(tmpdir(), 'dovrane-taken-'));
  for (const [name, bytes] of files) {
    await mkdir(dirname(join(folder, name)), { recursive: true });
    await writeFile(join(folder, name), bytes);
  }
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  await page.context().setOffline(true);
  await page.goto(pathToFileURL(join(folder, 'index.html')).href);
  return {
    strangers: () => asked.filter((address) => !/^(file|data|blob):/.test(address)),
    close: () => rm(folder, { recursive: true }),
  };
}

const loadedFonts = (page: Page) =>
  page.evaluate(() =>
    [...document.fonts].flatMap(({ status, family }) => (status === 'loaded' ? family : [])),
  );

/** Notes whether the page leads a sound through itself, where a sleeping context would swallow it. */
const noteLedSounds = (page: Page) =>
  page.addInitScript(() => {
    const { createMediaElementSource: lead } = AudioContext.prototype;
    AudioContext.prototype.createMediaElementSource = function (element) {
      document.documentElement.dataset['led'] = this.state;
      return Reflect.apply(lead, this, [element]);
    };
  });

for (const [format, led] of [
  // Browsers silence what a page on a disk leads through itself.
  ['html_standalone', null],
  ['html_single_file', 'running'],
] as const) {
  test(`a lesson plays from a disk without a network: ${format}`, async ({ page }) => {
    await noteLedSounds(page);
    const answer = await exported('lesson', format);
    const files =
      format === 'html_standalone'
        ? await unpacked(answer)
        : new Map([['index.html', new Uint8Array(await answer.arrayBuffer())]]);
    const { strangers, close } = await openFromDisk(page, files);
    await expect(page.getByText('Water finds the lowest way.</script><!--')).toBeVisible();
    const picture = page.getByRole('img', { name: 'Sea' });
    await expect
      .poll(() => picture.evaluate((image) => Reflect.get(image, 'naturalWidth')))
      .toBe(300);
    await expect(
      page.getByRole('listitem').filter({ hasText: 'Coast' }).locator('path'),
    ).toBeVisible();
    await expect.poll(() => loadedFonts(page)).toEqual(expect.arrayContaining(['Cambria']));
    await expect(page.getByRole('img', { name: 'pie' })).toBeVisible();
    await page.getByRole('button', { name: 'In the sea' }).click();
    await page.getByRole('button', { name: 'Check Answer' }).click();
    await expect(page.getByText('Correct!', { exact: true }).last()).toBeVisible();

    await page.getByRole('button', { name: 'Next', exact: true }).click();
    const film = page.getByLabel('Tides');
    const member = (name: string) => film.evaluate((video, of) => Reflect.get(video, of), name);
    await expect.poll(() => member('duration')).toBeGreaterThan(10);
    const cues = () =>
      film.evaluate((video) => Reflect.get(video, 'textTracks')[0]?.cues?.[0]?.text ?? '');
    await expect.poll(cues).toBe('The water comes back.');
    const sound = page.getByRole('group', { name: 'Surf' });
    await sound.getByRole('button', { name: 'Play' }).click();
    await expect(sound.getByText(/^0:0[1-9] \/ 0:20$/)).toBeVisible();
    await expect(sound.getByRole('group', { name: 'Captions' })).toHaveText(
      'The water comes back.',
    );
    expect(await page.locator('html').getAttribute('data-led')).toBe(led);
    expect(strangers()).toEqual([]);
    await close();
  });
}

async function putInOrder(deck: Page | FrameLocator) {
  await deck.getByRole('button', { name: 'Move up (Flood)' }).click();
  await deck.getByRole('button', { name: 'Check' }).click();
  await expect(deck.getByText('That’s right')).toBeVisible();
}

test('a deck plays from a disk without a network, with its picture, film and question', async ({
  page,
}) => {
  const files = await unpacked(await exported('deck', 'html_standalone'));
  const { strangers, close } = await openFromDisk(page, files);
  await expect(page.getByRole('dialog')).toContainText('Tides come twice a day');
  await expect.poll(() => page.evaluate(showsViolet)).toBe(true);
  expect(await loadedFonts(page)).toEqual(expect.arrayContaining(['Dovrane Sans']));
  await page.getByRole('button', { name: 'Tides' }).click();
  const film = page.locator('video');
  await expect
    .poll(() => film.evaluate((video) => Reflect.get(video, 'duration')))
    .toBeGreaterThan(10);
  await page.getByRole('button', { name: 'Next slide' }).click();
  await putInOrder(page);
  expect(strangers()).toEqual([]);
  await close();
});

/** Runs in the page: whether the slide shows its picture. */
function showsViolet(): boolean {
  const canvas = document.querySelector('canvas');
  const drawn = canvas?.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height).data;
  const isViolet = (value: number, at: number) =>
    at % 4 === 2 && value > 250 && Math.abs((drawn?.[at - 2] ?? 0) - 128) < 4;
  return drawn?.some(isViolet) ?? false;
}

for (const [format, begun, passed] of [
  [
    'scorm12',
    { core: { lesson_location: '1' } },
    { core: { lesson_status: 'passed', score: { raw: '100' } } },
  ],
  [
    'scorm2004',
    { location: '1' },
    { completion_status: 'completed', success_status: 'passed', score: { scaled: '1' } },
  ],
] as const) {
  test(`${format}: a deck goes on at its slide, and the platform hears who passed`, async ({
    page,
  }) => {
    const { address, stop } = await startLearningPlatform(
      await unpacked(await exported('deck', format)),
    );
    const deck = page.frameLocator('iframe');
    const leave = async () => {
      await page.goto(address);
      return page.evaluate(() => JSON.parse(localStorage.getItem('kept') ?? ''));
    };
    await page.goto(`${address}/${format}/`);
    await deck.getByRole('button', { name: 'Next slide' }).click();
    await expect(deck.getByText('Slide 2 of 2')).toBeAttached();
    expect(await leave()).toMatchObject(begun);

    await page.goto(`${address}/${format}/`);
    await expect(deck.getByText('Slide 2 of 2')).toBeAttached();
    await putInOrder(deck);
    expect(await leave()).toMatchObject(passed);
    await stop();
  });
}
