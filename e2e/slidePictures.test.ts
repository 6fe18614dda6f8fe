import { readDeck } from '../engines/deck/read/readDeck.ts';
import { expect, test } from './journey.ts';
import { playPictureServices } from './pictureServices.ts';
import { violationsOf } from './violations.ts';

test('a slide gets a drawing in its design, a free picture with its credit, and an icon', async ({
  signedIn: page,
}) => {
  await playPictureServices(page);
  await page.goto('/library');
  await page.getByRole('button', { name: 'Add' }).click();
  await page.getByRole('menuitem', { name: 'Presentation' }).click();
  const panes = page.getByRole('group', { name: 'Panes' });
  const search = page.getByRole('searchbox');
  /** Until it stands on the slide. */
  const insert = async (name: string) => {
    const button = page.getByRole('button', { name, exact: true });
    await button.click();
    await expect(button).toBeEnabled();
  };

  await panes.getByRole('button', { name: 'Design' }).click();
  await page.getByRole('button', { name: 'Bauhaus' }).click();
  await panes.getByRole('button', { name: 'Free images' }).click();
  await expect(page.getByText('40 results')).toBeVisible();
  await search.fill('Rakete');
  await search.press('Enter');
  await expect(page.getByText('1 result', { exact: true })).toBeVisible();
  await expect(page.getByRole('img', { name: 'Fusée' })).toHaveAttribute('src', /bauhaus/);
  await insert('Insert the image Fusée');

  await page.getByRole('button', { name: 'Commons' }).click();
  await expect(page.getByRole('img', { name: 'Sunset over Bern' })).toBeVisible();
  await search.fill('broken');
  await search.press('Enter');
  await expect(page.getByRole('alert')).toContainText('does not answer');
  await page.getByRole('button', { name: 'Openverse' }).click();
  await page.getByRole('button', { name: /Closed lake/ }).click();
  await expect(page.getByRole('alert')).toContainText('cannot be copied');
  await insert('Insert the image Mountain lake');
  await expect(page.getByRole('alert')).toBeHidden();
  expect(await violationsOf(page), 'free images').toEqual([]);

  await panes.getByRole('button', { name: 'Icons' }).click();
  await page.getByRole('button', { name: 'Outlined' }).click();
  await search.fill('arrow right');
  await insert('Insert the icon Arrow right');
  expect(await violationsOf(page), 'icons').toEqual([]);

  await page.locator('[data-save="saved"]').waitFor();
  const saving = page.waitForEvent('download');
  await page.getByRole('button', { name: 'File' }).click();
  await page.getByRole('menuitem', { name: 'PowerPoint (.pptx)' }).click();
  const chunks = await (await (await saving).createReadStream()).toArray();
  const [slide] = readDeck(new Uint8Array(Buffer.concat(chunks))).slides;
  expect(slide?.scene.shapes.filter(({ img }) => img)).toHaveLength(3);
  expect(slide?.notes).toContain(
    'Image: Mountain lake, Mia Berger, BY · https://pictures.example/lake (Openverse)',
  );
});
