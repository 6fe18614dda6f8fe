import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const day = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10);
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const track = (page: Page, name: string) =>
  page
    .getByRole('list', { name: 'Tracks' })
    .getByRole('listitem')
    .filter({ hasText: name })
    .first();

async function expectNoViolations(page: Page) {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
}

/** By keyboard alone: the method, the name, and what it needs beside. */
async function addTrack(
  page: Page,
  method: string,
  name: string,
  fill: (page: Page) => Promise<void> = async () => {},
) {
  await button(page, 'Add a track').press('Enter');
  await page.getByRole('radio', { name: method, exact: true }).press('Space');
  const field = page.getByRole('textbox', { name: 'Name' });
  await field.pressSequentially(name);
  await fill(page);
  await field.press('Enter');
  await expect(track(page, name)).toBeVisible();
  await expect(button(page, 'Add a track')).toBeFocused();
}

test('a first goal is made and followed in every way by keyboard, and a wrong entry goes with the tab', async ({
  signedIn: page,
  context,
}) => {
  await page.goto('/goals');
  await expectNoViolations(page);
  await button(page, 'Health').press('Enter');
  await expect(page.getByRole('textbox', { name: 'What do you want to reach?' })).toBeFocused();
  await page.keyboard.type('Run ten kilometres');
  await expect(page.getByRole('combobox', { name: 'Area' })).toHaveValue('health');
  await page.keyboard.press('Enter');
  const title = page.getByRole('heading', { name: 'Run ten kilometres' });
  await expect(title).toBeFocused();

  await addTrack(page, 'Training', 'Running');
  await addTrack(page, 'Habit', 'Stretching');
  await addTrack(page, 'Measure', 'Weight', () =>
    page.getByRole('radio', { name: 'Down' }).press('Space'),
  );
  await addTrack(page, 'Steps', 'Up to the race', async () => {
    await page.getByLabel('Step 1', { exact: true }).pressSequentially('Sign up');
    await page.getByLabel('Day of step 1').fill(day(5));
  });
  await addTrack(page, 'Repertoire', 'Songs', () =>
    page.getByLabel('Pieces, one a line').pressSequentially('Prelude'),
  );
  await addTrack(page, 'Cards', 'Capitals', () =>
    page.getByRole('checkbox', { name: 'Capitals of Europe' }).press('Space'),
  );
  await expectNoViolations(page);
  await page.getByRole('link', { name: 'Revise: Capitals' }).press('Enter');
  await expect(page).toHaveURL(/\/revision\?track=/);
  await expect(button(page, /Check|Show/).first()).toBeVisible();
  await page.goBack();

  const log = button(page, 'Log a session: Running');
  await log.press('Enter');
  const sheet = page.getByRole('dialog');
  await sheet.getByLabel('Day').fill(day(-1));
  await sheet.getByLabel('Kilometres').fill('5.5');
  await sheet.getByLabel('Duration').fill('0:33');
  await sheet.getByLabel('Note').fill('Against the wind');
  await expect(button(page, 'Save')).toBeEnabled();
  await expectNoViolations(page);
  await button(page, 'Save').press('Enter');
  await expect(sheet).toBeHidden();
  await expect(log).toBeFocused();

  await button(page, 'Details of “Running”').press('Enter');
  const entry = page.getByRole('listitem').filter({ hasText: /^\S+ \d+ \S+ · 5.5 km · 33/ });
  await expect(entry).toContainText('Against the wind');
  const remove = button(page, /^Remove: .*5.5 km/);
  await remove.press('Enter');
  await expect(entry).toBeHidden();
  await expect(log).toBeFocused();
  await button(page, 'Undo').click();
  await expect(entry).toBeVisible();
  await remove.press('Enter');
  await expect(entry).toBeHidden();
  await page.close({ runBeforeUnload: true });

  const next = await context.newPage();
  await next.goto('/goals');
  await expect(track(next, 'Running')).toContainText('Nothing this week');
});

