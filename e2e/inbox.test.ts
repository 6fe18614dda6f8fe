import { expect, test } from './journey.ts';
import { enter, newAddress } from './signIn.ts';
import { violationsOf } from './violations.ts';

/** Somebody in a group with the person, and a programme's invitation in their inbox. */
test('an item is given to a colleague, who answers it in French', async ({
  signedIn: page,
  browser,
  service,
}) => {
  const name = newAddress('noor');
  const colleague = await browser.newPage({ baseURL: service.address, locale: 'fr' });
  await enter(colleague, name);
  await colleague.request.post('/v1/sync/push', {
    data: {
      deviceId: 'web',
      changes: {
        user_settings: {
          upserts: [
            { namespace: 'profile', key: 'locale', value: 'fr', baseRev: 0, originDeviceId: 'web' },
          ],
        },
      },
    },
  });
  const { request } = page;
  const json = async (method: 'get' | 'post' | 'put', path: string, data?: object) => {
    const answer = await request[method](path, { failOnStatusCode: true, ...(data && { data }) });
    return Object(await answer.json());
  };
  const { id: groupId } = await json('post', '/v1/groups', { name: 'Kitchen' });
  const people = await json('get', `/v1/groups/candidates?q=${encodeURIComponent(name)}`);
  await json('put', `/v1/groups/${groupId}/members/${people[0].id}`, { role: 'member' });

  await page.goto('/activity');
  const items = page.getByRole('list', { name: 'Activity' });
  const first = items.getByRole('link').first();
  const title = (await first.textContent())?.trim() ?? '';
  await items
    .getByRole('button', { name: `Actions for ${title}` })
    .first()
    .click();
  await page.getByRole('menuitem', { name: 'Give to somebody' }).click();
  await page.getByRole('button', { name: 'Give to…' }).click();
  await page.getByRole('option', { name: /noor/ }).click();
  await first.click();
  await expect(page.getByText(/^Given to /).first()).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);

  await colleague.goto('/activity?filter=assigned');
  await colleague.getByRole('link', { name: title }).first().click();
  await colleague.getByRole('textbox').fill('Je m’en occupe.');
  await colleague.keyboard.press('Enter');
  await expect(page.getByText('Je m’en occupe.')).toBeVisible();
  await page.setViewportSize({ width: 360, height: 740 });
  await expect(page.getByText('Je m’en occupe.')).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
  await page.getByRole('link', { name: 'All activity' }).click();
  await expect(first).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
});
