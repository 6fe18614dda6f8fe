import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a lesson is left on a phone in the middle, and goes on there', async ({ signedIn: page }) => {
  const { keyboard } = page;
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto('/gallery/lesson?blocks=40');
  await page.getByRole('button', { name: 'Next' }).focus();
  await keyboard.press('Enter');
  const station = page.getByRole('region', { name: 'Section 2 of 5: Station 2' });
  await expect(station).toBeVisible();
  await expect(page.locator('#dv-flow-main')).toBeFocused();
  const scrolled = () => page.getByRole('main').evaluate(({ scrollTop }) => scrollTop);
  await keyboard.press('PageDown');
  await expect.poll(scrolled).toBeGreaterThan(100);
  // It glides.
  await expect(async () => {
    const before = await scrolled();
    await page.waitForTimeout(200);
    expect(await scrolled()).toBe(before);
  }).toPass();
  const line = await scrolled();
  await page.reload();
  await expect(station).toBeVisible();
  await expect.poll(scrolled).toBeCloseTo(line, -1);
});

for (const theme of ['corporate', 'sienna', 'midnight'])
  test(`everybody can read a lesson that looks like ${theme}`, async ({ signedIn: page }) => {
    for (const mode of ['', 'showSummary=1', 'navMode=scroll&coverToc=1']) {
      await page.goto(`/gallery/lesson?theme=${theme}&${mode}`);
      await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
      expect(await violationsOf(page), mode).toEqual([]);
    }
    await page.getByRole('button', { name: 'Toggle navigation' }).click();
    await expect(page.getByRole('navigation', { name: 'Lesson navigation' })).toBeVisible();
    expect(await violationsOf(page), 'navigation').toEqual([]);
  });
