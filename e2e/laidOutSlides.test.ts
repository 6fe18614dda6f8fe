import { readDeck } from '../engines/deck/read/readDeck.ts';
import { say } from './conversation.ts';
import { canvas, exportPptx, textOf } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

test('slides that an agent lays out come one by one, through a killed service, and are then edited, played and exported', async ({
  page,
}) => {
  test.setTimeout(120_000);
  const service = await startOwnService('human');
  await page.goto(`${service.address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  await say(page, 'Make an interactive presentation about the tides');
  const panel = page.locator('[data-artifact]');
  await expect(panel.getByText('Every day the tide comes later').first()).toBeAttached({
    timeout: 60_000,
  });
  await expect(panel.getByText('Two tides a day').first()).toBeAttached();
  expect(await violationsOf(page), 'the written slides').toEqual([]);
  await service.restart('kill');

  await expect(canvas(page)).toHaveAccessibleName(/of 8/, { timeout: 60_000 });
  await expect(page.getByText('The lesson is ready')).toBeVisible({ timeout: 30_000 });
  const id = await panel.getAttribute('data-artifact');
  await page.goto(`${service.address}/artifact/${id}`);
  await canvas(page).click({ position: { x: 5, y: 5 } });
  for (const key of ['Tab', 'Tab', 'Enter', 'End']) await page.keyboard.press(key);
  await page.keyboard.type(' at sea');
  await expect(textOf(page)).toContainText('Two tides a day at sea');
  await page.locator('[data-save="saved"]').waitFor();

  await page.getByRole('button', { name: 'Present', exact: true }).click();
  const player = page.getByRole('dialog', { name: 'Presentation' });
  const next = player.getByRole('button', { name: 'Next slide' });
  await expect(player).toContainText('Two tides a day at sea');
  await next.click();
  await player.getByRole('button', { name: 'Film: why there are two tides a day' }).click();
  const film = player.locator('video');
  await expect.poll(() => film.evaluate((one: HTMLVideoElement) => one.videoWidth)).toBe(640);
  await next.click();
  await expect(player).toContainText('18:35');
  await next.click();
  await expect(player).toContainText('On both sides of the earth');
  await player.getByRole('button', { name: 'When are tides the highest?' }).click();
  await expect(player).toContainText('At new moon and full moon');
  await expect(player).not.toContainText('On both sides of the earth');
  await next.click();
  await player.getByRole('button', { name: 'False', exact: true }).click();
  await player.getByRole('button', { name: 'Check' }).click();
  await expect(player).toContainText('Well seen');
  await page.keyboard.press('Escape');

  const { slides, learning } = readDeck(await exportPptx(page));
  expect(slides).toHaveLength(8);
  expect(JSON.stringify(slides[0]?.scene.shapes)).toContain('at sea');
  expect(Object.keys(Object(learning['objects']))).toHaveLength(4);
  await service.stop();
});
