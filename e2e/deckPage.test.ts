import type { Page } from '@playwright/test';
import { unpacked } from '../service/courses/samples/storedCourses.ts';
import { begin, composerOf } from './conversation.ts';
import { expect, test } from './journey.ts';
import { startLearningPlatform } from './learningPlatform.ts';
import { violationsOf } from './violations.ts';

async function expectNoViolations(page: Page) {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
}

const told = (page: Page, words: string | RegExp) =>
  page.getByRole('region', { name: 'Notifications' }).getByText(words);

const TIDES =
  'The Moon pulls the oceans towards itself twice a day. Spring tides follow the full moon after 2 days. The Sun adds 46 percent to the pull of the Moon.';

test('an agent makes cards of a text, and one is corrected while the deck changes elsewhere', async ({
  signedIn: page,
}) => {
  await begin(page, `Make revision cards of this: ${TIDES}`);
  await page.getByRole('link', { name: /^The Moon pulls/ }).click();
  await expect(page.getByText('Card 1 of 3')).toBeVisible();
  await expectNoViolations(page);

  const question = page.getByRole('textbox', { name: 'Question' });
  await expect(question).toHaveValue(/\{\{1\}\}/);
  const before = await question.inputValue();
  await question.fill(`Twice a day: ${before}`);
  // Another tab corrects the next card meanwhile.
  const other = await page.context().newPage();
  await other.goto(page.url());
  await other.getByRole('button', { name: 'Next' }).click();
  await expect(other.getByText('Card 2 of 3')).toBeVisible();
  await other.getByRole('textbox', { name: 'Question' }).fill('Changed {{1}} elsewhere');
  await other.getByRole('button', { name: 'Save' }).click();
  await expect(told(other, 'Card saved')).toBeVisible();
  await other.close();
  await expect(page.getByRole('link', { name: 'Changed … elsewhere' })).toBeVisible();
  await expect(question).toHaveValue(`Twice a day: ${before}`);

  await page.getByRole('textbox', { name: 'Add' }).fill('moon');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(told(page, 'Card saved')).toBeVisible();
  await page.reload();
  await expect(question).toHaveValue(`Twice a day: ${before}`);
  await expect(page.getByRole('button', { name: 'Remove moon' })).toBeVisible();

  // Without its gap nobody could answer it.
  await question.fill('Twice a day');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(told(page, /each gap has to keep its number/)).toBeVisible();

  await page.getByRole('button', { name: 'Make again' }).click();
  await page.waitForURL('**/thread/*');
  await expect(composerOf(page)).toHaveValue(/^Make card 1 of the deck “The Moon pulls/);
  await page.keyboard.press('Enter');
  await page.getByText('The card now asks').waitFor();
});

test('a deck is played on a learning platform, and deleted', async ({ signedIn: page }) => {
  await page.goto('/revision/retention');
  await page.getByRole('link', { name: 'First aid' }).click();
  await page.getByRole('button', { name: 'More actions' }).click();
  const saving = page.waitForEvent('download');
  await page.getByRole('menuitem', { name: 'SCORM 2004' }).click();
  const file = await saving;
  expect(file.suggestedFilename()).toBe('First_aid-scorm.zip');
  await expect(page.getByText('Exported', { exact: true })).toBeVisible();

  const chunks = await (await file.createReadStream()).toArray();
  const school = await startLearningPlatform(await unpacked(new Response(Buffer.concat(chunks))));
  const course = await page.context().newPage();
  await course.goto(`${school.address}/scorm2004/`);
  await expect(course.frameLocator('iframe').getByText('First aid').first()).toBeVisible();
  await course.close();
  await school.stop();

  await page.getByRole('button', { name: 'More actions' }).click();
  await page.getByRole('menuitem', { name: 'Delete the deck' }).click();
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await page.waitForURL('**/revision');
  await expect(page.getByText('First aid')).toBeHidden();
});

test('pages on remembering and on ideas can be read by everybody', async ({ signedIn: page }) => {
  for (const [address, heading] of [
    ['/revision/retention', 'What you remember'],
    ['/ideas', 'Ideas'],
  ] as const) {
    await page.goto(address);
    await expect(page.getByRole('heading', { name: heading, level: 1 })).toBeVisible();
    await expectNoViolations(page);
  }
});
