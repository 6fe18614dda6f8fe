import type { Locator } from '@playwright/test';
import { beginActivity, makeDeck } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const WAYS = [
  { by: 'keyboard', isTouched: false, press: (control: Locator) => control.press('Enter') },
  { by: 'finger', isTouched: true, press: (control: Locator) => control.tap() },
];

for (const { by, isTouched, press } of WAYS) {
  test.describe(`by ${by}`, () => {
    if (isTouched) test.use({ viewport: { width: 360, height: 740 }, hasTouch: true });

    test('something of each group is put on a slide, tried there, and worked with in a course', async ({
      signedIn: page,
    }) => {
      const add = async (group: string, name: string, fields: Readonly<Record<string, string>>) => {
        if (isTouched) await press(page.getByRole('button', { name: 'More tools' }));
        const card = await beginActivity(page, group, name, press);
        for (const [field, text] of Object.entries(fields)) {
          await card
            .locator('input, textarea')
            .and(card.getByLabel(field, { exact: true }))
            .fill(text);
        }
        if (group === 'Questions') await card.getByRole('checkbox').first().press('Space');
        await press(card.getByRole('button', { name: 'Save', exact: true }));
        await expect(card).toBeHidden();
      };
      await makeDeck(page);
      await add('Questions', 'Multiple choice', {
        Question: 'Capital of Peru?',
        'Answer 1': 'Lima',
        'Answer 2': 'Quito',
      });
      await add('Content', 'Card to turn over', { Front: 'Since when?', Back: 'Since 1535' });
      await add('Data', 'Key figure', { Value: '12', Caption: 'Districts' });
      await add('Navigation', 'Back and next', {});
      await page.locator('[data-save="saved"]').waitFor({ state: 'attached' });

      const work = async (player: Locator) => {
        await press(player.getByRole('button', { name: 'Lima' }));
        await press(player.getByRole('button', { name: 'Check' }));
        await expect(player).toContainText('That’s right');
        await press(player.getByRole('button', { name: 'Since when?' }));
        await expect(player).toContainText('Since 1535');
        await expect(player).toContainText('Districts');
      };
      await press(page.getByRole('button', { name: 'Try the activities' }));
      const preview = page.getByRole('region', { name: 'Try the activities' });
      await work(preview);
      expect(await violationsOf(page)).toEqual([]);
      await press(preview.getByRole('button', { name: 'Close' }));

      const { pathname } = new URL(page.url());
      await page.goto(`/test/course?page=${pathname}`);
      const lesson = page.frameLocator('iframe');
      await lesson.getByLabel(/^Slide \d+ of/).waitFor();
      await press(lesson.getByRole('button', { name: 'Present', exact: true }));
      const player = lesson.getByRole('dialog', { name: 'Presentation' });
      await work(player);
      await press(player.getByRole('button', { name: 'Next', exact: true }));
      await expect(player).toContainText('1 / 1');
      const told = await page.evaluate(() => localStorage.getItem('test-course') ?? '{}');
      expect(JSON.parse(told)).toMatchObject({ score: 1 });
    });
  });
}
