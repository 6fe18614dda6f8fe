import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const DAY = 86_400_000;
const isoDay = (instant: number) => new Date(instant).toISOString().slice(0, 10);

/** In UTC, like the people of journeys. */
const nextMonday = (now = Date.now()) => now + (((7 - new Date(now).getUTCDay()) % 7) + 1) * DAY;

test('five kilometres in eight weeks are written, looked at from next Monday, published, and followed', async ({
  signedIn: page,
}) => {
  test.setTimeout(60_000);
  for (const title of ['First runs', 'What to wear'])
    await page.request.post('/v1/library-artifacts', {
      data: { kind: 'dvf', title },
      failOnStatusCode: true,
    });
  const field = (name: string) => page.getByRole('textbox', { name, exact: true });
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const addTrack = async (method: string, name: string) => {
    await page.getByRole('combobox', { name: 'New track' }).selectOption(method);
    await button('Add the track').click();
    await expect(field('Name of the track').last()).toBeFocused();
    await page.keyboard.type(name);
  };

  await page.goto('/programs');
  await button('New programme').click();
  await field('Title of the programme').fill('Five kilometres in eight weeks');
  await page.keyboard.press('Enter');
  await field('What they want to reach').fill('Run five kilometres without a break');
  await field('Figure to reach').fill('5');
  const monday = nextMonday();
  await page.getByLabel('As if it began on').fill(isoDay(monday));
  await page.getByLabel('To be reached by').fill(isoDay(monday + 56 * DAY));

  await addTrack('Training', 'Running');
  await field('Kilometres of week 1').fill('6');
  await field('Sessions of week 1').fill('3');
  for (let week = 2; week <= 8; week += 1) await button('Add a week').click();
  await field('Kilometres of week 8').fill('15,5');
  await addTrack('Habit', 'Stretching');
  await addTrack('Steps', 'Up to the race');
  await field('Step 1').fill('Sign up');
  await page.getByLabel('Day of step 1').fill(isoDay(monday + 14 * DAY));
  await expect(page.getByText('Sign up · 14 days after the start')).toBeVisible();
  await addTrack('Cards', 'Anatomy');
  await page.getByRole('group', { name: 'Decks' }).getByRole('checkbox').first().check();
  for (const title of ['First runs', 'What to wear']) {
    await page.getByRole('combobox', { name: 'Document of the library' }).selectOption(title);
    await button('Add the document').click();
  }
  expect(await violationsOf(page)).toEqual([]);
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);
  await page.setViewportSize({ width: 1440, height: 900 });

  // Nothing is lost on the way to the preview.
  await page.getByRole('link', { name: 'Preview' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Stay here' }).click();
  await button('Save').click();
  await expect(page.getByText('Draft of version 1 saved')).toBeVisible();
  await page.getByRole('link', { name: 'Preview' }).click();
  await page.getByLabel('First day').fill(isoDay(monday));
  await page.keyboard.press('Tab');
  await expect(page.getByText('Running', { exact: true })).toBeVisible();
  await expect(page.getByText('What to wear')).toBeVisible();
  await page.goBack();

  await button('Publish').click();
  await expect(page.getByText(/^Version 1 · published/)).toBeVisible();
  await button('New session').click();
  await page.keyboard.type('Spring group');
  await button('Start the session').click();
  await expect(page.getByRole('heading', { name: 'Spring group' })).toBeVisible();
});

test('two tabs write the same programme, and neither takes anything from the other unasked', async ({
  signedIn: page,
}) => {
  const made = await page.request.post('/v1/programs', {
    data: { title: 'Stretching' },
    failOnStatusCode: true,
  });
  const { id } = await made.json();
  const other = await page.context().newPage();
  const goalOf = (tab: Page) => tab.getByRole('textbox', { name: 'What they want to reach' });
  for (const tab of [page, other]) await tab.goto(`/programs/${id}`);
  await goalOf(page).fill('Touch my toes');
  await goalOf(other).fill('Do the splits');
  await other.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(other.getByText('Draft of version 1 saved')).toBeVisible();

  await expect(page.getByText(/was changed elsewhere/)).toBeVisible();
  await expect(goalOf(page)).toHaveValue('Touch my toes');
  await page.getByRole('button', { name: 'Save mine' }).click();
  await expect(page.getByText('Draft of version 1 saved')).toBeVisible();
  await expect(goalOf(other)).toHaveValue('Touch my toes');
});
