import { makeDeck } from './editedDeck.ts';
import { expect, test } from './journey.ts';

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
