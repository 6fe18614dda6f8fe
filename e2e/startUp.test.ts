import { expect, test } from './journey.ts';

test('a service that answers nothing but errors leaves a page that can be used and recovers', async ({
  signedIn: page,
  service,
  email,
}) => {
  const faults = `${service.address}/test/faults`;
  await page.request.post(faults, { data: { path: '/v1/*', status: 500, count: 1000 } });
  await page.reload();
  await expect(page.getByText('Connection lost')).toBeVisible();
  await expect(page.getByRole('textbox')).toBeEditable();
  await expect(page.getByRole('link', { name: 'Settings' })).toBeVisible();

  await page.request.delete(faults);
  await expect(page.getByText(email)).toBeVisible();
  await expect(page.getByRole('link', { name: 'What can I ask for here?' })).toBeVisible();
  await expect(page.getByText('Connection lost')).toBeHidden();
});

test('signing out in one tab closes the others', async ({ signedIn: page, context, email }) => {
  const other = await context.newPage();
  await other.goto('/?project=none');
  await expect(other.getByText(email)).toBeVisible();

  await page.getByRole('link', { name: 'Sign out' }).click();
  await expect(page).toHaveURL('/login');
  // Headless browsers keep the focus in every tab.
  await other.evaluate(() => window.dispatchEvent(new Event('focus')));
  await expect(other).toHaveURL('/login?next=%2F%3Fproject%3Dnone');
});
