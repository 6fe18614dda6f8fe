import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';

for (const scenario of [
  'Writes a letter, and improves it',
  'Researches, and writes a report with sources',
  'Every kind of tool card',
]) {
  test(`a reload shows the feed that was followed, row for row: ${scenario}`, async ({
    signedIn: page,
  }) => {
    await play(page, scenario);
    const rows = page.locator('[data-feed]');
    // The code that draws rare rows comes with the first of them.
    await expect(rows.filter({ hasText: /^\s*$/ })).toHaveCount(0);
    // What was made is shown once the page has heard of it, a moment after the last word.
    let followed: string[] = [];
    const isStill = async () => {
      const before = followed.join('\n');
      followed = await rows.allInnerTexts();
      return before === followed.join('\n');
    };
    await expect.poll(isStill, { intervals: [500] }).toBe(true);
    expect(followed.length).toBeGreaterThan(2);
    await page.reload();
    await expect(rows).toHaveText(followed, { useInnerText: true });
  });
}

test('the steps of a run unfold by keyboard, down to what a command put out', async ({
  signedIn: page,
}) => {
  await play(page, 'Every kind of tool card');
  const output = page.getByText('12 passed, 1 failed');
  for (const line of [/12 steps/, /npm test/]) {
    await expect(output).toBeHidden();
    await page.locator('summary').filter({ hasText: line }).last().focus();
    await page.keyboard.press('Enter');
  }
  await expect(output).toBeVisible();
});

test('a file that an agent has deleted comes back from its line, which says so from then on', async ({
  signedIn: page,
}) => {
  await play(page, 'Every kind of tool card');
  const steps = page.locator('summary').filter({ hasText: /12 steps/ });
  await steps.click();
  await page.getByRole('button', { name: 'Bring back' }).click();
  const line = page.getByText(/Deleted the file\s*notes\.md\s*Brought back/);
  await expect(line).toBeVisible();
  await page.reload();
  await steps.click();
  await expect(line).toBeVisible();
});

/** Has the agent play a scenario, and waits until all of it is stored and read. */
async function play(page: Page, scenario: string): Promise<void> {
  await page.goto('/feed');
  const entry = page.getByRole('listitem').filter({ hasText: scenario });
  await entry.getByRole('button', { name: 'Play' }).click();
  await expect(page.getByRole('button', { name: 'Copy the answer' })).toBeVisible();
  // What assistive technology hears of the end is no part of the feed.
  await expect(page.getByRole('status').filter({ hasText: 'steps' })).toHaveCount(0);
}
