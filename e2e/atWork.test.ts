import type { Page } from '@playwright/test';
import { begin, composerOf, holdAgents } from './conversation.ts';
import { expect, test as base } from './journey.ts';
import { startOwnService, type OwnService } from './service.ts';
import { violationsOf } from './violations.ts';

/** At human pace, so that there is time to watch. */
const test = base.extend<{ ownService: OwnService }>({
  ownService: async ({}, use) => {
    const service = await startOwnService('human');
    await use(service);
    await service.stop();
  },
  baseURL: ({ ownService }, use) => use(ownService.address),
});

const LONG = 'Long work: five things to do, four steps each';
const PLAN = 'Asks whether it may follow a plan';

const viewport = { width: 1440, height: 900 };
test.use({ viewport });

async function expectNoViolations(page: Page) {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ ...viewport, width });
    expect(await violationsOf(page)).toEqual([]);
  }
}

test('agents at work are watched, and one is stopped', async ({ signedIn: page }) => {
  // Two wait until somebody answers, and the third has much to do.
  for (const scenario of ['askPlan', 'askCommand', 'long']) await begin(page, `/play ${scenario}`);
  await page.getByRole('button', { name: /^Account/ }).click();
  await page.getByRole('menuitem', { name: 'Agents at work' }).click();
  const jobs = page.getByRole('list', { name: 'Agents at work' }).getByRole('listitem');
  const plan = jobs.filter({ hasText: PLAN });
  const other = jobs.filter({ hasText: 'Asks whether it may run a command' });
  await expect(jobs).toHaveCount(3);

  await page.getByRole('link', { name: 'Agent log' }).click();
  const entries = page.getByRole('list', { name: 'Agent log' }).getByRole('listitem');
  const counted = entries.filter({ hasText: 'Counts the words' });
  await expect(counted.first()).toBeVisible();
  const agent = page.getByRole('combobox', { name: 'Agent' });
  await agent.selectOption(PLAN);
  await expect(counted).toHaveCount(0);
  await agent.selectOption(LONG);
  await expect(counted.first()).toBeVisible();
  await expectNoViolations(page);
  await page.getByRole('link', { name: 'Thoughts' }).click();
  await expect(counted).toHaveCount(0);

  await page.getByRole('link', { name: 'Agents at work' }).click();
  await plan.getByRole('button', { name: /^Stop/ }).click();
  await expect(plan).toContainText('Stopped');
  await expect(plan.getByRole('button')).toHaveCount(0);
  await expect(other).toContainText('Waiting for you');
  await expectNoViolations(page);
  await page.reload();
  await expect(other).toBeVisible();
  await expect(plan).toHaveCount(0);
});

test('the agents of a conversation open above the composer, and by a command', async ({
  signedIn: page,
}) => {
  await begin(page, '/play delegation');
  await expect(page.getByRole('link', { name: /Look for sources/ }).last()).toBeVisible();
  await holdAgents(page, 'everything');
  await page.getByRole('button', { name: /agents? works? here/ }).click();
  const sheet = page.getByRole('dialog', { name: /of 3 agents working/ });
  const sources = sheet.getByRole('listitem').filter({ hasText: 'Look for sources' });
  await sources.getByRole('button', { name: 'Stop' }).click();
  await page.getByRole('menuitem', { name: 'Stop this work' }).click();
  await holdAgents(page, 'nothing');
  await expect(sources).toHaveCount(0);
  await expectNoViolations(page);
  await page.keyboard.press('Escape');

  await composerOf(page).fill('/tasks');
  await composerOf(page).press('Enter');
  await page.getByRole('dialog').getByText('All ·').click();
  await page.getByRole('dialog').getByRole('link', { name: 'Look for sources' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Look for sources' })).toBeVisible();
});