/** A goal with a habit that was kept once in a week. */
async function neglectedHabit({ request }: Page): Promise<string> {
  const post = async (path: string, data: object): Promise<{ id: string }> =>
    (await request.post(path, { data, failOnStatusCode: true })).json();
  const goal = await post('/v1/goals', { title: 'Touch my toes', category: 'health' });
  const habit = { method: 'habit', name: 'Stretching', settings: { rhythm: { every: 'day' } } };
  const { id } = await post(`/v1/goals/${goal.id}/tracks`, habit);
  const entry = { occurredAt: day(-9), measures: {}, clientKey: 'once' };
  await post(`/v1/goal-tracks/${id}/entries`, entry);
  return goal.id;
}

test('the coach proposes another plan, which one page accepts while another declines it', async ({
  signedIn: page,
  context,
}) => {
  const goalId = await neglectedHabit(page);
  await page.goto(`/goals#goal-${goalId}`);
  await button(page, 'Ask for another plan').click();
  await expect(page).toHaveURL(/\/thread\//);
  await page.getByRole('main').getByRole('link', { name: 'Goals', exact: true }).click();
  const proposal = page.getByRole('region', { name: 'Proposal by the coach' });
  await expect(proposal).toContainText(/Stretching\s*every day\s*5 times a week/);
  await expectNoViolations(page);

  const other = await context.newPage();
  // It hears of nothing, and still shows the proposal.
  await other.route(/\/v1\/live|\/v1\/events/, (route) => route.abort());
  await other.goto('/goals');
  const shown = other.getByRole('region', { name: 'Proposal by the coach' });
  await expect(shown).toBeVisible();
  await proposal.getByRole('button', { name: 'Accept' }).click();
  await expect(proposal).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Touch my toes' })).toBeFocused();
  await expect(track(page, 'Stretching')).toContainText('this week');
  await shown.getByRole('button', { name: 'Decline' }).click();
  await expect(other.getByText('already answered elsewhere').last()).toBeVisible();
  await expect(shown).toBeHidden();
});

test('a goal is reached, opened again and removed, and the focus follows it', async ({
  signedIn: page,
}) => {
  await neglectedHabit(page);
  await page.goto('/goals');
  const menu = button(page, 'Actions for “Touch my toes”');
  const choose = async (name: string) => {
    // It opens for nobody while something of the goal is being stored.
    await expect(menu).toBeEnabled();
    await menu.press('Enter');
    await page.getByRole('menuitem', { name }).press('Enter');
  };
  await choose('Review every week');
  await expect(page.getByText('The coach will review it every week.').last()).toBeVisible();
  await expect(menu).toBeFocused();
  await choose('Mark as reached');
  const reached = button(page, /^Reached 1/);
  await expect(reached).toBeFocused();
  await page.keyboard.press('Enter');
  await choose('Reopen');
  const title = page.getByRole('heading', { name: 'Touch my toes' });
  await expect(title).toBeFocused();
  await choose('Resume the weekly review');
  await expect(page.getByText('The weekly review goes on.').last()).toBeVisible();
  await choose('Delete');
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(menu).toBeFocused();
  await choose('Delete');
  await button(page, 'Delete goal').click();
  await expect(page.getByRole('heading', { name: 'What do you want to reach?' })).toBeFocused();
});

test('a page that stays open over midnight knows the new day', async ({ signedIn: page }) => {
  await neglectedHabit(page);
  await page.clock.install({ time: `${day(0)}T23:59:30Z` });
  await page.goto('/goals');
  const log = button(page, 'Log: Stretching');
  await log.click();
  const field = page.getByRole('dialog').getByLabel('Day');
  await expect(field).toHaveValue(day(0));
  await page.keyboard.press('Escape');
  const again = page.waitForResponse((answer) => answer.url().endsWith('/v1/goals'));
  await page.clock.runFor('01:00');
  await again;
  await log.click();
  await expect(field).toHaveValue(day(1));
});
