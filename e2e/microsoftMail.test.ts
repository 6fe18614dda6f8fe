import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a Microsoft mailbox is added, may do more when it is asked, and gets what others write', async ({
  signedIn: page,
}) => {
  const mailboxes = async () => (await page.request.get('/v1/mail-accounts')).json();
  await page.goto('/settings/connectors');
  await page.getByRole('button', { name: 'Connect', exact: true }).click();
  await expect(page.getByText('files in OneDrive')).toBeVisible();
  await page.getByRole('button', { name: 'Allow' }).click();

  await page.getByRole('button', { name: 'Add mailbox' }).click();
  await expect(page.getByText('send mails in your name')).toBeVisible();
  await page.getByRole('button', { name: 'Refuse' }).click();
  await expect(page.getByRole('alert')).toContainText('access was refused');
  await page.getByRole('button', { name: 'Add mailbox' }).click();
  await page.getByRole('button', { name: 'Allow' }).click();
  await expect(page.getByText('The mailbox of your Microsoft account is connected')).toBeVisible();
  await expect.poll(mailboxes).toMatchObject([{ status: 'connected', delegated: false }]);
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page), `at ${width} px`).toEqual([]);
  }

  await page.getByRole('link', { name: 'Allow moving and large mails' }).click();
  await expect(page.getByText('move and change your mails')).toBeVisible();
  await page.getByRole('button', { name: 'Allow' }).click();
  await expect(page.getByText('Your Microsoft account is connected')).toBeVisible();
  await expect(page.getByRole('link', { name: 'Allow moving and large mails' })).toHaveCount(0);
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect(page.getByText('Your agents may use your Microsoft account')).toBeVisible();
  expect(await mailboxes()).toMatchObject([{ delegated: true }]);

  await page.goto('/auth/connections/microsoft/mail');
  await expect(page.getByText('What a picture!')).toBeHidden();
  await page.getByLabel('Your address').fill('new.pupil@school.example');
  await page.getByLabel('Subject').fill('A place in the course?');
  await page.getByLabel('Text').fill('Is there one left?');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('status')).toHaveText('Done.');
  expect(await violationsOf(page)).toEqual([]);
  await page.request.post('/v1/contacts/refresh');
  const contacts = await (await page.request.get('/v1/contacts?q=pupil')).json();
  expect(contacts).toMatchObject([{ displayName: 'New Pupil', received: 1 }]);
});
