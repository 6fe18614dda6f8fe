import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { openSample } from '@dovrane/engines/deck/edit/samples/openSample.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { canvas, makeDeck, openPptx, slides } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const FILM = join(import.meta.dirname, '../src/lib/editors/video/film/samples/flash.mp4');

/** Its second slide shows a film and asks something, and whoever is wrong is led to the fourth. */
function deckThatAsks(): Uint8Array {
  const { deck, keys, scene } = openSample();
  const id = deck.addInteractive(`${keys()[1]}/${scene(1).shapes[1]?.id}`, 'mcq');
  const options = [{ text: 'Two', correct: 1, feedback: 'Both are wide.' }, { text: 'Three' }];
  const asked = { question: 'How many beds?', options, points: 1 };
  deck.updateInteractive(id, '{}', JSON.stringify(asked));
  deck.addSimpleEvent(id, 'incorrect', 'goToSlideId', keys()[3] ?? '', '');
  const [width] = deck.size;
  const corner = [Math.round(0.85 * width), 0, Math.round(0.1 * width), Math.round(0.06 * width)];
  const [x = 0, y = 0, w = 0, h = 0] = corner;
  deck.addMedia(1, x, y, w, h, 'flash.mp4', new Uint8Array(readFileSync(FILM)), 'video');
  return deck.toPptx('en');
}

test('what a slide asks is tried in its place, by keyboard and by finger, and nothing of it is kept', async ({
  signedIn: page,
}) => {
  await startTogether();
  await makeDeck(page);
  await openPptx(page, deckThatAsks());
  await page.locator('[data-save="saved"]').waitFor();

  const more = page.getByRole('button', { name: 'Other ways to present' });
  const entry = page.getByRole('menuitemcheckbox', { name: 'Try the activities' });
  const preview = page.getByRole('region', { name: 'Try the activities' });
  const answer = (name: string) => preview.getByRole('button', { name });
  await more.press('Enter');
  await expect(entry).toBeDisabled();
  await page.keyboard.press('Escape');

  await slides(page).nth(1).click();
  await more.press('Enter');
  await entry.press('Enter');
  await expect(preview).toBeFocused();
  await answer('Two').press('Enter');
  await answer('Check').press('Enter');
  await expect(preview).toContainText('Both are wide.');
  expect(await violationsOf(page)).toEqual([]);
  await answer('Film 1').press('Enter');
  await expect(preview.locator('video')).toBeVisible();
  await answer('Start again').press('Enter');
  await expect(preview.locator('video')).toBeHidden();
  await expect(answer('Check')).toBeDisabled();

  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);
  await answer('Three').click();
  await answer('Check').click();
  await expect(page.getByLabel('Slide 4 of 4')).toBeVisible();
  await expect(preview).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(preview).toBeHidden();
  await expect(canvas(page)).toBeVisible();
  await expect(page.locator('[data-save="saved"]')).toBeAttached();
});
