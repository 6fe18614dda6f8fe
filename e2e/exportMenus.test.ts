import { makeDeck } from './editedDeck.ts';
import { storeCourses } from '../service/courses/samples/storedCourses.ts';
import { startTestService } from '../service/testService.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';

test('whoever exports a deck chooses a platform, and hears why that fails', async ({
  signedIn: page,
}) => {
  const id = await makeDeck(page);
  const saving = page.waitForEvent('download');
  await page.getByRole('button', { name: 'File' }).press('Enter');
  await page.getByRole('menuitem', { name: 'SCORM 1.2' }).press('Enter');
  expect((await saving).suggestedFilename()).toBe('Untitled presentation.scorm12.zip');

  await page.goto('/library/mine');
  await page.route(`**/v1/artifacts/*${id}*/export?*`, (route) =>
    route.fulfill({ status: 409, json: { reason: 'artifact_content_unreadable' } }),
  );
  await page.getByRole('button', { name: 'Actions for Untitled presentation' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Export' }).press('Enter');
  await page.getByRole('menuitem', { name: /^cmi5/ }).press('Enter');
  const notices = page.getByRole('region', { name: 'Notifications' });
  await expect(notices).toContainText('The content can’t be read');
});

test('whoever writes a lesson takes it along as one page', async ({ page }) => {
  const { service, address, stop } = await startTestService();
  const { account } = service.accounts.signIn('ada@example.org', 'en');
  const { lesson } = storeCourses(service, account.id);
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  await page.goto(`${address}/artifact/${lesson}`);
  await page.getByRole('button', { name: 'File', exact: true }).press('Enter');
  const saving = page.waitForEvent('download');
  await page.getByRole('menuitem', { name: /^Web page as a single file/ }).press('Enter');
  expect((await saving).suggestedFilename()).toBe('Rivers.html');
  await stop();
});
