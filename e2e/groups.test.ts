import { expect, test } from './journey.ts';
import { newAddress, signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

test('a group is made, and somebody joins it', async ({ signedIn: page, browser, service }) => {
  const other = newAddress('groups');
  const guest = await browser.newPage({ baseURL: service.address });
  await guest.goto('/native/sign-in');
  await signIn(guest, other);
  await page.goto('/groups');
  await page.getByRole('textbox', { name: 'Name of the group' }).fill('Choir');
  await page.keyboard.press('Enter');
  await page.getByRole('combobox', { name: 'Add a person' }).fill(other);
  await page.getByRole('option').first().click();
  await expect(page.getByText('2 people')).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);
  await guest.goto('/groups');
  await expect(guest.getByText('Choir')).toBeVisible();
});
