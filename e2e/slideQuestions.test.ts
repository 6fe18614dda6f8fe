import { beginActivity, canvas, makeDeck, textOf } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a question is written by keyboard, and answered after a reload', async ({
  signedIn: page,
}) => {
  await makeDeck(page);
  const card = await beginActivity(page, 'Questions', 'Multiple choice');
  // Whoever leaves it unwritten hears so, and comes back to it by the menu on the slide.
  await card.getByRole('textbox', { name: 'Question' }).press('Escape');
  const lack = page.getByRole('status').getByText('Multiple choice: Write the question.');
  await expect(lack).toBeAttached();
  await canvas(page).click({ button: 'right' });
  expect(await violationsOf(page)).toEqual([]);
  await page.keyboard.press('Escape');
  await page.keyboard.press('Shift+F10');
  await expect(page.getByRole('menuitem', { name: 'Edit the activity' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(card.getByRole('textbox', { name: 'Question' })).toBeFocused();
  await page.keyboard.type('What is the capital of Peru?');
  for (const key of ['Tab', 'Space', 'Tab']) await page.keyboard.press(key);
  await page.keyboard.type('Lima');
  await page.keyboard.press('Tab');
  await page.keyboard.type('Since 1535.');
  await card.getByRole('textbox', { name: 'Answer 2' }).fill('Quito');
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
  await page.setViewportSize({ width: 1440, height: 800 });
  await card.getByRole('button', { name: 'Save', exact: true }).press('Enter');
  await expect(textOf(page)).toContainText('Quito');

  // What was left without a save comes back.
  await expect(canvas(page)).toBeVisible();
  await page.keyboard.press('Enter');
  await card.getByRole('textbox', { name: 'Answer 2' }).fill('Cusco');
  await page.keyboard.press('Escape');
  await expect(textOf(page)).toContainText('Quito');
  await page.keyboard.press('Enter');
  await expect(card.getByRole('textbox', { name: 'Answer 2' })).toHaveValue('Cusco');
  await card.getByRole('button', { name: 'Save', exact: true }).press('Enter');
  await expect(textOf(page)).toContainText('Cusco');
  await page.locator('[data-save="saved"]').waitFor();

  await page.reload();
  await expect(textOf(page)).toContainText('Cusco');
  await page.getByRole('button', { name: 'Present', exact: true }).click();
  const player = page.getByRole('dialog', { name: 'Presentation' });
  await player.getByRole('button', { name: 'Lima' }).click();
  await player.getByRole('button', { name: 'Check' }).click();
  await expect(player).toContainText('Since 1535.');
});
