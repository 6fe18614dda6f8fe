import type { Page } from '@playwright/test';
import { beginActivity, makeDeck, textOf } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

async function expectNoViolations(page: Page) {
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
  await page.setViewportSize({ width: 1440, height: 800 });
}

test('a story is written whose choices lead on, and played', async ({ signedIn: page }) => {
  await makeDeck(page);
  const card = await beginActivity(page, 'Questions', 'Scenario');
  const box = (name: string) => card.getByRole('textbox', { name, exact: true });
  await expect(box('Scene 1')).toBeFocused();
  await page.keyboard.type('There is a door.');
  await box('Choice 1').fill('Open it');
  await card.getByRole('button', { name: 'Add a scene' }).press('Enter');
  await expect(box('Scene 2')).toBeFocused();
  await page.keyboard.type('A long hall.');
  await card.getByRole('button', { name: 'There is a door.' }).press('Enter');
  await card.getByLabel('Leads to').first().selectOption('2. A long hall.');
  await expectNoViolations(page);
  await card.getByRole('button', { name: 'Save', exact: true }).press('Enter');
  await expect(textOf(page)).toContainText('A long hall.');
  await page.getByRole('button', { name: 'Present', exact: true }).click();
  const player = page.getByRole('dialog', { name: 'Presentation' });
  await player.getByRole('button', { name: 'Open it' }).click();
  await expect(player.getByText('A long hall.')).toBeVisible();
});

test('things are written with the groups they belong to, and sorted', async ({
  signedIn: page,
}) => {
  await makeDeck(page);
  const card = await beginActivity(page, 'Questions', 'Sort into groups');
  const box = (name: string) => card.getByRole('textbox', { name, exact: true });
  await box('Instruction').fill('Where do they live?');
  await box('Group 1').fill('Water');
  await box('Group 2').fill('Air');
  await box('Item 1').fill('Carp');
  await expect(card.getByRole('button', { name: 'Save', exact: true })).toBeDisabled();
  await card.getByRole('group', { name: 'Item 1' }).getByLabel('Water').check();
  await expectNoViolations(page);
  await card.getByRole('button', { name: 'Save', exact: true }).press('Enter');
  await page.getByRole('button', { name: 'Present', exact: true }).click();
  const player = page.getByRole('dialog', { name: 'Presentation' });
  await player.getByRole('button', { name: 'Carp' }).press('Enter');
  await player.getByRole('button', { name: 'Group Water' }).press('Enter');
  await player.getByRole('button', { name: 'Check' }).press('Enter');
  await expect(player).toContainText('That’s right');
});
