import type { Page } from '@playwright/test';
import { begin } from './conversation.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

/** A file that every new person finds in their library. */
const TIDES = 'Why there are two tides a day';

async function pickDocument(page: Page, typed: string, title: string): Promise<void> {
  await page.getByRole('button', { name: 'Attach', exact: true }).click();
  await page.getByRole('menuitem', { name: 'Document from the library' }).click();
  const picker = page.getByRole('dialog', { name: 'Document from the library' });
  await picker.getByRole('searchbox').fill(typed);
  await expect(picker.getByRole('listitem')).toHaveCount(1);
  await picker.getByRole('button', { name: title }).click();
  await expect(picker).toBeHidden();
}

test('a document goes from the library into a conversation', async ({ signedIn: page }) => {
  const address = await begin(page, 'Hello');
  const files = page.getByRole('list', { name: 'Files of your message' }).getByRole('listitem');
  await pickDocument(page, 'TIDES two', TIDES);
  await expect(files).toHaveText([new RegExp(TIDES)]);

  // An address may bring another one along, once.
  await page.goto('/library/search?q=phrases');
  const href = await page.getByRole('link', { name: 'Six phrases' }).getAttribute('href');
  await page.goto(`${address}?attach=${href?.split('/').at(-1)}`);
  await expect(files).toHaveCount(2);
  await expect(page).toHaveURL(address);
  await page.reload();
  await expect(files).toHaveCount(2);

  // A new conversation is about it.
  await page.goto('/');
  await pickDocument(page, 'tides', TIDES);
  await expect(page.getByText(`“${TIDES}” comes along`)).toBeVisible();
  await page.getByRole('textbox').fill('What does it say?');
  await page.getByRole('textbox').press('Enter');
  await page.waitForURL(/\/thread\/.+\/artifact\//);
});

test('pinned files stand in the sidebar of every page', async ({ signedIn: page, context }) => {
  await page.goto('/library/search?q=tides');
  const id = (await page.getByRole('link', { name: TIDES }).getAttribute('href'))
    ?.split('/')
    .at(-1);
  await page.goto('/');
  const data = { select: { artifactIds: [id] }, pinned: true };
  await page.request.post('/v1/library/pin', { data });
  const pinned = page.getByRole('list', { name: 'Pinned files' }).getByRole('link');
  await expect(pinned).toHaveText([TIDES]);

  const other = await context.newPage();
  await other.goto('/threads');
  await other.getByRole('link', { name: TIDES }).click({ button: 'right' });
  await other.getByRole('menuitem', { name: 'Rename' }).click();
  await other.getByRole('textbox', { name: 'Title' }).fill('Tides');
  await other.keyboard.press('Enter');
  await expect(pinned).toHaveText(['Tides']);

  await pinned.hover();
  await page.getByRole('button', { name: 'Actions for “Tides”' }).click();
  await page.getByRole('menuitem', { name: 'Unpin' }).click();
  await expect(pinned).toHaveCount(0);
  await page.getByRole('button', { name: 'Undo' }).click();
  await expect(pinned).toHaveText(['Tides']);
});

test('the library opens with what was opened last', async ({ signedIn: page }) => {
  await page.goto('/library/search?q=tides');
  const href = (await page.getByRole('link', { name: TIDES }).getAttribute('href')) ?? '';
  // A pointer that rests on a link opens nothing.
  await page.getByRole('link', { name: 'Film about the tides' }).hover();
  const told = page.waitForResponse((response) => response.url().endsWith('/opened'));
  await page.goto(href);
  await expect(page.getByRole('heading', { name: TIDES }).first()).toBeVisible();
  // Whoever leaves before was not there.
  await told;
  await page.goto('/library');
  const recent = page.getByRole('list', { name: 'Recently opened' }).getByRole('listitem');
  await expect(recent).toHaveText([new RegExp(TIDES)]);
  expect(await violationsOf(page)).toEqual([]);

  await page.setViewportSize({ width: 360, height: 740 });
  await page.getByRole('link', { name: 'Library, choose another place' }).click();
  const places = page.getByRole('dialog', { name: 'Places' });
  expect(await violationsOf(page)).toEqual([]);
  await page.goBack();
  await expect(places).toBeHidden();
  await page.getByRole('link', { name: 'Library, choose another place' }).click();
  await places.getByRole('link', { name: 'Pinned' }).click();
  await expect(page).toHaveURL('/library/mine?pinned=1');
  await expect(places).toBeHidden();
});
