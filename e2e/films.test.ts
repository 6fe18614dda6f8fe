import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import * as v from 'valibot';
import { begin, say } from './conversation.ts';
import { test } from './hearingJourney.ts';
import { expect } from './journey.ts';
import { violationsOf } from './violations.ts';

/** Twelve seconds, with a flash and the letter "a" of the speech server after seven. */
const FILM = join(import.meta.dirname, '../src/lib/editors/video/film/samples/flash.mp4');

async function attachFilm(page: Page): Promise<void> {
  const bytes = readFileSync(FILM).toString('base64');
  await page.evaluate((bytes) => {
    const content = Uint8Array.from(atob(bytes), (letter) => letter.charCodeAt(0));
    const dataTransfer = new DataTransfer();
    dataTransfer.items.add(new File([content], 'sea.mp4', { type: 'video/mp4' }));
    const drop = new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true });
    document.querySelector('main')?.dispatchEvent(drop);
  }, bytes);
}

/** How long the finished film plays, as the conversation has it; 0 before it has. */
async function lengthOfSent(page: Page): Promise<number> {
  const thread = `/v1${new URL(page.url()).pathname}`;
  const answer = await page.request.get(`${thread}/files?q=edited`);
  const schema = v.object({ files: v.array(v.object({ relPath: v.string() })) });
  const [file] = v.parse(schema, await answer.json()).files;
  if (!file) return 0;
  return page.evaluate(
    async (address) => {
      const film = document.createElement('video');
      film.src = address;
      await new Promise((resolve) => film.addEventListener('loadedmetadata', resolve));
      return film.duration;
    },
    `${thread}/files/asset/${encodeURI(file.relPath)}`,
  );
}

for (const width of [360, 1440]) {
  test(`a film is cut, titled, subtitled and sent, at ${width} px`, async ({ signedIn: page }) => {
    await page.setViewportSize({ width, height: 800 });
    await begin(page, 'Hello');
    await attachFilm(page);
    const edit = page.getByRole('button', { name: 'Edit sea.mp4' });
    await edit.click();
    const clips = page.getByRole('button', { name: /^Clip \d/ });
    await expect(clips).toHaveCount(1);

    // The first five seconds go, by keyboard alone.
    await page.keyboard.press('Shift+ArrowRight');
    await page.keyboard.press('s');
    await clips.first().focus();
    await page.keyboard.press('Enter');
    await page.keyboard.press('Delete');
    await expect(clips).toHaveAccessibleName('Clip 1, 0:00.0 to 0:07.0');

    await page.getByRole('button', { name: 'Add something over the film' }).click();
    await page.getByRole('menuitem', { name: 'Text' }).click();
    await page.getByRole('textbox', { name: 'Text' }).fill('By the sea');
    await page.getByRole('button', { name: 'Subtitles', exact: true }).click();
    await page.getByRole('menuitem', { name: 'In the language spoken' }).click();
    const subtitle = page.getByRole('button', { name: /^a, 0:02\.\d to 0:02\.\d/ });
    await expect(subtitle).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);

    // Everything is there again the next time.
    await page.keyboard.press('Escape');
    await expect(page.getByText('Edited', { exact: true })).toBeVisible();
    await page.reload();
    await edit.click();
    await expect(subtitle).toBeVisible();
    await expect(page.getByRole('button', { name: /^By the sea, / })).toBeVisible();
    await expect(clips).toHaveAccessibleName('Clip 1, 0:00.0 to 0:07.0');

    await page.getByRole('button', { name: 'Attach to the message' }).click();
    await expect(page.getByText('sea (edited).mp4', { exact: true })).toBeVisible();
    await expect(edit).toBeHidden();
    await say(page, 'Here it is');
    await expect.poll(() => lengthOfSent(page)).toBeCloseTo(7, 1);
  });
}

test('what is kept of a film is not written over while it cannot be read', async ({
  signedIn: page,
}) => {
  await begin(page, 'Hello');
  await attachFilm(page);
  const edit = page.getByRole('button', { name: 'Edit sea.mp4' });
  const clips = page.getByRole('button', { name: /^Clip \d/ });
  const cut = async () => {
    await expect(clips.first()).toBeVisible();
    await page.keyboard.press('Shift+ArrowRight');
    await page.keyboard.press('s');
    await expect(clips).toHaveCount(2);
    await page.keyboard.press('Escape');
  };
  await edit.click();
  await cut();
  await expect(page.getByText('Edited', { exact: true })).toBeVisible();

  await page.route('**/*project.json*', (route) => route.abort());
  await page.reload();
  await edit.click();
  await expect(page.getByText('What you change here won’t be saved.')).toBeVisible();
  await cut();
  await page.getByRole('button', { name: 'Leave', exact: true }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.unroute('**/*project.json*');
  await edit.click();
  await expect(clips).toHaveCount(2);
});

test('what two windows make of one film is joined', async ({ signedIn: page }) => {
  await begin(page, 'Hello');
  await attachFilm(page);
  const edit = (one: Page) => one.getByRole('button', { name: 'Edit sea.mp4' }).click();
  const clips = (one: Page) => one.getByRole('button', { name: /^Clip \d/ });
  await edit(page);
  await expect(clips(page)).toHaveCount(1);
  const other = await page.context().newPage();
  // The draft with the film is on its way to the service.
  await expect(async () => {
    await other.goto(page.url());
    await expect(other.getByRole('button', { name: 'Edit sea.mp4' })).toBeVisible({
      timeout: 5000,
    });
  }).toPass();
  await edit(other);
  await expect(clips(other)).toHaveCount(1);

  // Five of its twelve seconds go from the beginning here, and two from the end there.
  const cut = async (one: Page, keys: string[], clip: number) => {
    for (const key of keys) await one.keyboard.press(key);
    await clips(one).nth(clip).focus();
    await one.keyboard.press('Enter');
    await one.keyboard.press('Delete');
    await expect(clips(one)).toHaveCount(1);
  };
  await cut(page, ['Shift+ArrowRight', 's'], 0);
  await cut(other, ['Shift+ArrowRight', 'Shift+ArrowRight', 's'], 1);
  await page.keyboard.press('Escape');
  await expect(clips(other)).toHaveAccessibleName('Clip 1, 0:00.0 to 0:05.0');
  // Only its own cut is taken back.
  await other.keyboard.press('Control+z');
  await other.keyboard.press('Control+z');
  await expect(clips(other)).toHaveAccessibleName('Clip 1, 0:00.0 to 0:07.0');

  // Neither hears of the other in time.
  await edit(page);
  await expect(clips(page)).toHaveAccessibleName('Clip 1, 0:00.0 to 0:07.0');
  await page.route('**/*project.json', (route) => route.abort());
  const heard = page.waitForRequest('**/*project.json');
  await cut(other, ['Shift+ArrowLeft', 'Shift+ArrowLeft', 'Shift+ArrowRight', 's'], 1);
  await other.keyboard.press('Escape');
  await heard;
  await page.unroute('**/*project.json');
  await cut(page, ['ArrowRight', 'ArrowRight', 's'], 0);
  await page.keyboard.press('Escape');
  await edit(other);
  await expect(clips(other)).toHaveAccessibleName('Clip 1, 0:00.0 to 0:04.0');
});

test('a film of the device is cut without a conversation', async ({ signedIn: page }) => {
  await page.goto('/video');
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Choose a film' }).click();
  await (await choosing).setFiles(FILM);
  await expect(page.getByRole('button', { name: /^Clip 1/ })).toBeVisible();
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
  const downloading = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download' }).click();
  expect((await downloading).suggestedFilename()).toBe('flash (edited).mp4');
});
