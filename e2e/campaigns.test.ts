import { execFileSync } from 'node:child_process';
import { expect, test } from './journey.ts';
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
