import { mailboxAt, startTestMailHost } from '../service/mail/testMailHost.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a task may file mails into folders that the person ticks, and notices come by mail', async ({
  signedIn: page,
  email,
}) => {
  const host = await startTestMailHost([email]);
  const ask = (method: string, path: string, data: object) =>
    page.request.fetch(`/v1/${path}`, { method, data }).then((answer) => answer.json());
  const { id } = await ask('POST', 'mail-accounts', mailboxAt(host, email));
  await ask('PATCH', `mail-accounts/${id}`, { delegated: true });

  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await page.goto('/scheduler/examples');
  await button('The morning’s mail').press('Enter');
  const files = page.getByRole('switch', { name: 'File the mails of “Work”' });
  await files.press('Enter');
  const folders = page.getByRole('group', { name: 'Folders of “Work”' });
  await expect(page.getByText('Choose at least one folder.')).toBeVisible();
  await folders.getByRole('checkbox', { name: 'Archive' }).press('Space');
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
  await button('Schedule').press('Enter');
  await page.getByRole('link', { name: 'My tasks' }).first().click();
  await button('Edit').press('Enter');
  await expect(folders.getByRole('checkbox', { name: 'Archive' })).toBeChecked();
  await files.press('Enter');
  await button('Save').press('Enter');
  await expect(files).toBeHidden();
  await page.reload();
  await button('Edit').press('Enter');
  await expect(files).not.toBeChecked();

  await page.goto('/settings/notifications');
  await page.getByRole('button', { name: 'By e-mail' }).press('Enter');
  await expect(page.getByText('the notification is on its way.')).toBeVisible();
  await expect.poll(() => host.taken.length).toBe(1);
  await host.stop();
});
