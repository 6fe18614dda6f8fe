import { expect, settingsLink, test } from './journey.ts';
import { newAddress, signIn, signOut } from './signIn.ts';

test('a service that answers nothing but errors leaves a page that can be used and recovers', async ({
  signedIn: page,
  service,
  email,
}) => {
  const faults = `${service.address}/test/faults`;
  await page.request.post(faults, { data: { path: '/v1/*', status: 500, count: 1000 } });
  await page.goto('/');
  await expect(page.getByText('Connection lost')).toBeVisible();
  await expect(page.getByRole('textbox')).toBeEditable();
  await expect(page.getByRole('link', { name: 'Settings' })).toBeVisible();

  await page.request.delete(faults);
  await expect(page.getByText(email)).toBeVisible();
  await expect(page.getByRole('link', { name: 'What can I ask for here?' })).toBeVisible();
  await expect(page.getByText('Connection lost')).toBeHidden();
});

test('a service that takes its time holds nobody up', async ({ signedIn: page, email }) => {
  const answers = Promise.withResolvers<void>();
  await page.route('**/v1/**', async (route) => {
    await answers.promise;
    await route.continue();
  });
  await page.goto('/');
  await expect(page.getByRole('textbox')).toBeEditable();

  answers.resolve();
  await expect(page.getByText(email)).toBeVisible();
  await expect(page.getByRole('link', { name: 'What can I ask for here?' })).toBeVisible();
});

for (const { path, reads, shows } of [
  { path: '/threads', reads: '**/v1/threads/page*', shows: 'Essere or stare?' },
  { path: '/settings/memory', reads: '**/v1/memories/settings', shows: 'Remember you' },
]) {
  test(`${path} opens while what it shows is on its way`, async ({ signedIn: page }) => {
    const answers = Promise.withResolvers<void>();
    await page.route(reads, async (route) => {
      await answers.promise;
      await route.continue();
    });
    await page.goto(path);
    const main = page.getByRole('main');
    await expect(main.getByRole('heading', { level: 1 })).toBeVisible({ timeout: 10_000 });
    await expect(main.getByText(shows).first()).toBeHidden();
    answers.resolve();
    await expect(main.getByText(shows).first()).toBeVisible();
  });
}

test('without a connection pages say so, and open by themselves once it is back', async ({
  signedIn: page,
  context,
}) => {
  const live = page
    .waitForEvent('websocket')
    .then((socket) => socket.waitForEvent('framereceived'));
  await page.goto('/settings/general');
  await live;
  const memory = settingsLink(page, 'Memory');
  await context.setOffline(true);
  await memory.click();
  await expect(page.getByText('These settings couldn’t be loaded.')).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByRole('switch', { name: 'Remember you' })).toBeVisible();

  // The list's own files were not fetched yet.
  await context.setOffline(true);
  await page.getByRole('link', { name: 'Conversations' }).click();
  await expect(page.getByRole('heading', { name: 'This page is unavailable' })).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByRole('heading', { name: 'Conversations' })).toBeVisible();
});

test('signing out in one tab closes the others', async ({ atHome: page, context, email }) => {
  const other = await context.newPage();
  await other.goto('/?project=none');
  await expect(other.getByText(email)).toBeVisible();

  await signOut(page);
  await expect(page).toHaveURL('/login');
  await expect(other).toHaveURL('/login?next=%2F%3Fproject%3Dnone');
});

test('whose session has ended comes back to the page that they asked for', async ({
  signedIn: page,
  context,
}) => {
  await page.goto('/settings/general');
  const memory = settingsLink(page, 'Memory');
  await memory.waitFor();
  // Any earlier, something that the page reads by itself could notice first.
  await page.route('**/v1/memories/settings', async (route) => {
    await context.clearCookies({ name: 'dovrane_session' });
    await route.continue();
  });
  // A pointer would already ask for the page on its way to the link.
  await memory.press('Enter');
  await expect(page).toHaveURL('/login?next=%2Fsettings%2Fmemory');
});

test('who signs in next on a tab finds nothing of the person before', async ({ atHome: page }) => {
  const words = page.getByRole('textbox', { name: 'What would you like to do?' });
  await words.fill('A surprise for Grace');
  await signOut(page);
  await expect(page).toHaveURL('/login');
  await signIn(page, newAddress('grace'));
  await expect(page.getByRole('heading', { name: 'Hello Grace' })).toBeVisible();
  await expect(words).toHaveValue('');
});
