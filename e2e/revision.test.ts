import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

async function expectNoViolations(page: Page) {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
}

/** What the element says that has the focus. */
const focused = (page: Page) =>
  page.evaluate(() => {
    const element = document.activeElement;
    const named = element?.closest('label') ?? element;
    return element?.ariaLabel ?? named?.textContent?.trim() ?? '';
  });

async function tabTo(page: Page, name: string, key: 'Tab' | 'Shift+Tab' = 'Tab') {
  await expect(async () => {
    if (!(await focused(page)).startsWith(name)) {
      await page.keyboard.press(key);
      expect(await focused(page)).toMatch(new RegExp(`^${name}`));
    }
  }).toPass({ intervals: [0] });
}

const NORTH_TO_SOUTH = ['Oslo', 'Berlin', 'Rome', 'Athens'];
const COUNTRIES = { Rome: 'Italy', Berlin: 'Germany', Paris: 'France' };

/** By keyboard alone, whatever the card asks. */
const ANSWERS: Record<string, (page: Page) => Promise<void>> = {
  async Choice(page) {
    for (const _ of [1, 2, 3]) {
      if (!(await focused(page)).startsWith('Prague')) await page.keyboard.press('Space');
      if (_ < 3) await page.keyboard.press('Tab');
    }
    await page.keyboard.press('Enter');
  },
  async 'Fill the gaps'(page) {
    await page.keyboard.type('lisbon');
    await page.keyboard.press('Enter');
  },
  async Pairs(page) {
    for (const [city, country] of Object.entries(COUNTRIES)) {
      await tabTo(page, city, 'Shift+Tab');
      await page.keyboard.press('Enter');
      await tabTo(page, country);
      await page.keyboard.press('Enter');
    }
    await tabTo(page, 'Check');
    await page.keyboard.press('Enter');
  },
  async Order(page) {
    const rows = page.getByRole('main').getByRole('listitem');
    for (const [at, item] of NORTH_TO_SOUTH.entries()) {
      while (!(await rows.nth(at).innerText()).includes(item)) {
        await tabTo(page, `Move up: ${item}`);
        await page.keyboard.press('Enter');
        await tabTo(page, 'Move', 'Shift+Tab');
      }
    }
    await tabTo(page, 'Check');
    await page.keyboard.press('Enter');
  },
};

const kindOf = (page: Page) => page.getByRole('main').locator('header p').innerText();
const verdict = (page: Page) => page.getByRole('main').getByText(/That’s right|Not quite/);

test('cards of all kinds are revised by keyboard alone, and what was missed comes again', async ({
  signedIn: page,
}) => {
  await page.goto('/');
  await page.getByRole('link', { name: 'Revision', exact: true }).click();
  await expect(page.getByRole('heading', { name: /cards to revise today/ })).toBeVisible();
  await expectNoViolations(page);
  await page.getByRole('link', { name: 'Revise Capitals of Europe' }).press('Enter');

  // The first one is missed.
  await expect(page.getByText('Which capitals lie on the Danube?')).toBeVisible();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await page.getByRole('checkbox', { name: 'Prague' }).press('Space');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Prague lies on the Vltava.')).toBeVisible();
  await expectNoViolations(page);

  // A second tab still shows it as it was, and counts nothing twice.
  await other.getByRole('checkbox', { name: 'Vienna' }).check();
  await other.getByRole('checkbox', { name: 'Budapest' }).check();
  await other.keyboard.press('Enter');
  await expect(verdict(other)).toHaveText('That’s right');
  await other.close();

  await page.keyboard.press('Enter');
  await expect(page.getByRole('textbox', { name: 'Gap 1' })).toBeFocused();
  await page.reload();

  const met = new Set<string>();
  const end = page.getByRole('heading', { name: 'All done' });
  const head = page.getByRole('main').locator('header p');
  while (true) {
    await head.or(end).waitFor();
    if (await end.isVisible()) break;
    const kind = await kindOf(page);
    met.add(kind);
    const bar = page.getByRole('progressbar');
    const before = await bar.getAttribute('aria-valuenow');
    if (kind === 'Question') {
      await page.keyboard.press('Enter');
      await expect(page.getByText('Reykjavík')).toBeVisible();
      await page.keyboard.press('3');
    } else {
      await ANSWERS[kind]?.(page);
      await expect(verdict(page)).toHaveText('That’s right');
      await page.keyboard.press('Enter');
    }
    await expect(async () => {
      if (await end.isVisible()) return;
      expect(await bar.getAttribute('aria-valuenow', { timeout: 500 })).not.toBe(before);
    }).toPass();
  }
  expect(met.size).toBe(5);
  await expect(page.getByText('5 cards revised, 5 known at once.')).toBeVisible();
  // Those of the other deck.
  await page.getByRole('button', { name: 'Continue with 4 more' }).click();
  await expect(page.getByText('Health')).toBeVisible();
});

test('a test is made of a deck, taken by finger on a phone, and leads back to what went wrong', async ({
  signedIn: page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/revision/checkpoints');
  await page.getByLabel('New checkpoint from').selectOption('Capitals of Europe');
  await page.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByText('4 questions')).toBeVisible();
  await page.getByLabel('Rhythm').selectOption('Every week');
  await page.getByRole('button', { name: 'Start' }).click();

  await page.getByRole('checkbox', { name: 'Prague' }).check();
  await page.getByRole('button', { name: 'Check' }).click();
  await expect(verdict(page)).toHaveText('Not quite');
  await page.reload();
  await expect(page.getByText('2 / 4')).toBeVisible();
  await page.getByRole('textbox', { name: 'Gap 1' }).fill('Lisbon');
  await page.getByRole('button', { name: 'Check' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  for (const [city, country] of Object.entries(COUNTRIES)) {
    await page.getByRole('button', { name: city, exact: true }).click();
    await page.getByRole('button', { name: country }).click();
  }
  await page.getByRole('button', { name: 'Check (3 of 3)' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expectNoViolations(page);
  await page.setViewportSize({ width: 360, height: 740 });
  await ANSWERS['Order']?.(page);
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'See the result' }).click();
  await expect(page.getByText('75 %')).toBeVisible();
  await expect(page.getByText('3 of 4 right · not passed yet (80% needed)')).toBeVisible();

  await page.getByRole('link', { name: 'Back to checkpoints' }).click();
  await expect(page.getByText(/75% on .* · Comes back on/)).toBeVisible();
  await page.getByRole('button', { name: 'Mistakes' }).click();
  await expect(page.getByText('Answered: Prague')).toBeVisible();
  await expectNoViolations(page);
  await page.getByRole('button', { name: 'Revise today' }).click();
  await expect(page.getByRole('region', { name: 'Notifications' })).toContainText(
    'The card comes back today.',
  );
});
