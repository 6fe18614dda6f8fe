import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { holdAgents, say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

const letter = join(import.meta.dirname, '../engines/office/samples/table.docx');
const digestOf = async (path: string) =>
  createHash('sha256')
    .update(await readFile(path))
    .digest('hex');

test('a letter is read as its pages, and comes back as it was', async ({ signedIn: page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Attach', exact: true }).click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('menuitem', { name: 'Files' }).click();
  await (await choosing).setFiles(letter);
  await say(page, 'Keep this');
  await page.getByRole('button', { name: 'table.docx' }).first().click();

  const pages = page.getByRole('region', { name: 'Pages of the document' });
  await expect(pages).toContainText('10’300.–');
  const ink = () =>
    pages
      .locator('canvas')
      .first()
      .evaluate((canvas: HTMLCanvasElement) => {
        const { data = [] } =
          canvas.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height) ?? {};
        return data.filter((value) => value < 100).length;
      });
  await expect.poll(ink).toBeGreaterThan(1000);
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
  const downloading = page.waitForEvent('download');
  await page.getByRole('link', { name: 'Download' }).last().click();
  expect(await digestOf(await (await downloading).path())).toBe(await digestOf(letter));
});

test('a report grows beside the conversation while an agent writes it', async ({ page }) => {
  const { address, stop } = await startOwnService('human');
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  await holdAgents(page, 'writing');
  await say(page, 'Write a Word report on solar energy');
  const pages = page.getByRole('region', { name: 'Pages of the document' });
  await expect(pages).toContainText('In brief', { timeout: 30_000 });
  await expect(pages).not.toContainText('Next steps');
  // Whoever reads stays where they are.
  const read = await pages.evaluate((element) => {
    element.scrollTo(0, 80);
    return element.scrollTop;
  });
  expect(read).toBeGreaterThan(0);
  await holdAgents(page, 'nothing');
  await expect(pages).toContainText('Next steps', { timeout: 30_000 });
  await expect(pages.locator('[data-sheet]')).toHaveCount(2);
  expect(await pages.evaluate((element) => element.scrollTop)).toBe(read);
  await page.setViewportSize({ width: 360, height: 800 });
  expect(await violationsOf(page)).toEqual([]);
  await stop();
});
