import sharp from 'sharp';
import { readDeck } from '../engines/deck/read/readDeck.ts';
import { beginActivity, canvas, exportPptx, makeDeck, slides, textOf } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { playPictureServices } from './pictureServices.ts';
import { violationsOf } from './violations.ts';

test('a question on a picture of one’s own, and a free picture with its credit, go into the file', async ({
  signedIn: page,
}) => {
  await playPictureServices(page);
  await makeDeck(page);
  const card = await beginActivity(page, 'Questions', 'Question about a picture');
  const save = card.getByRole('button', { name: 'Save', exact: true });
  await expect(card.getByRole('textbox', { name: 'Question' })).toBeFocused();
  await page.keyboard.type('Where is the queen?');
  await expect(card.getByText('Still to fill in: Picture')).toBeVisible();
  const choosing = page.waitForEvent('filechooser');
  await card.getByRole('button', { name: 'Choose a picture from the device' }).click();
  const hive = sharp({ create: { width: 600, height: 400, channels: 3, background: '#d9a441' } });
  // Not every program shows this kind, so it is kept as another.
  const buffer = await hive.avif().toBuffer();
  await (await choosing).setFiles({ name: 'hive.avif', mimeType: 'image/avif', buffer });
  await card.getByRole('textbox', { name: 'What the picture shows' }).fill('A hive');
  // Pressed onto the picture, moved by keys, and a second one by its button.
  const picture = card.locator('img.cursor-crosshair');
  await picture.click({ position: { x: 60, y: 40 } });
  const area = card.getByRole('button', { name: 'Area 1', exact: true });
  await expect(area).toBeFocused();
  const before = await area.boundingBox();
  await page.keyboard.press('Shift+ArrowRight');
  expect((await area.boundingBox())?.x).toBeGreaterThan(before?.x ?? Infinity);
  await card.getByRole('button', { name: 'Add an area' }).click();
  await expect(save).toBeDisabled();
  await card.getByRole('checkbox', { name: 'Area 1' }).check();
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
  await page.setViewportSize({ width: 1440, height: 800 });
  await save.click();
  await expect(card).toBeHidden();
  await expect(textOf(page)).toContainText('Where is the queen?');

  await page.getByRole('button', { name: 'New slide', exact: true }).click();
  await page.getByRole('menuitem', { name: 'Title and content' }).click();
  const strip = await beginActivity(page, 'Content', 'Pictures to browse');
  await strip.getByRole('button', { name: 'Find a free picture' }).first().click();
  const library = page.getByRole('dialog', { name: 'Free pictures' });
  await library.getByRole('button', { name: 'Openverse' }).click();
  await library.getByRole('searchbox').fill('lake');
  await library.getByRole('searchbox').press('Enter');
  await library.getByRole('button', { name: 'Insert the image Mountain lake' }).click();
  await expect(library).toBeHidden();
  await strip.getByRole('textbox', { name: 'What the picture shows' }).fill('A lake');
  await strip.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(strip).toBeHidden();
  await expect(canvas(page)).toBeVisible();
  await page.locator('[data-save="saved"]').waitFor();

  const file = readDeck(await exportPptx(page));
  const [quiz, browse] = Object.values(file.learning['objects'] ?? {}).map(Object);
  const sizes = await Promise.all(
    [quiz.imageSrc, browse.items[0].image].map((name) => sharp(file.media.get(name)).metadata()),
  );
  expect(sizes).toMatchObject([{ width: 600, format: 'png' }, { width: 320 }]);
  expect(file.slides[1]?.notes).toContain('Image: Mountain lake, Mia Berger');

  await page.reload();
  await slides(page).first().click();
  await page.getByRole('button', { name: 'Present', exact: true }).click();
  const player = page.getByRole('dialog', { name: 'Presentation' });
  await expect(player.getByRole('img', { name: 'A hive' })).toBeVisible();
  await player.getByRole('button', { name: 'Area 1' }).click();
  await player.getByRole('button', { name: 'Check' }).click();
  await expect(player).toContainText('That’s right');
});
