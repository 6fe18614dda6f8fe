import sharp from 'sharp';
import { bring } from './broughtFiles.ts';
import { expect, test } from './journey.ts';

const CREDITS = {
  schema: 'media@1',
  kind: 'image',
  mediaType: 'image/png',
  primaryFile: 'Boat.png',
  attribution: { creator: 'Ines Duarte', license: 'CC BY 4.0', provider: 'Harbour archive' },
};

test('an arrow is drawn on a photograph, whose credits stay', async ({ signedIn: page }) => {
  const size = { width: 640, height: 480 };
  const photo = sharp({ create: { ...size, channels: 3, background: '#3080b0' } });
  const id = await bring(page.request, 'Boat.png', await photo.png().toBuffer());
  const address = `/v1/library-artifacts/${id}`;
  const contentBase64 = Buffer.from(JSON.stringify(CREDITS)).toString('base64');
  const written = await page.request.put(`${address}/asset/media.json`, {
    data: { contentBase64 },
  });
  expect(written).toBeOK();
  const kind = async () => (await (await page.request.get(address)).json()).kind;

  await page.goto(`/artifact/${id}`);
  await page.getByRole('link', { name: 'Edit', exact: true }).click();
  const drawing = page.getByRole('application', { name: 'Drawing' });
  await expect(drawing.locator('image')).toBeVisible();
  expect(await kind(), 'who only looks changes nothing').toBe('image');

  await drawing.press('a');
  await drawing.press('Enter');
  await page.keyboard.press('Control+s');
  await page.locator('[data-save="saved"]').waitFor();
  expect(await kind()).toBe('dvg');
  const undo = page.getByRole('button', { name: 'Undo' });
  await expect(undo, 'the same editor goes on').toBeEnabled();

  await page.goto(`/artifact/${id}`);
  await page.getByRole('button', { name: 'Layers' }).click();
  await expect(page.getByRole('group', { name: 'Arrow', exact: true })).toBeVisible();
  await expect(page.getByRole('group', { name: 'Picture', exact: true })).toBeVisible();
  await expect(page.getByTitle('Author and rights')).toHaveText(
    /Ines Duarte\s+CC BY 4\.0\s+Harbour archive\s+Modified/,
  );
});
