import { expect, test } from './journey.ts';

test('a newcomer without a language model is answered from files after one click and one key', async ({
  atHome: page,
}) => {
  const main = page.getByRole('main');
  await expect(main.getByText('No language model is connected yet.')).toBeVisible();
  await main.getByRole('link', { name: 'Who pays when a child falls ill' }).click();
  const field = main.getByRole('textbox');
  await expect(field).toHaveValue(/class trip/);
  await expect(field).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByText('the parents pay for the journey')).toBeVisible();
  await expect(page.getByRole('link', { name: /Handbook for the school trip/ })).toBeVisible();
});
