import { readDeck } from '../engines/deck/read/readDeck.ts';
import { demoDeck } from '../src/lib/editors/decks/editing/host/demo/demoDeck.ts';
import { begin } from './conversation.ts';
import { canvas, exportPptx, makeDeck, openPptx, slides, textOf, write } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a .pptx is taken over, sorted, presented, and given back', async ({ signedIn: page }) => {
  await makeDeck(page);
  await openPptx(page, demoDeck('en'));
  await slides(page).nth(3).dragTo(slides(page).nth(1));
  await slides(page).nth(2).hover();
  await page.getByRole('button', { name: 'Actions for slide 3' }).click();
  await page.getByRole('menuitemcheckbox', { name: 'Skip when presenting' }).click();
  await slides(page).first().click();
  await page.keyboard.press('ArrowDown');
  await expect(slides(page).nth(1)).toBeFocused();
  // In the list too, what was done is taken back.
  await page.keyboard.press('Delete');
  await expect(slides(page)).toHaveCount(3);
  await page.keyboard.press('Control+z');
  await expect(slides(page)).toHaveCount(4);
  await page.locator('[data-save="saved"]').waitFor();

  await page.reload();
  await expect(page.getByRole('region', { name: 'Text of the slide' })).toContainText('Queen');
  await page.getByRole('button', { name: 'Present', exact: true }).click();
  const player = page.getByRole('dialog', { name: 'Presentation' });
  await expect(player).toContainText('Queen');
  const fills = () => page.evaluate(() => document.fullscreenElement !== null);
  await expect.poll(fills).toBe(true);
  await page.keyboard.press('ArrowRight');
  await expect(player).toContainText('In summer the hive is full');
  // As when somebody presses Escape there, which pages don't hear.
  await page.evaluate(() => document.exitFullscreen());
  await expect(player).toBeHidden();
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }

  await page.setViewportSize({ width: 1440, height: 800 });
  const { slides: given } = readDeck(await exportPptx(page));
  const titleOf = (at: number) => given[at]?.scene.shapes[0]?.paras?.flat()[0]?.t;
  expect([titleOf(1), given[2]?.scene.hidden]).toEqual(['Who does what', 1]);
});

test('a group with a picture and a chart goes to another deck, and then its slide', async ({
  signedIn: page,
}) => {
  await makeDeck(page);
  await openPptx(page, demoDeck('en'));
  const picture = await canvas(page).screenshot();
  await slides(page).nth(2).click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Picture', exact: true }).click();
  await (await choosing).setFiles({ name: 'bee.png', mimeType: 'image/png', buffer: picture });
  await page.getByRole('toolbar', { name: 'Selected shape' }).waitFor();
  for (const key of ['a', 'g', 'c']) await page.keyboard.press(`Control+${key}`);

  const other = await page.context().newPage();
  await makeDeck(other);
  await canvas(other).focus();
  await other.keyboard.press('Control+v');
  await expect(textOf(other)).toContainText('In summer the hive is full');
  await page.bringToFront();
  await slides(page).nth(2).click();
  await page.keyboard.press('Control+c');
  await other.bringToFront();
  await slides(other).first().click();
  await other.keyboard.press('Control+v');
  await expect(slides(other)).toHaveCount(2);

  await other.locator('[data-save="saved"]').waitFor();
  await other.reload();
  const { slides: given } = readDeck(await exportPptx(other));
  const grouped = given.map(({ scene }) => scene.shapes.filter(({ groups }) => groups));
  expect(grouped).toHaveLength(2);
  for (const shapes of grouped) {
    expect(shapes.some(({ chart }) => chart)).toBe(true);
    expect(shapes.some(({ img }) => img)).toBe(true);
  }
});

test('a deck whose fonts do not come says so, and can be written in once they are there', async ({
  signedIn: page,
}) => {
  await makeDeck(page);
  await page.route('**/slides/fonts/**', (route) => route.abort());
  await page.reload();
  const notice = page.getByText('The fonts haven’t been loaded');
  await notice.waitFor();
  await canvas(page).waitFor();
  await page.unroute('**/slides/fonts/**');
  await notice.waitFor({ state: 'hidden' });
  await write(page, 'Bees');
  await expect(textOf(page)).toHaveText('Bees');
});

test('a deck beside a conversation says which slide the words are about', async ({
  signedIn: page,
}) => {
  const id = await makeDeck(page);
  await openPptx(page, demoDeck('en'));
  await page.locator('[data-save="saved"]').waitFor();
  await begin(page, 'Hello');
  await page.goto(`${new URL(page.url()).pathname}/artifact/${id}?slide=3`);
  await page.getByRole('button', { name: /^The agent works on/ }).click();
  await page.getByRole('menuitemradio', { name: 'This slide' }).click();
  const field = page.getByRole('textbox', { name: 'Write a message' });
  await field.fill('Make it look like ');
  await field.pressSequentially('@who');
  await page.getByRole('option', { name: /Who does what/ }).click();
  const sending = page.waitForRequest((request) =>
    Boolean(request.postDataJSON()?.workshopAmbient),
  );
  await field.press('Enter');
  const { workshopAmbient } = (await sending).postDataJSON();
  expect(workshopAmbient).toContain('(position 3, “In summer the hive is full”)');
  expect(workshopAmbient).toContain('@slide-4 = ');
});
