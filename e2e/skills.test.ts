import { begin } from './conversation.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a skill that is switched off is no longer played, and is once it is on again', async ({
  atHome: page,
  context,
}) => {
  await page.getByRole('link', { name: 'Skills', exact: true }).click();
  const lesson = page.getByRole('switch', { name: 'Lesson plan' });
  await lesson.click();
  await expect(lesson).not.toBeChecked();

  const other = await context.newPage();
  await begin(other, 'Plan a lesson on the tides');
  await expect(other.getByText('The skill Lesson plan is switched off').first()).toBeVisible();
  await other.getByRole('main').getByRole('link', { name: 'Skills' }).click();
  await other.getByRole('switch', { name: 'Lesson plan' }).click();
  // The first page hears of it.
  await expect(lesson).toBeChecked();
  await begin(other, 'Plan a lesson on the tides');
  await expect(other.getByText('Your lesson on the tides is ready')).toBeVisible();
});

test('skills are found by words, domain and state, and a change that fails is taken back', async ({
  signedIn: page,
  context,
}) => {
  await page.goto('/skills?domain=nothing&active=true');
  const names = () => page.getByRole('main').getByRole('heading', { level: 2 }).allTextContents();
  await expect.poll(names).toContain('Letter');
  await page.getByRole('button', { name: 'Use and tools' }).nth(1).click();
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }

  await page.getByRole('link', { name: 'Files' }).click();
  await page.getByRole('searchbox').fill('  TIDYING ');
  await expect(page).toHaveURL('/skills?domain=ingestion&q=TIDYING');
  await expect.poll(names).toEqual(['Tidying files']);

  const tidying = page.getByRole('switch');
  await context.setOffline(true);
  await tidying.click();
  await expect(page.getByRole('alert')).toContainText('couldn’t be saved');
  await expect(tidying).toBeChecked();
  await context.setOffline(false);
  await tidying.click();
  await expect(tidying).not.toBeChecked();
  await page.getByRole('link', { name: 'Enabled only' }).click();
  await expect(page.getByText('No skill matches these filters.')).toBeVisible();
});
