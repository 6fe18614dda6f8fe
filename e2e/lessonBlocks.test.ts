import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

/** Goes on by Tab until something with this name has the focus. */
async function tabTo(page: Page, name: string) {
  const focused = page.locator(':focus');
  await expect(async () => {
    await page.keyboard.press('Tab');
    await expect(focused).toHaveAccessibleName(name, { timeout: 50 });
  }).toPass({ intervals: [0], timeout: 20_000 });
}

test('a question is written by keyboard alone, gets its look and its words, and can be answered', async ({
  signedIn: page,
}) => {
  await page.goto('/library');
  await page.getByRole('button', { name: 'Add' }).click();
  await page.getByRole('menuitem', { name: 'Lesson' }).click();
  await page.getByRole('button', { name: /Blank page/ }).click();
  await expect(page.getByRole('textbox', { name: 'Text of the lesson' })).toBeEditable();

  await page.keyboard.type('Seas');
  for (const _ of ['introduction', 'author', 'text']) await page.keyboard.press('Enter');
  await page.keyboard.type('/multiple');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('textbox', { name: 'Question', exact: true })).toBeFocused();
  await page.keyboard.type('What runs into the sea?');
  for (const [answer, isRight] of [
    ['Rivers', true],
    ['Hills', false],
    ['Rain', true],
  ] as const) {
    await tabTo(page, 'Right');
    if (isRight) await page.keyboard.press('Space');
    await tabTo(page, 'Answer');
    await page.keyboard.type(answer);
  }
  await page.keyboard.press('Escape');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Block properties' }).first()).toBeFocused();
  await page.keyboard.press('Enter');
  await tabTo(page, 'If the answer is right');
  await page.keyboard.type('Both do.');
  await expect(page.getByRole('group', { name: 'Preview of the block' })).toContainText('Hills');
  expect(await violationsOf(page)).toEqual([]);

  await page.getByRole('button', { name: 'Preview', exact: true }).click();
  const lesson = page.frameLocator('iframe[title="Preview of the lesson"]');
  await lesson.getByText('Rivers').click();
  await lesson.getByText('Rain').click();
  await lesson.getByRole('button', { name: /Check|Submit/ }).click();
  await expect(lesson.getByText('Both do.')).toBeVisible();
});
