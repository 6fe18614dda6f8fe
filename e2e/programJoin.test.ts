import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { enter, newAddress, signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

const today = new Date().toISOString().slice(0, 10);
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function ask<Answer>(page: Page, method: string, path: string, data?: object) {
  const answer = await page.request.fetch(`/v1${path}`, { method, data, failOnStatusCode: true });
  return (await answer.json().catch(() => null)) as Answer;
}
const idOf = async (page: Page) =>
  (await ask<{ user: { userId: string } }>(page, 'GET', '/session')).user.userId;

async function expectNoViolations(page: Page) {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
}

const spec = (times: number) => ({
  goal: { title: 'Run five kilometres', category: 'health' },
  tracks: [
    {
      key: 'stretch',
      method: 'habit',
      name: 'Stretching',
      settings: { rhythm: { every: 'week', times } },
      target: { regularity: 0.8 },
    },
    {
      key: 'weight',
      method: 'measure',
      name: 'Weight',
      settings: { unit: 'kg', better: 'down' },
    },
  ],
  decks: [],
  resources: [],
});

/** Publishes a version and answers its id. */
async function publish(author: Page, programId: string, times: number): Promise<string> {
  await ask(author, 'PUT', `/programs/${programId}/draft`, spec(times));
  const path = `/programs/${programId}/publish`;
  return (await ask<{ published: { id: string } }>(author, 'POST', path)).published.id;
}

test('who gets a link signs in, joins and shares one track, which is all that a follower sees until it is taken back', async ({
  signedIn: author,
  browser,
  service,
}) => {
  const open = () => browser.newPage({ baseURL: service.address, locale: 'en' });
  const [participant, follower] = [await open(), await open()];
  await enter(follower, newAddress('follower'));
  const followerId = await idOf(follower);

  const { id: programId } = await ask<{ id: string }>(author, 'POST', '/programs', {
    title: 'Five kilometres',
  });
  const versionId = await publish(author, programId, 3);
  const { id: groupId } = await ask<{ id: string }>(author, 'POST', '/groups', { name: 'Runners' });
  await ask(author, 'PUT', `/groups/${groupId}/members/${followerId}`, { role: 'member' });
  const session = await ask<{ id: string; linkToken: string }>(
    author,
    'POST',
    '/program-sessions',
    {
      programId,
      versionId,
      title: 'Spring',
      mode: 'own_pace',
      startsOn: today,
      maxParticipants: 5,
    },
  );
  const sessionPath = `/program-sessions/${session.id}`;
  await ask(author, 'PUT', `${sessionPath}/followers`, { userIds: [followerId] });

  // The link is not forgotten while somebody signs in first.
  await participant.goto(`/programs/join/${session.linkToken}`);
  await signIn(participant, newAddress('participant'));
  await expect(participant.getByRole('heading', { name: 'Five kilometres' })).toBeVisible();
  await expectNoViolations(participant);
  await button(participant, 'Read and answer').click();
  await participant.getByRole('radio', { name: 'Some tracks' }).check();
  await participant
    .getByRole('group', { name: 'Which tracks' })
    .getByRole('checkbox', { name: 'Weight' })
    .check();
  await participant.getByRole('textbox', { name: 'Weight (Kilograms)' }).fill('72.5');
  await expectNoViolations(participant);
  await button(participant, 'Accept').click();
  await participant.getByRole('link', { name: 'Open the goal' }).click();
  const goal = participant.getByRole('article', { name: 'Run five kilometres' });
  await expect(goal.getByText('72.5 kg today')).toBeVisible();

  const [share] = await ask<{ shareId: string }[]>(follower, 'GET', '/program-follows');
  const read = follower.waitForResponse(/\/v1\/program-follows\//);
  await follower.goto(`/programs/follow/${share?.shareId}`);
  await expect(follower.getByRole('heading', { name: 'Weight' })).toBeVisible();
  await expect(follower.getByRole('heading', { name: 'Stretching' })).toBeHidden();
  expect(await (await read).text()).not.toMatch(/stretch/i);
  await expectNoViolations(follower);

  // A newer version comes while the page of goals is open.
  const newer = await publish(author, programId, 4);
  await ask(author, 'POST', `${sessionPath}/offer`, { versionId: newer });
  await button(participant, 'See what version 2 changes').click();
  await expectNoViolations(participant);
  await button(participant, 'Take version 2').click();
  await expect(goal.getByText('Five kilometres · version 2')).toBeVisible();

  await button(participant, 'Sharing').click();
  await participant.getByRole('radio', { name: 'Nothing' }).check();
  await button(participant, 'Save').click();
  await expect(follower.getByRole('heading', { name: 'Progress not available' })).toBeVisible();

  await button(participant, 'Leave the programme').click();
  await button(participant, 'Leave').click();
  await expect(button(participant, 'Sharing')).toBeHidden();
  await expect(goal.getByText('Weight', { exact: true })).toBeVisible();
  await participant.goto('/programs/join/nowhere');
  await expect(participant.getByRole('alert')).toContainText('This link leads to no programme.');
});
