import type { Page } from '@playwright/test';
import { begin, composerOf } from './conversation.ts';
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

const viewport = { width: 1440, height: 900 };
test.use({ viewport });

async function expectNoViolations(page: Page) {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ ...viewport, width });
    expect(await violationsOf(page)).toEqual([]);
  }
}

test('two agents at work are watched, and one is stopped', async ({ signedIn: page }) => {
  await begin(page, '/play long');
  await begin(page, '/play delegation');
  await page.getByRole('button', { name: /^Account/ }).click();
  await page.getByRole('menuitem', { name: 'Agents at work' }).click();
  const jobs = page.getByRole('list', { name: 'Agents at work' }).getByRole('listitem');
  const long = jobs.filter({ hasText: LONG });
  const other = jobs.filter({ hasText: 'Agents that help an agent' });
  await expect(jobs).toHaveCount(2);
  await expectNoViolations(page);

  await page.getByRole('link', { name: 'Agent log' }).click();
  const entries = page.getByRole('list', { name: 'Agent log' }).getByRole('listitem');
  await expect(entries.filter({ hasText: 'agent.message_sent' }).first()).toBeVisible();
  await page.getByRole('combobox', { name: 'Agent' }).selectOption(LONG);
  await expect(entries.filter({ hasText: 'agent.message_sent' })).toHaveCount(0);
  await expect(entries.filter({ hasText: 'step.update' }).first()).toBeVisible();
  await expectNoViolations(page);
  await page.getByRole('link', { name: 'L3' }).click();
  await expect(entries.filter({ hasText: 'step.update' })).toHaveCount(0);

  await page.getByRole('link', { name: 'Agents at work' }).click();
  await long.getByRole('button', { name: /^Stop/ }).click();
  await expect(long).toContainText('Stopped');
  await expect(long.getByRole('button')).toHaveCount(0);
  await expect(other).toContainText('At work');
  await page.reload();
  await expect(jobs).toHaveCount(1);
});

test('the agents of a conversation open above the composer, and by a command', async ({
  signedIn: page,
}) => {
  await begin(page, '/play delegation');
  await page.getByRole('button', { name: /agents? works? here/ }).click();
  const sheet = page.getByRole('dialog', { name: /of 3 agents working/ });
  const sources = sheet.getByRole('listitem').filter({ hasText: 'Look for sources' });
  await expectNoViolations(page);
  await sources.getByRole('button', { name: 'Stop' }).click();
  await page.getByRole('menuitem', { name: 'Stop this work' }).click();
  await expect(sources).toHaveCount(0);
  await page.keyboard.press('Escape');

  await composerOf(page).fill('/tasks');
  await composerOf(page).press('Enter');
  await page.getByRole('dialog').getByText('All ·').click();
  await page.getByRole('dialog').getByRole('link', { name: 'Look for sources' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Look for sources' })).toBeVisible();
});
