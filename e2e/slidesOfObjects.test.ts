import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const question = (id: string, x: number, props: object) => ({
  id,
  type: 'drag_drop',
  x,
  w: 900,
  props: {
    items: [
      { id: 'a', text: 'Egg' },
      { id: 'b', text: 'Larva' },
    ],
    ...props,
  },
});
const composition = {
  visual_style: 'nature',
  slides: [
    {
      objects: [
        question('order', 40, { variant: 'order', correctOrder: ['b', 'a'] }),
        question('sort', 980, { categories: [{ id: 'c', label: 'Crawls', acceptIds: ['b'] }] }),
      ],
    },
    { objects: [{ type: 'result', w: 700, props: { showRetryButton: true } }] },
  ],
};

test.describe('on a phone', () => {
  test.use({ viewport: { width: 360, height: 780 }, hasTouch: true });

  test('a presentation laid out as objects is played by finger', async ({ signedIn: page }) => {
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await page.goto('/gallery/slides');
    await expect(page.getByText('Bees dance to tell')).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);

    await page.getByLabel('A presentation.json').setInputFiles({
      name: 'presentation.json',
      mimeType: 'application/json',
      buffer: Buffer.from(JSON.stringify(composition)),
    });
    await page.getByRole('button', { name: '2 Larva' }).tap();
    await page.getByRole('button', { name: '1 Egg' }).tap();
    await expect(page.getByRole('button', { name: '1 Larva' })).toBeVisible();
    await page.getByRole('button', { name: 'Check' }).first().tap();
    await page.getByRole('button', { name: 'Larva', exact: true }).tap();
    await page.getByRole('button', { name: /^Crawls/ }).tap();
    await page.getByRole('button', { name: 'Check' }).tap();
    await expect(page.getByText('score 2 of 2')).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);

    await page.getByRole('button', { name: 'Next', exact: true }).tap();
    await expect(page.getByText('100%')).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);
    await page.getByRole('button', { name: 'Start again' }).tap();
    await expect(page.getByText('score 0 of 0')).toBeVisible();
  });
});
