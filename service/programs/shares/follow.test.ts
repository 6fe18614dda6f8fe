import { addDays } from '@dovrane/engines/goals/days.ts';
import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { FollowShare, FollowView } from '#lib/programs/records.ts';
import { todayOf } from '../../goals/tellGoal.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { leadSession, SPEC } from '../testSession.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
beforeAll(async () => void (running = await startTestService()));
afterAll(() => running.stop());

/** A participant who has logged for two tracks, and somebody who may follow. */
async function begin(name: string) {
  const [ada, bo, cy] = await Promise.all(
    ['ada', 'bo', 'cy'].map((who) => signIn(running, `${who}.${name}@example.org`)),
  );
  if (!ada || !bo || !cy) throw new Error('They are three.');
  const { id: groupId } = Object(await ada.json('POST', '/v1/groups', { name }));
  await ada.send('PUT', `/v1/groups/${groupId}/members/${cy.accountId}`, { role: 'member' });
  const { session, publish, join } = await leadSession(running, ada);
  const followers = `/v1/program-sessions/${session.id}/followers`;
  const follow = (userIds: string[]) => ada.send('PUT', followers, { userIds });
  expect((await follow([cy.accountId])).status).toBe(200);
  const { id, goalId } = await join(bo);
  const goals = (await bo.json('GET', '/v1/goals')) as PersonalGoal[];
  const tracks = goals.find((goal) => goal.id === goalId)?.tracks ?? [];
  const today = todayOf(running.service, bo.accountId);
  const log = (track: string, entry: object, day = today) =>
    bo.json('POST', `/v1/goal-tracks/${tracks.find((one) => one.name === track)?.id}/entries`, {
      occurredAt: day,
      clientKey: `${track} ${day}`,
      measures: {},
      ...entry,
    });
  await log('Weight', { measures: { value: 71.5 }, note: 'After lunch' });
  await log('Stretch', { note: 'Hurts' });
  const share = (more: object | null) =>
    bo.json('PUT', `/v1/program-enrolments/${id}/shares`, {
      shares: more ? [{ userId: cy.accountId, scope: 'tracks', trackKeys: [], ...more }] : [],
    });
  const shares = async () => (await cy.json('GET', '/v1/program-follows')) as FollowShare[];
  const view = async (shareId = '') =>
    (await cy.json('GET', `/v1/program-follows/${shareId}`)) as FollowView;
  /** A version without the habit comes, and the participant looks at the link again. */
  const returnToLink = async () => {
    const tracks = SPEC.tracks.filter(({ key }) => key !== 'stretch');
    const versionId = await publish({ ...SPEC, tracks });
    await ada.json('POST', `/v1/program-sessions/${session.id}/offer`, { versionId });
    await bo.json('POST', `/v1/program-links/${session.linkToken}/join`);
    return Object(await bo.json('GET', `/v1/program-enrolments/${id}/preview`));
  };
  return {
    returnToLink,
    bo,
    cy,
    own: `/v1/program-enrolments/${id}`,
    today,
    follow,
    log,
    share,
    shares,
    view,
  };
}

const eventsOf = ({ accountId }: Person) =>
  running.service.events
    .after(accountId, 0)
    ?.filter(({ type }) => type === 'program.follow')
    .map(({ data }) => data['shareId']) ?? [];

test('a follower gets the chosen tracks at the chosen level, and nothing else', async () => {
  const { cy, today, log, share, shares, view } = await begin('one');
  expect(await shares()).toEqual([]);
  await share({ trackKeys: ['weight'], level: 'progress' });
  const [followed] = await shares();
  const shareId = followed?.shareId;
  const seen = await view(shareId);
  expect(seen).toMatchObject({ level: 'progress', entries: null, tracks: [{ name: 'Weight' }] });
  expect(seen.tracks[0]?.progress).toMatchObject({ last: { value: 71.5 }, points: [] });
  const told = JSON.stringify([followed, seen]);
  for (const word of ['Stretch', 'Steps', 'After lunch', 'Hurts', today])
    expect(told).not.toContain(word);

  await share({ trackKeys: ['weight'], level: 'log' });
  const count = eventsOf(cy).length;
  await log('Weight', { measures: { value: 70 } }, addDays(today, -1));
  expect(eventsOf(cy).slice(count), 'an open page reads again').toEqual([shareId]);
  expect((await view(shareId)).entries).toMatchObject([
    { occurredAt: today, note: 'After lunch' },
    { occurredAt: addDays(today, -1), note: null },
  ]);
  expect(JSON.stringify(await view(shareId))).not.toContain('Hurts');
});

test.each([
  ['takes it back', ({ share }) => share(null)],
  [
    'leaves and takes it back',
    ({ bo, own }) => bo.json('POST', `${own}/leave`, { withdraw: true }),
  ],
  ['is no longer followed by them', ({ follow }) => follow([])],
  [
    'deletes the goal',
    async ({ bo, own }) => {
      const { enrolment } = Object(await bo.json('GET', `${own}/preview`));
      return bo.send('DELETE', `/v1/goals/${enrolment.goalId}`);
    },
  ],
] as [string, (all: Awaited<ReturnType<typeof begin>>) => Promise<unknown>][])(
  'nothing is left to see once somebody %s, and an open page is told',
  async (what, act) => {
    const all = await begin(what.replaceAll(' ', '-'));
    await all.share({ scope: 'all', level: 'log' });
    const shareId = (await all.shares())[0]?.shareId;
    expect((await all.view(shareId)).tracks).toHaveLength(4);
    const count = eventsOf(all.cy).length;
    await act(all);
    expect(eventsOf(all.cy).slice(count)).toContain(shareId);
    expect(await all.shares()).toEqual([]);
    expect((await all.cy.send('GET', `/v1/program-follows/${shareId}`)).status).toBe(404);
  },
);

test('of who has left, what they logged until then stays in sight', async () => {
  const { bo, own, today, log, share, shares, view, returnToLink } = await begin('left');
  await share({ scope: 'all', level: 'log' });
  await bo.json('POST', `${own}/leave`, { withdraw: false });
  running.service.clock.advance(60_000);
  await log('Weight', { measures: { value: 60 }, note: 'Secret' }, addDays(today, -1));
  const [followed] = await shares();
  const seen = await view(followed?.shareId);
  const weight = seen.tracks.find(({ name }) => name === 'Weight');
  expect(weight?.progress).toMatchObject({ last: { value: 71.5 } });
  expect(seen.entries).toHaveLength(2);
  expect((await bo.send('PUT', `${own}/shares`, { shares: [] })).status).toBe(409);

  // Also while they think about coming back to a version that has less.
  expect(await returnToLink()).toMatchObject({ enrolment: { version: { number: 2 } } });
  expect(await view(followed?.shareId)).toEqual(seen);
  await bo.json('POST', `${own}/accept`, {});
  expect((await bo.json('GET', `${own}/preview`)) as object).toMatchObject({
    enrolment: { status: 'active', version: { number: 2 }, offered: null },
    tracks: { length: 3 },
  });
});
