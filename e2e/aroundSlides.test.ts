import { demoDeck } from '../src/lib/editors/decks/editing/host/demo/demoDeck.ts';
import { begin } from './conversation.ts';
import { canvas, makeDeck, openPptx, slides, write } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a slide is added from a picture of it, words are replaced, and an older version comes back', async ({
  signedIn: page,
}) => {
  const id = await makeDeck(page);
  await openPptx(page, demoDeck('en'));
  await page.getByRole('button', { name: 'New slide' }).click();
  await page.getByRole('menuitem', { name: 'All layouts' }).click();
  const dialog = page.getByRole('dialog', { name: 'All layouts' });
  await expect(dialog.locator('img')).toHaveCount(8);
  expect(await violationsOf(page)).toEqual([]);
  await dialog.getByRole('searchbox').fill('two');
  await dialog.getByRole('button', { name: 'Two contents' }).click();
  await expect(slides(page)).toHaveCount(5);

  await slides(page).first().click();
  await canvas(page).focus();
  await page.keyboard.press('ControlOrMeta+f');
  const search = page.getByRole('dialog', { name: 'Find' });
  await search.getByRole('searchbox').fill('hive');
  await expect(search.getByRole('status').first()).toContainText('0/');
  await page.keyboard.press('Enter');
  await search.getByLabel('Replace with').fill('house');
  await search.getByRole('button', { name: 'Replace all' }).click();
  await expect(search).toContainText('replacements');
  await page.keyboard.press('Escape');
  const text = page.getByRole('region', { name: 'Text of the slide' });
  await expect(text).toContainText('A year in the house');
  await page.locator('[data-save="saved"]').waitFor();

  await begin(page, 'Hello');
  await page.goto(`${new URL(page.url()).pathname}/artifact/${id}`);
  await canvas(page).waitFor();
  await page
    .locator(`[data-artifact="${id}"]`)
    .getByRole('button', { name: 'More actions' })
    .click();
  await page.getByRole('menuitemcheckbox', { name: 'Versions' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Show' }).last().click();
  await expect(page.locator('[data-deck-version] figure')).toHaveCount(1);
  await page.getByRole('button', { name: 'Restore this version' }).click();
  await expect(canvas(page)).toHaveAccessibleName(/of 1/);
  await expect(text).not.toContainText('A year');
});

test('notes are written while somebody else changes the deck', async ({ signedIn: page }) => {
  await makeDeck(page);
  await write(page, 'Bees');
  await page.locator('[data-save="saved"]').waitFor();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await canvas(other).waitFor();
  for (const one of [page, other]) await one.getByRole('button', { name: 'Notes' }).click();
  const notes = page.getByRole('textbox', { name: 'Notes' });
  await notes.pressSequentially('Say hello');
  const same = other.getByRole('textbox', { name: 'Notes' });
  await expect(same).toHaveValue('Say hello');
  await notes.focus();
  await same.press('End');
  await same.pressSequentially(' to all');
  await write(other, ' and honey');
  await expect(page.getByRole('region', { name: 'Text of the slide' })).toContainText('honey');
  await notes.press('Home');
  await notes.pressSequentially('First: ');
  await expect(same).toHaveValue('First: Say hello to all');
  // Whoever writes sees what others have added once they leave the field.
  await canvas(page).focus();
  await expect(notes).toHaveValue('First: Say hello to all');
  await expect(page.getByText('5 words · 2 s')).toBeVisible();
});
