import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a task made from an example is tried and changed, and its second edition lies beside the first', async ({
  signedIn: page,
}) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await page.goto('/scheduler/examples');
  await expect(button('Today’s cards')).toBeVisible();
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
  await button('Today’s cards').press('Enter');
  await expect(page.getByRole('textbox', { name: 'Name' })).toBeFocused();
  await button('Schedule').press('Enter');
  await page.getByRole('link', { name: 'My tasks' }).first().click();
  const card = page.getByRole('listitem', { name: 'Today’s cards' });
  await expect(card).toContainText('Every day at 07:30');

  await button('Try it now').press('Enter');
  await expect(card.getByText('Done')).toHaveCount(1);
  await expect(card).toContainText('1 unread result');

  await button('Edit').press('Enter');
  await page.getByRole('textbox', { name: 'Name' }).fill('My cards');
  await page.getByRole('combobox', { name: 'When' }).selectOption('weekday');
  await button('Save').press('Enter');
  const changed = page.getByRole('listitem', { name: 'My cards' });
  await expect(changed).toContainText('07:30');
  await button('Try it now').press('Enter');
  await expect(changed).toContainText('2 unread results');

  await changed.getByRole('link', { name: 'Read' }).click();
  await page
    .getByRole('link', { name: /Cards to revise today/ })
    .first()
    .click();
  await expect(page.getByRole('region', { name: 'Other editions' }).getByRole('link')).toHaveCount(
    2,
  );
});
