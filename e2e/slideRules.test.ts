import type { Page } from '@playwright/test';
import { beginActivity, canvas, makeDeck, slides, write } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

async function addSlide(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'New slide' }).press('Enter');
  await page.getByRole('menuitem').first().press('Enter');
}

test('a right answer leads to the slide that was chosen, though a colleague puts one before it', async ({
  signedIn: page,
}) => {
  await makeDeck(page);
  await addSlide(page);
  await write(page, 'The end');
  await page.keyboard.press('Escape');
  await slides(page).first().click();
  const card = await beginActivity(page, 'Questions', 'Multiple choice');
  await card.getByRole('textbox', { name: 'Question' }).fill('Capital of Peru');
  await card.getByRole('checkbox').first().press('Space');
  await card.getByRole('textbox', { name: 'Answer 1' }).fill('Lima');
  await card.getByRole('button', { name: 'Save', exact: true }).press('Enter');

  await page.getByRole('button', { name: 'Events', exact: true }).first().press('Enter');
  await page.getByRole('button', { name: 'New event' }).press('Enter');
  const form = page.getByRole('dialog', { name: 'New event' });
  await expect(form.getByLabel('Element')).toContainText('Capital of Peru');
  await form.getByLabel('What the presentation does').selectOption('Go to a slide');
  const slide = form.getByLabel('Slide', { exact: true });
  await slide.selectOption('2 – The end');
  await form.getByRole('checkbox', { name: 'Only under conditions' }).press('Space');
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }

  const colleague = await page.context().newPage();
  await colleague.goto(page.url());
  await canvas(colleague).waitFor();
  await slides(colleague).first().click();
  await addSlide(colleague);
  await expect(slides(colleague)).toHaveCount(3);
  await page.bringToFront();
  await expect(slide.last()).toHaveValue('3');
  await form.getByRole('button', { name: 'Add', exact: true }).press('Enter');
  const rule = page.getByText('When “Capital of Peru” is answered right: go to slide 3');
  await expect(rule).toBeVisible();

  await page.getByRole('button', { name: 'Present', exact: true }).click();
  const player = page.getByRole('dialog', { name: 'Presentation' });
  await player.getByRole('button', { name: 'Lima' }).click();
  await player.getByRole('button', { name: 'Check' }).click();
  await expect(player).toContainText('The end');
});

test('a variable that rules still use can be put back', async ({ signedIn: page }) => {
  await makeDeck(page);
  await page.getByRole('button', { name: 'Variables', exact: true }).press('Enter');
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('!coins');
  await page.keyboard.press('Enter');
  const remove = page.getByRole('button', { name: 'Delete the variable “coins”' });
  await remove.waitFor();
  await page.getByRole('button', { name: 'Events', exact: true }).first().press('Enter');
  await page.getByRole('button', { name: 'New event' }).press('Enter');
  const form = page.getByRole('dialog', { name: 'New event' });
  await form.getByLabel('What the presentation does').selectOption('Add to a variable');
  await form.getByRole('button', { name: 'Add', exact: true }).press('Enter');
  await expect(page.getByText('When slide 1 is opened: add 1 to coins')).toBeVisible();

  await page.getByRole('button', { name: 'Variables', exact: true }).press('Enter');
  await remove.press('Enter');
  await expect(page.getByText('“coins” is deleted, but 1 event uses it.')).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
  await page.getByRole('button', { name: 'Put it back' }).press('Enter');
  await expect(remove).toBeVisible();
});
