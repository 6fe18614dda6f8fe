import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { newAddress, signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';
import { beginLesson, text } from './writtenLesson.ts';

test('a lesson is written, arranged and looked at by keyboard alone', async ({
  signedIn: page,
}) => {
  const { keyboard } = page;
  await beginLesson(page, /Blank page/);
  const typed = ['Bees', 'How they live', 'Ada', 'They dance.'];
  for (const words of typed) {
    await keyboard.type(words);
    await keyboard.press('Enter');
  }
  await keyboard.type('/call');
  await expect(page.getByRole('option', { name: 'Callout' })).toBeVisible();
  await keyboard.press('Enter');
  await keyboard.type('One queen a hive');
  await keyboard.press('Alt+Shift+ArrowUp');
  await keyboard.press('ArrowUp');
  // From the first block into the head of its section.
  await keyboard.press('ArrowUp');
  await keyboard.type('The hive');
  await expect(
    page.getByRole('textbox', { name: 'Title of the section', exact: true }),
  ).toHaveValue('The hive');
  await keyboard.press('Enter');
  await expect(text(page).locator('.fe-blk')).toHaveText(['One queen a hive', 'They dance.']);

  await keyboard.press('Tab');
  await keyboard.press('Enter');
  const properties = page.getByRole('region', { name: 'Block properties' });
  await properties.getByLabel('Kind').selectOption('Warning');
  await expect(text(page).locator('aside')).toHaveAttribute('data-kind', 'warning');
  await expectNoViolations(page);
  await properties.press('Escape');
  await expect(text(page)).toBeFocused();

  await page.getByRole('button', { name: 'Preview' }).press('Enter');
  const lesson = page.frameLocator('iframe[title="Preview of the lesson"]');
  await expect(lesson.getByRole('heading', { name: 'The hive' })).toBeVisible();
  await expect(lesson.getByText('One queen a hive')).toBeVisible();
  await page.getByRole('dialog').press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expectNoViolations(page);
});

test('a lesson with pictures looks the same on a phone and in another account', async ({
  signedIn: ada,
  browser,
}, { outputDir }) => {
  const picture = 'docs/conversation.png';
  await beginLesson(ada, /Explain something/);
  await ada.keyboard.type('Bees');
  await ada.getByRole('button', { name: /^More/ }).click();
  await ada.getByRole('menuitemcheckbox', { name: 'Look of the lesson' }).click();
  await choose(ada, picture);
  await ada.getByLabel('Style').selectOption('Band');
  await ada.getByRole('button', { name: 'Academic' }).click();
  await text(ada).locator('p').first().click();
  await ada.keyboard.press('Control+End');
  await ada.keyboard.press('Enter');
  await ada.keyboard.type('/picture');
  await ada.keyboard.press('Enter');
  await choose(ada, picture);
  await expectLook(ada);

  await ada.getByRole('button', { name: 'Preview' }).click();
  await ada.getByRole('tab', { name: 'Phone' }).click();
  const lesson = ada.frameLocator('iframe[title="Preview of the lesson"]');
  const band = lesson.locator('img').first();
  await expect.poll(() => band.evaluate(widthOf)).toBeGreaterThan(0);
  expect(await lesson.locator('body').evaluate(() => innerWidth)).toBe(390);
  await ada.getByRole('button', { name: /^Close the preview/ }).click();

  await ada.getByRole('button', { name: 'File' }).click();
  const saving = ada.waitForEvent('download');
  await ada.getByRole('menuitem', { name: /\.dvf\)/ }).click();
  await (await saving).saveAs(`${outputDir}/bees.dvf`);

  const eve = await (await browser.newContext()).newPage();
  await eve.goto(new URL('/', ada.url()).href);
  await signIn(eve, newAddress('eve'));
  await beginLesson(eve, /Blank page/);
  await eve.getByRole('button', { name: 'File' }).click();
  const choosing = eve.waitForEvent('filechooser');
  await eve.getByRole('menuitem', { name: /Open a \.dvf/ }).click();
  await (await choosing).setFiles(`${outputDir}/bees.dvf`);
  await expectLook(eve);
});

async function choose(page: Page, picture: string): Promise<void> {
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Choose a picture…' }).click();
  await (await choosing).setFiles(picture);
}

const widthOf = (image: SVGElement | HTMLElement) =>
  image instanceof HTMLImageElement ? image.naturalWidth : 0;

/** Its cover and its last block show their picture, in the colours of the theme. */
async function expectLook(page: Page): Promise<void> {
  const editor = page.locator('[data-lesson-editor]');
  const pictures = editor.locator('img');
  await expect(pictures).toHaveCount(2);
  for (const image of await pictures.all())
    await expect.poll(() => image.evaluate(widthOf)).toBeGreaterThan(0);
  await expect(editor.getByRole('group', { name: 'Cover' })).toHaveAttribute(
    'data-dv-theme',
    'academic',
  );
}

async function expectNoViolations(page: Page): Promise<void> {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
}
