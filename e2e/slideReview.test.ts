import type { Page } from '@playwright/test';
import { CrdtPresentation } from '../engines/deck/crdtPresentation.ts';
import { startTogether } from '../engines/together/loroInNode.ts';
import { demoDeck } from '../src/lib/editors/decks/editing/host/demo/demoDeck.ts';
import { canvas, exportPptx, makeDeck, openPptx, write } from './editedDeck.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

startTogether();

/** Slides, canvas and pane stand beside each other. */
test.use({ viewport: { width: 1600, height: 900 } });

/** A deck that somebody has written a comment into, in another program. */
function commentedDeck(): Uint8Array {
  using deck = CrdtPresentation.fromPptx(demoDeck('en'));
  deck.setAuthor('Bo', '', '');
  deck.addComment(0, 0, 0, '2027-01-01T10:00:00Z', 'Only one home?', '[]');
  return deck.toPptx('en');
}

test('comments come out of a .pptx, are answered, and go back into one', async ({
  signedIn: page,
}) => {
  await makeDeck(page);
  await openPptx(page, commentedDeck());
  await openPane(page, 'comments');
  const thread = page.getByRole('article', { name: 'Bo' });
  await expect(thread).toContainText('Only one home?');
  await thread.getByRole('button', { name: 'Reply' }).click();
  await page.getByRole('textbox', { name: 'Reply' }).fill('Yes, the hive');
  await page.keyboard.press('Enter');
  await expect(thread).toContainText('Yes, the hive');

  const file = await exportPptx(page);
  using deck = CrdtPresentation.fromPptx(file);
  const { comments } = JSON.parse(deck.reviewJson());
  expect(comments).toMatchObject([
    { author: 'Bo', text: 'Only one home?', slide: 0, replies: [{ text: 'Yes, the hive' }] },
  ]);
  await openPptx(page, file, { replaces: true });
  await page.locator('[data-save="saved"]').waitFor();
  await expect(page.getByRole('article', { name: 'Bo' })).toHaveCount(1);
  expect(await violationsOf(page)).toEqual([]);

  // A second pane takes the place of the first, whichever comes later.
  const design = page.getByRole('heading', { name: 'Design' });
  await page.getByRole('group', { name: 'Panes' }).getByRole('button', { name: 'Design' }).click();
  await expect(design).toBeVisible();
  await expect(thread).toBeHidden();
  await page.getByRole('button', { name: 'Comments' }).click();
  await expect(thread).toBeVisible();
  await expect(design).toBeHidden();
});

test('what is typed while changes are tracked waits for a decision, and no file shows it', async ({
  signedIn: page,
}) => {
  await makeDeck(page);
  await write(page, 'Bees');
  await openPane(page, 'changes');
  await page.getByRole('switch', { name: 'Track changes' }).click();
  // Without the network, people go on, and look at what stands beside.
  await page.context().setOffline(true);
  await page.getByRole('link', { name: 'Comments' }).click();
  await expect(page.getByRole('textbox', { name: 'Write a comment' })).toBeVisible();
  await page.getByRole('link', { name: 'Changes' }).click();
  await write(page, ' and hives');
  await page.context().setOffline(false);
  await page.keyboard.press('Home');
  await page.keyboard.press('Delete');
  const change = (kind: string) => page.getByRole('listitem').filter({ hasText: kind });
  await expect(change('Added')).toContainText('and hives');
  await expect(change('Deleted')).toContainText('B');
  const titleIn = (bytes: Uint8Array) => {
    using deck = CrdtPresentation.fromPptx(bytes);
    return deck.slideName(deck.slideUid(0));
  };
  expect(titleIn(await exportPptx(page))).toBe('ees and hives');

  await page.locator('[data-save="saved"]').waitFor();
  await page.reload();
  await change('Deleted').getByRole('button', { name: 'Reject' }).click();
  await change('Added').getByRole('button', { name: 'Accept' }).click();
  await expect(page.getByRole('region', { name: 'Text of the slide' })).toContainText(
    'Bees and hives',
  );
  await expect(page.getByText('No pending change')).toBeVisible();
});

async function openPane(page: Page, pane: string): Promise<void> {
  await page.locator('[data-save="saved"]').waitFor();
  await page.goto(`${new URL(page.url()).pathname}?pane=${pane}`);
  await canvas(page).waitFor();
}
