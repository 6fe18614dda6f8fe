import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { newAddress, signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

test('two people write notes, one of them through a lost network, and undo only their own', async ({
  signedIn: ada,
  browser,
  baseURL,
}) => {
  const context = await browser.newContext({ baseURL });
  const bo = await context.newPage();
  await bo.goto('/native/sign-in');
  await signIn(bo, newAddress('bo'));
  for (const page of [ada, bo]) {
    await page.goto('/gallery/notes');
    await expect(notesOn(page).first()).toHaveValue('Everybody can write here.');
  }
  const present = ada.getByRole('group', { name: 'In this document' });
  await expect(present.getByRole('button', { name: 'Bo' })).toBeVisible();
  expect(await violationsOf(ada)).toEqual([]);

  await add(ada, 'Bread');
  await expectNotes(bo, ['Bread']);
  await context.setOffline(true);
  // What is typed without a pause is undone at once.
  await ada.waitForTimeout(1100);
  await add(bo, 'Written on the train');
  await notesOn(bo).nth(1).press('End');
  await bo.keyboard.type(' and salt');
  await notesOn(ada).nth(1).press('Home');
  await ada.keyboard.type('Dark ');
  await context.setOffline(false);
  for (const page of [ada, bo]) {
    await expectNotes(page, ['Dark Bread and salt', 'Written on the train']);
  }

  await ada.getByRole('button', { name: 'Undo' }).click();
  await expectNotes(bo, ['Bread and salt', 'Written on the train']);
  await bo.reload();
  await expectNotes(bo, ['Bread and salt', 'Written on the train']);

  await bo.goto('/gallery/notes?version=1');
  await expectNotes(bo, []);
  await expect(bo.getByRole('button', { name: 'Add a note' })).toHaveCount(0);

  // They are nobody's own.
  await bo.goto('/library');
  await expect(bo.getByText('What you open will appear here.')).toBeVisible();
});

const notesOn = (page: Page) => page.getByRole('textbox', { name: 'Note', exact: true });

async function add(page: Page, words: string): Promise<void> {
  const count = await notesOn(page).count();
  await page.getByRole('button', { name: 'Add a note' }).click();
  await expect(notesOn(page)).toHaveCount(count + 1);
  await notesOn(page).last().fill(words);
}

const expectNotes = (page: Page, words: readonly string[]) =>
  expect
    .poll(() => notesOn(page).evaluateAll((all) => all.map((one) => Reflect.get(one, 'value'))))
    .toEqual(['Everybody can write here.', ...words]);
