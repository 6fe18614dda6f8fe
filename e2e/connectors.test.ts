import { startTestToolServer, type TestToolServer } from '../service/connectors/testToolServer.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

let harbour: TestToolServer;
test.beforeEach(async () => {
  const tools = { tides: () => ({}), ships: () => ({}) };
  harbour = await startTestToolServer({ key: 'correct-horse', tools });
});
test.afterEach(() => harbour.stop());

test('a tool is connected by its address, says when its key is refused, and goes again', async ({
  signedIn: page,
}) => {
  await page.goto('/settings/connectors');
  const dialog = page.getByRole('dialog');
  const connect = page.getByRole('link', { name: 'Connect', exact: true });
  const submit = dialog.getByRole('button', { name: 'Connect' });
  await connect.click();
  await expect(dialog.getByLabel('Address')).toBeFocused();
  await page.keyboard.type('http://8.8.8.8/mcp');
  await submit.click();
  await expect(dialog.getByLabel('Address')).toHaveAccessibleDescription(/Without https/);
  await dialog.getByLabel('Address').fill(harbour.address);
  await submit.click();
  await expect(dialog.getByLabel('Key')).toHaveAccessibleDescription(/refuses access/);
  expect(await violationsOf(page)).toEqual([]);
  await dialog.getByLabel('Key').fill('correct-horse');
  await submit.click();

  await expect(dialog).toHaveCount(0);
  await expect(page.getByText('Harbour', { exact: true })).toBeVisible();
  await expect(page.getByText(/· 2 tools/)).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);

  harbour.manner.key = 'another';
  // The list is asked again after a minute; to give a key, nobody waits for that.
  const { id } = await page.evaluate(async () => {
    const { items } = await (await fetch('/v1/connectors')).json();
    return items[0];
  });
  await page.goto(`/settings/connectors?key=${id}`);
  await dialog.getByLabel('Key').fill('another');
  await submit.click();
  await expect(dialog).toHaveCount(0);

  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);
  await page.getByRole('link', { name: 'Disconnect' }).click();
  await dialog.getByRole('button', { name: 'Disconnect' }).click();
  await expect(page.getByText('Harbour', { exact: true })).toHaveCount(0);
});
