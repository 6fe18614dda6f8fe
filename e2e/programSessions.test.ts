import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { enter, newAddress } from './signIn.ts';
import { violationsOf } from './violations.ts';

const ask = async (page: Page, method: string, path: string, data?: object) => {
  const answer = await page.request.fetch(`/v1${path}`, {
    method,
    ...(data && { data }),
    failOnStatusCode: true,
  });
  return answer.json();
};

const SPEC = {
  goal: { title: 'Run five kilometres', category: 'health', deadlineDays: 56 },
  tracks: [
    {
      key: 'runs',
      method: 'train',
      name: 'Runs',
      settings: { weeks: [{ week: 0, km: 6, sessions: 3, focus: 'Walk in between' }] },
      items: [],
    },
    {
      key: 'steps',
      method: 'milestones',
      name: 'Up to the race',
      items: [{ key: 'shoes', label: 'Buy shoes', planned: { dueDay: 3 } }],
    },
  ],
  decks: [],
  resources: [],
};

/** A published programme, and a session that runs it. */
async function beginSession(page: Page) {
  const { id } = await ask(page, 'POST', '/programs', { title: 'Off the sofa' });
  const publish = async (detail: string) => {
    const goal = { ...SPEC.goal, detail };
    await ask(page, 'PUT', `/programs/${id}/draft`, { ...SPEC, goal });
    return (await ask(page, 'POST', `/programs/${id}/publish`)).published;
  };
  const { id: versionId } = await publish('Without a break');
  const session = await ask(page, 'POST', '/program-sessions', {
    programId: id,
    versionId,
    title: 'Spring',
    mode: 'own_pace',
    startsOn: '2027-03-01',
    maxParticipants: 5,
  });
  return { programId: id, session, publish };
}

test('a leader follows who joins, chooses who may look, and offers a newer version', async ({
  signedIn: page,
  browser,
  baseURL,
}) => {
  test.setTimeout(60_000);
  const kim = await (await browser.newContext({ baseURL: baseURL ?? '', locale: 'en' })).newPage();
  const address = newAddress('kim');
  await enter(kim, address);
  const { session, publish } = await beginSession(page);
  const [person] = await ask(page, 'GET', `/groups/candidates?q=${encodeURIComponent(address)}`);
  const group = await ask(page, 'POST', '/groups', { name: 'Runners' });
  await ask(page, 'PUT', `/groups/${group.id}/members/${person.id}`, { role: 'member' });

  await page.goto('/goals');
  await page.getByRole('main').getByRole('link', { name: 'Programmes' }).click();
  await page.getByRole('link', { name: 'Sessions' }).click();
  await page.getByRole('link', { name: 'Spring' }).click();

  // Somebody opens the link while the leader is typing.
  const title = page.getByRole('textbox', { name: 'Title of the session' });
  await title.fill('Summer');
  const { id } = await ask(kim, 'POST', `/program-links/${session.linkToken}/join`);
  await expect(page.getByText('has not decided yet')).toBeVisible();
  await expect(title).toHaveValue('Summer');
  await title.press('Enter');
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Summer');

  // By keyboard, and the focus comes back.
  const add = page.getByRole('button', { name: 'Add a person: Who may follow participants' });
  await add.press('Enter');
  await page.getByRole('combobox', { name: 'Add a person' }).fill(person.name);
  await page.getByRole('listbox').getByRole('option', { selected: true }).waitFor();
  await page.keyboard.press('Enter');
  const remove = page.getByRole('button', { name: `Take out ${person.name}` });
  await expect(remove).toHaveCount(2);
  await expect(add).toBeFocused();
  expect(await violationsOf(page)).toEqual([]);
  await remove.last().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Take out' }).click();
  await expect(remove).toHaveCount(1);

  // One participant: no figure says how they get on.
  await ask(kim, 'POST', `/program-enrolments/${id}/accept`, {});
  await expect(page.getByText('1 / 5')).toBeVisible();
  await page.getByRole('link', { name: 'Figures of the group' }).click();
  await expect(page.getByText('too few').first()).toBeVisible();
  await expect(page.getByText('%')).toHaveCount(0);
  expect(await violationsOf(page)).toEqual([]);

  await publish('In any weather');
  await page.getByRole('link', { name: 'Summer' }).click();
  await page.getByRole('button', { name: 'Offer it' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Offer it' }).click();
  await expect(page.getByText('Version 2 has been offered.').last()).toBeVisible();
  await expect(page.getByRole('main')).toContainText('Version 2 · Each at their own pace');
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);
});

test('a version is looked at as if somebody began on another day', async ({ signedIn: page }) => {
  const { programId } = await beginSession(page);
  await page.goto(`/programs/${programId}/preview?start=2027-03-01`);
  await expect(page.getByText('due on 4 Mar')).toBeVisible();
  await expect(page.getByText('Walk in between')).toBeVisible();
  const start = page.getByLabel('First day');
  await start.fill('2027-04-01');
  await expect(page.getByText('due on 4 Apr')).toBeVisible();
  await expect(page).toHaveURL(/start=2027-04-01/);
  await start.fill('');
  await start.blur();
  await expect(start).not.toHaveValue('');
  expect(await violationsOf(page)).toEqual([]);
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);
});
