import { addDays } from '@dovrane/engines/goals/days.ts';
import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

async function expectNoViolations(page: Page) {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
}

const post = async ({ request }: Page, path: string, data: object) =>
  (await request.post(`/v1${path}`, { data, failOnStatusCode: true })).json();

/** The day of somebody in UTC, as journeys sign them in. */
const today = () => new Date().toISOString().slice(0, 10);

const daily = { rhythm: { every: 'day' } };

test('a habit is ticked by key, taken back, and ticked again', async ({ signedIn: page }) => {
  const { id } = await post(page, '/goals', { title: 'Run in June', category: 'health' });
  const { id: trackId } = await post(page, `/goals/${id}/tracks`, {
    method: 'habit',
    name: 'Stretch',
    settings: daily,
  });
  await post(page, `/goals/${id}/tracks`, {
    method: 'milestones',
    name: 'Race',
    items: [
      { label: 'Register', planned: { due: today() } },
      { label: 'Buy shoes', planned: { due: addDays(today(), 3) } },
    ],
  });
  await page.goto('/');
  const menu = page.getByRole('link', { name: /^Today/ });
  await expect(menu).toContainText('3');
  await menu.click();
  const main = page.getByRole('main');
  await expect(main.getByText('3 things to do.')).toBeVisible();
  await expectNoViolations(page);

  const todo = main.getByRole('list', { name: 'To do' });
  const done = main.getByRole('list', { name: 'Done' });
  const entries = async () =>
    (await (await page.request.get(`/v1/goal-tracks/${trackId}/entries`)).json()).length;
  const tick = async () => {
    const row = todo.getByRole('listitem').filter({ hasText: 'Stretch' });
    // The cards come before it.
    for (const _ of [1, 2]) await page.keyboard.press('j');
    await expect(row).toBeFocused();
    await page.keyboard.press('h');
    await expect(done.getByText('Stretch')).toBeVisible();
    await expect(menu).toContainText('2');
  };
  await tick();
  expect(await entries()).toBe(1);
  await page.getByRole('button', { name: 'Undo' }).click();
  await expect(done).toBeHidden();
  expect(await entries()).toBe(0);
  await page.locator('h1').focus();
  await tick();
  expect(await entries()).toBe(1);

  // What needs more than a tap is noted in its sheet.
  await main.getByRole('button', { name: 'Reached: Register' }).last().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).click();
  await expect(done.getByText('Register')).toBeVisible();
  await expect(main.getByText('1 more thing to do.')).toBeVisible();
});

test('two browsers tick the same habit at once, and it counts once', async ({
  signedIn: page,
  browser,
  baseURL,
}) => {
  const { id } = await post(page, '/goals', { title: 'Sleep better', category: 'health' });
  const track = { method: 'habit', name: 'Read', settings: daily };
  const { id: trackId } = await post(page, `/goals/${id}/tracks`, track);
  const session = { baseURL, locale: 'en', storageState: await page.context().storageState() };
  const other = await (await browser.newContext(session)).newPage();
  const pages = [page, other];
  const buttons = [];
  for (const one of pages) {
    await one.goto('/today');
    buttons.push(await one.getByRole('button', { name: 'Done: Read' }).last().elementHandle());
  }
  // Sooner than either hears of the other.
  await Promise.all(buttons.map((button) => button?.dispatchEvent('click')));
  for (const one of pages) {
    await expect(one.getByRole('list', { name: 'Done' }).getByText('Read')).toBeVisible();
  }
  const entries = await page.request.get(`/v1/goal-tracks/${trackId}/entries`);
  expect(await entries.json()).toHaveLength(1);
});

test('a blank day shows where to begin, a finished one what comes tomorrow', async ({
  signedIn: page,
}) => {
  const show = async (items: object[]) => {
    await page.route('**/v1/today', (route) => route.fulfill({ json: { day: today(), items } }));
    await page.goto('/today');
  };
  await show([]);
  await expect(page.getByRole('group', { name: 'Where to begin' })).toBeVisible();
  await expectNoViolations(page);
  await show([{ key: 'done:cards', kind: 'cards', when: 'done', count: 9 }]);
  await expect(page.getByText('Everything is done for today.')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Tomorrow' })).toBeVisible();
  await expectNoViolations(page);
  await page.route('**/v1/today', (route) => route.fulfill({ status: 500, json: {} }));
  await page.reload();
  await expect(page.getByText('Your day could not be read.')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Opened recently' })).toBeVisible();
});
