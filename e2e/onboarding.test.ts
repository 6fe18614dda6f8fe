import { composerOf, say } from './conversation.ts';
import { expect, test } from './journey.ts';

test('a new person is led through the first step, once, and on to where they wanted to go', async ({
  page,
  email,
}) => {
  await page.goto('/native/sign-in?next=%2Fthreads%3Fq%3Dcafe');
  await page.getByRole('textbox').fill(email);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Welcome to Dovrane' })).toBeVisible();

  const firstName = page.getByRole('textbox', { name: 'First name' });
  await expect(firstName).toHaveValue('Ada');
  await firstName.fill(' ');
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(firstName).toHaveAccessibleDescription('Fill in this field.');
  await firstName.fill('Augusta');
  await expect(page.getByText(email, { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Find by city or country' }).click();
  await page.getByRole('combobox', { name: 'Find by city or country' }).fill('portugal lis');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page).toHaveURL('/threads?q=cafe');

  await page.goto('/onboarding?next=%2Fsettings%2Fprofile');
  await expect(page).toHaveURL('/settings/profile');
  await expect(firstName).toHaveValue('Augusta');
  await expect(page.getByRole('combobox', { name: 'Time zone' })).toHaveValue('Europe/Lisbon');
});

test('a new person clicks a proposed request, gets work and goes on with it', async ({
  atHome: page,
}) => {
  await page.getByRole('link', { name: 'What can I ask for here?' }).first().click();
  await page.getByRole('link', { name: 'Plan a lesson on photosynthesis' }).click();
  await expect(composerOf(page)).toHaveValue('Plan a lesson on photosynthesis');
  await composerOf(page).press('Enter');
  await expect(page.getByText('I adapt the words.')).toBeVisible();
  await say(page, 'The class is nine years old');
  await expect(page.getByText('now suit this age (9)')).toBeVisible();
  await say(page, 'Thanks a lot!');
  await expect(page.getByText('You’re welcome.')).toBeVisible();
});
