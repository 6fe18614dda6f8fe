import { expect, test } from './journey.ts';
import { enter, newAddress } from './signIn.ts';
import { violationsOf } from './violations.ts';

test('what a task has left is given to a colleague, who answers in French', async ({
  signedIn: page,
  browser,
  service,
}) => {
  const name = newAddress('noor');
  const colleague = await browser.newPage({ baseURL: service.address, locale: 'fr' });
  await enter(colleague, name);
  const send = async (method: 'get' | 'post' | 'put', path: string, data?: object) => {
    const answer = await page.request[method](`/v1${path}`, {
      failOnStatusCode: true,
      ...(data && { data }),
    });
    return Object(await answer.json());
  };
  const { id: groupId } = await send('post', '/groups', { name: 'Kitchen' });
  const [noor] = await send('get', `/groups/candidates?q=${encodeURIComponent(name)}`);
  await send('put', `/groups/${groupId}/members/${noor.id}`, { role: 'member' });
  const task = {
    name: 'Cards',
    objective: 'Look',
    cron: '0 8 * * *',
    tz: 'UTC',
    kind: 'recurring',
  };
  const { id: taskId } = await send('post', '/schedules', { ...task, example: 'cardsToday' });
  await send('post', `/schedules/${taskId}/trial`);

  await page.goto('/activity');
  const items = page.getByRole('list', { name: 'Activity' });
  const item = items.getByRole('listitem').filter({ hasText: 'Cards to revise today' });
  await item.getByRole('button', { name: /^Actions for/ }).press('Enter');
  await page.getByRole('menuitem', { name: 'Give to somebody' }).press('Enter');
  await page.getByRole('button', { name: 'Give to…' }).press('Enter');
  await expect(page.getByRole('combobox', { name: 'Find a person' })).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(item).toContainText('Given to');
  expect(await violationsOf(page)).toEqual([]);
  await item.getByRole('link').press('Enter');
  const pane = page.getByRole('region', { name: 'Open item' });
  await expect(pane.getByRole('textbox', { name: 'Your answer' })).toBeVisible();

  await colleague.goto('/activity?filter=assigned');
  await colleague.getByRole('link', { name: /Cards to revise today/ }).click();
  await colleague.getByRole('textbox', { name: 'Votre réponse' }).fill('Je m’en occupe.');
  await colleague.getByRole('button', { name: 'Répondre' }).click();
  await expect(pane).toContainText('Je m’en occupe.');
  await expect(item, 'who reads it has seen the answer').not.toContainText('Unread');

  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 740 });
    await expect(pane).toContainText('Je m’en occupe.');
    expect(await violationsOf(page)).toEqual([]);
  }
  await page.getByRole('link', { name: 'All activity' }).click();
  await expect(item).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
});
