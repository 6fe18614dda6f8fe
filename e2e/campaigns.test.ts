import { execFileSync } from 'node:child_process';
import { expect, test } from './journey.ts';
import { enter, newAddress } from './signIn.ts';
import { violationsOf } from './violations.ts';

test('a class is followed under pseudonyms, and a campaign of one’s own begins', async ({
  signedIn: page,
}) => {
  test.setTimeout(45_000);
  await page.goto('/revision/campaigns');
  await page.getByRole('link', { name: 'Autumn revision' }).click();
  await expect(page.getByRole('img', { name: 'Retention, week by week' })).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
  await page.getByRole('button', { name: 'Hand out a test' }).click();
  await expect(page.getByText('0/14')).toBeVisible();
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);

  // With the threshold at the top there is somebody to remind, and to ask about.
  await page.getByRole('link', { name: 'Settings' }).click();
  await page.getByRole('slider', { name: 'Threshold' }).press('End');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'Remind' }).first().click();
  await expect(page.getByText(/^P-\w{4} gets a reminder/).last()).toBeVisible();
  await page.getByRole('combobox', { name: 'Pseudonym' }).selectOption({ index: 1 });
  await page.getByRole('textbox', { name: 'Reason' }).fill('Has not answered for days');
  await page.keyboard.press('Enter');
  await expect(page.getByText(/^P-\w{4} is \S+ \S+/)).toBeVisible();
  await expect(page.getByText('Has not answered for days')).toBeVisible();

  await page.goto('/revision/campaigns/new');
  await page.getByRole('textbox', { name: 'Name' }).fill('First aid for all');
  expect(await violationsOf(page)).toEqual([]);
  await page.getByRole('button', { name: 'Create campaign' }).click();
  await page.getByRole('button', { name: 'Launch' }).click();
  await expect(page.getByText('Fewer than five people have answered')).toBeVisible();
  await page.goto('/revision/campaigns');
  await expect(page.getByRole('listitem').filter({ hasText: 'First aid for all' })).toContainText(
    '14',
  );
});

test('somebody is added to a group by keyboard, finds its cards, and leaves', async ({
  signedIn: page,
  browser,
  baseURL,
}) => {
  const pupil = await (
    await browser.newContext({ baseURL: baseURL ?? '', locale: 'en' })
  ).newPage();
  const address = newAddress('pupil');
  await enter(pupil, address);

  await page.goto('/groups');
  await page.getByRole('textbox', { name: 'Name of the group' }).fill('Choir');
  await page.keyboard.press('Enter');
  await page.getByRole('combobox', { name: 'Add a person' }).fill(address);
  await page.getByRole('option').waitFor();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(page.getByText('2 people')).toBeVisible();
  await page.goto('/revision/campaigns/new');
  await page.getByRole('textbox', { name: 'Name' }).fill('Together');
  await page.getByRole('radio', { name: 'Choir' }).press('Space');
  await page.getByRole('button', { name: 'Create campaign' }).click();
  await page.getByRole('button', { name: 'Launch' }).click();
  await expect(page.getByText('1 person enrolled').last()).toBeVisible();

  // The same deck stands among their own from the start.
  const decks = pupil.getByRole('link', { name: 'First aid', exact: true });
  await pupil.goto('/revision');
  await expect(decks).toHaveCount(2);
  await pupil.goto('/groups');
  await pupil.getByRole('button', { name: 'Leave “Choir”' }).click();
  await pupil.getByRole('dialog').getByRole('button', { name: 'Leave' }).click();
  await expect(pupil.getByText('Choir')).toHaveCount(0);
  await pupil.goto('/revision');
  await expect(decks).toHaveCount(1);
});

test('a signed sheet is a PDF for archives', async ({ signedIn: page }, testInfo) => {
  await page.goto('/revision/campaigns');
  await page.getByRole('link', { name: 'Autumn revision' }).click();
  await page.getByRole('link', { name: 'Signed sheet' }).click();
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Autumn revision');
  await expect(page.getByText('Signed with the key')).toBeVisible();
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);

  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Save as PDF' }).click();
  const file = testInfo.outputPath('sheet.pdf');
  await (await download).saveAs(file);
  // The checker knows an older kind of archive, which had neither files in it nor this version of colours.
  expect(
    faultsOf(file).filter(
      (fault) => !/^(1\.4\.7|1\.2\.9|2\.1\.6) :.*(Embedded|ICCProfile)/.test(fault),
    ),
  ).toEqual(['7.11.2 : Error on MetaData, part must be 1']);
});

function faultsOf(file: string): string[] {
  const checker = ['-cp', '/usr/share/java/*', 'org.apache.pdfbox.preflight.Validator_A1b', file];
  try {
    execFileSync('java', checker, { encoding: 'utf8', stdio: 'pipe' });
    return [];
  } catch (failure) {
    const { stdout, stderr } = Object(failure);
    return `${stdout}\n${stderr}`.split('\n').filter((line) => /^\d[\d.]* :/.test(line));
  }
}
