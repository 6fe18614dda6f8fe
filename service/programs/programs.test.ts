import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { addDays } from '@dovrane/engines/goals/days.ts';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type {
  EnrolmentPreview,
  Program,
  ProgramEnrolment,
  ProgramSession,
  ProgramVersion,
  RosterEntry,
} from '#lib/programs/records.ts';
import { makeArtifact } from '../artifacts/artifacts.ts';
import { todayOf } from '../goals/tellGoal.ts';
import { makeDeck } from '../revision/decks.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let author: Person;
beforeAll(async () => {
  running = await startTestService();
  author = await signIn(running, 'author@example.org');
});
afterAll(() => running.stop());

const ask = async <Answer>(person: Person, method: string, path: string, body?: unknown) =>
  (await person.json(method, `/v1${path}`, body)) as Answer;
const today = () => todayOf(running.service, author.accountId);
const somebody = (name: string) => signIn(running, `${name}@example.org`);

/** A published programme with a track of each kind that matters here, its deck and its document. */
async function publishOne() {
  const { service } = running;
  const from = { subject: '', threadId: null, runId: null };
  const card = { contents: { kind: 'basic', front: 'Pace?', back: 'Easy' } } as const;
  const deck = makeDeck(service, author.accountId, { name: 'Running', ...from }, [card]);
  const paper = makeArtifact(service, {
    kind: 'document',
    title: 'Plan',
    ownerId: author.accountId,
  });
  const spec = {
    goal: { title: 'Five kilometres', category: 'health', deadlineDays: 56 },
    tracks: [
      {
        key: 'runs',
        method: 'train',
        name: 'Runs',
        settings: { weeks: [{ week: 0, km: 6, sessions: 3 }] },
        items: [],
      },
      {
        key: 'stretch',
        method: 'habit',
        name: 'Stretch',
        settings: { rhythm: { every: 'day' } },
        target: { regularity: 0.8 },
      },
      {
        key: 'weight',
        method: 'measure',
        name: 'Weight',
        settings: { unit: 'kg', better: 'down' },
      },
      {
        key: 'steps',
        method: 'milestones',
        name: 'Steps',
        items: [{ key: 'shoes', label: 'Shoes', planned: { dueDay: 3 } }],
      },
      {
        key: 'cards',
        method: 'memorize',
        name: 'Cards',
        items: [{ key: 'deck', deckKey: 'deck' }],
      },
    ],
    decks: [{ key: 'deck', deckId: deck.id, name: 'Running' }],
    resources: [{ key: 'paper', artifactId: paper.id, title: 'Plan' }],
  };
  const { id } = await ask<Program>(author, 'POST', '/programs', { title: 'Run' });
  await ask(author, 'PUT', `/programs/${id}/draft`, spec);
  const { published } = await ask<Program>(author, 'POST', `/programs/${id}/publish`);
  return { id, spec, deck, paper, versionId: published?.id ?? '' };
}

const begin = (programId: string, versionId: string, more: object = {}) =>
  ask<ProgramSession>(author, 'POST', '/program-sessions', {
    programId,
    versionId,
    title: 'Spring',
    mode: 'cohort',
    startsOn: today(),
    maxParticipants: 20,
    ...more,
  });
const open = (person: Person, { linkToken }: ProgramSession) =>
  ask<{ id: string; reason?: string }>(person, 'POST', `/program-links/${linkToken}/join`);
const accept = (person: Person, id: string, wishes: object = {}) =>
  ask<ProgramEnrolment & { reason?: string }>(
    person,
    'POST',
    `/program-enrolments/${id}/accept`,
    wishes,
  );
const goalsOf = (person: Person) => ask<PersonalGoal[]>(person, 'GET', '/goals');
const decksOf = (person: Person) =>
  ask<{ id: string; name: string; mine: boolean }[]>(person, 'GET', '/decks');

test('a new account finds a programme that can be followed right away', async () => {
  const { programs } = await ask<{ programs: Program[] }>(author, 'GET', '/programs');
  const [first] = programs;
  expect(first).toMatchObject({ title: 'Five kilometres in eight weeks', draft: null });
  const session = await begin(first?.id ?? '', first?.published?.id ?? '');
  const zoe = await somebody('zoe');
  const { id } = await open(zoe, session);
  expect(await accept(zoe, id)).toMatchObject({ status: 'active' });
  const [goal] = await goalsOf(zoe);
  expect(goal?.tracks?.map(({ method }) => method)).toEqual([
    'train',
    'habit',
    'milestones',
    'memorize',
  ]);
  expect(goal?.tracks?.at(-1)?.progress).toMatchObject({ cards: 4 });
});

test('three people: an author, a participant, and a follower who is let in and taken out', async () => {
  const { id: programId, versionId, paper, deck } = await publishOne();
  const [bo, cy, stranger] = [await somebody('bo'), await somebody('cy'), await somebody('eve')];
  const { id: groupId } = await ask<{ id: string }>(author, 'POST', '/groups', { name: 'Runners' });
  for (const { accountId } of [bo, cy])
    await ask(author, 'PUT', `/groups/${groupId}/members/${accountId}`, { role: 'member' });
  const session = await begin(programId, versionId);
  const path = `/program-sessions/${session.id}`;
  const follow = (userIds: string[]) => ask(author, 'PUT', `${path}/followers`, { userIds });
  expect(await follow([stranger.accountId]), 'no colleague').toHaveProperty('detail');
  await follow([cy.accountId]);

  // The link comes with a notice, and opened in two tabs it gives the same enrolment.
  const sent = await ask(author, 'POST', `${path}/invitations`, {
    userIds: [],
    groupIds: [groupId],
  });
  expect(sent).toEqual({ invited: 2 });
  expect(JSON.stringify(await ask(bo, 'GET', '/notifications'))).toContain(session.linkToken);
  const [{ id }, again] = await Promise.all([open(bo, session), open(bo, session)]);
  expect(again.id).toBe(id);

  const preview = await ask<EnrolmentPreview>(bo, 'GET', `/program-enrolments/${id}/preview`);
  expect(preview).toMatchObject({
    startsOn: today(),
    decks: [{ key: 'deck', name: 'Running', cards: 1 }],
    resources: [{ title: 'Plan' }],
    followers: [{ userId: cy.accountId }],
  });
  expect(preview.tracks[3]?.items[0]?.planned).toEqual({ due: addDays(today(), 3) });
  const readsPaper = async () => (await bo.send('GET', `/v1/library-artifacts/${paper.id}`)).status;
  expect(await readsPaper(), 'only invited').toBe(404);

  const wrong = { baseline: [{ trackKey: 'runs', value: 82 }] };
  expect(await accept(bo, id, wrong)).toMatchObject({ reason: 'baseline' });
  expect(await goalsOf(bo)).toEqual([]);
  const joined = await accept(bo, id, {
    cadences: [{ trackKey: 'runs' }],
    baseline: [{ trackKey: 'weight', value: 82 }],
    shares: [
      { userId: cy.accountId, scope: 'tracks', trackKeys: ['weight', 'none'], level: 'progress' },
      { userId: stranger.accountId, scope: 'all', trackKeys: [], level: 'log' },
    ],
  });
  expect(await accept(bo, id), 'a second tab').toEqual(joined);
  const [goal, ...others] = await goalsOf(bo);
  expect(others).toEqual([]);
  expect(goal).toMatchObject({ id: joined.goalId, program: { enrolmentId: id, status: 'active' } });
  const [runs, stretch, weight] = goal?.tracks ?? [];
  expect(runs).toHaveProperty('nextRun');
  expect(stretch, 'without a reminder').not.toHaveProperty('nextRun');
  const rhythm = { every: 'week', times: 3 };
  expect(
    await ask(bo, 'PATCH', `/goal-tracks/${stretch?.id}`, { settings: { rhythm } }),
    'until they set a rhythm of their own',
  ).toHaveProperty('nextRun');
  expect(weight?.progress).toMatchObject({ last: { value: 82 } });
  expect(await readsPaper()).toBe(200);
  const shares = () =>
    running.service.database.sql
      .all`SELECT account_id AS id, track_keys AS keys FROM program_shares`;
  expect(shares()).toEqual([{ id: cy.accountId, keys: '["weight"]' }]);

  // What belongs to one of them is not there for the others.
  for (const [person, address] of [
    [bo, `/programs/${programId}`],
    [bo, `/program-versions/${versionId}`],
    [bo, `${path}/roster`],
    [cy, path],
    [cy, `/program-enrolments/${id}/preview`],
    [author, `/program-enrolments/${id}/preview`],
  ] as const)
    expect([address, (await person.send('GET', `/v1${address}`)).status]).toEqual([address, 404]);
  const roster = JSON.stringify(await ask(author, 'GET', `${path}/roster`));
  expect(roster).toContain('"active"');
  expect(roster).not.toContain(bo.accountId);

  await follow([]);
  expect(shares()).toEqual([]);
  expect(await ask(author, 'DELETE', `/decks/${deck.id}`)).toEqual({ inUse: true });
  await ask(bo, 'POST', `/program-enrolments/${id}/leave`, { withdraw: true });
  expect(await readsPaper()).toBe(404);
  expect((await goalsOf(bo))[0]).toMatchObject({ id: joined.goalId, program: { status: 'left' } });

  await ask(author, 'DELETE', `/programs/${programId}`);
  const told = running.service.events.after(author.accountId, 0)?.slice(-2);
  expect(told, 'an open page of the session').toContainEqual(
    expect.objectContaining({ type: 'program.session', data: { sessionId: session.id } }),
  );
  const [own] = await goalsOf(bo);
  expect(own?.tracks).toHaveLength(5);
  expect(own).not.toHaveProperty('program');
  expect(await decksOf(bo)).toContainEqual(
    expect.objectContaining({ name: 'Running', mine: false }),
  );
  await ask(bo, 'DELETE', `/goals/${own?.id}`);
  expect(JSON.stringify(await decksOf(bo))).not.toContain('Running');
});

test('what was learnt goes on with the cards of the next version, also without the originals', async () => {
  const { service } = running;
  const { id: programId, spec, deck, versionId } = await publishOne();
  const di = await somebody('di');
  const join = async (version: string) => {
    const { id } = await open(di, await begin(programId, version));
    await accept(di, id);
  };
  await join(versionId);
  const due = async () =>
    (await ask<{ id: string; front: string; answers: number }[]>(di, 'GET', '/cards/due')).filter(
      ({ front }) => front.startsWith('Pace'),
    );
  const [card] = await due();
  const answer = { response: { rating: 3 }, answers: 0, seconds: 3 };
  await ask(di, 'POST', `/cards/${card?.id}/answers`, answer);

  const { sql } = service.database;
  const [original] = sql.all`SELECT id FROM deck_cards WHERE deck_id = ${deck.id}`;
  await ask(author, 'PATCH', `/cards/${String(original?.['id'])}`, { front: 'Pace, corrected?' });
  const fronts = () =>
    sql.all`SELECT contents ->> 'front' AS front FROM deck_readers JOIN deck_cards USING (deck_id)
      WHERE account_id = ${di.accountId} AND front LIKE 'Pace%' ORDER BY 1`.map(
      ({ front }) => front,
    );
  expect(fronts(), 'a version stays as it is').toEqual(['Pace?']);
  await ask(author, 'PUT', `/programs/${programId}/draft`, { ...spec, resources: [] });
  const next = await ask<Program>(author, 'POST', `/programs/${programId}/publish`);
  expect(next.published?.number).toBe(2);
  await join(next.published?.id ?? '');
  expect(fronts()).toEqual(['Pace, corrected?', 'Pace?']);

  sql.run`DELETE FROM decks WHERE id = ${deck.id}`;
  service.clock.advance(30 * 24 * 3600 * 1000);
  expect(await due(), 'once, though in two decks').toMatchObject([{ answers: 1 }]);
  const [goal] = await goalsOf(di);
  const cards = goal?.tracks?.at(-1);
  expect(cards?.progress).toMatchObject({ cards: 1, due: 1 });
  expect(await ask(di, 'GET', `/goal-tracks/${cards?.id}/entries`)).toHaveLength(1);
  // Without its original, a deck goes on as it was handed out.
  await ask(author, 'PUT', `/programs/${programId}/draft`, spec);
  expect(await ask(author, 'POST', `/programs/${programId}/publish`)).toMatchObject({
    draft: null,
  });
});

test('a link lets nobody in for whom there is no place', async () => {
  const { id: programId, versionId } = await publishOne();
  const [flo, gil] = [await somebody('flo'), await somebody('gil')];
  const session = await begin(programId, versionId, { maxParticipants: 1, mode: 'own_pace' });
  const settings = (change: object) =>
    ask<{ reason?: string }>(author, 'PATCH', `/program-sessions/${session.id}`, change);
  const [first, second] = [await open(flo, session), await open(gil, session)];
  for (let count = 0; count < 20; count += 1)
    await ask(flo, 'POST', '/goals', { title: `${count}`, category: 'other' });
  expect(await accept(flo, first.id)).toMatchObject({ reason: 'goal_cap' });
  const [{ id: goalId } = { id: '' }] = await goalsOf(flo);
  await ask(flo, 'DELETE', `/goals/${goalId}`);
  expect(await accept(flo, first.id)).toMatchObject({ status: 'active' });
  expect(await accept(gil, second.id), 'the last place is taken').toMatchObject({ reason: 'full' });
  expect(await open(gil, session)).toMatchObject({ reason: 'full' });
  expect(await open(flo, session)).toEqual(first);
  // Who deletes the goal frees the place.
  const { goalId: followed } = await accept(flo, first.id);
  await ask(flo, 'DELETE', `/goals/${followed}`);
  const roster = await ask<RosterEntry[]>(author, 'GET', `/program-sessions/${session.id}/roster`);
  expect(roster.map(({ status }) => status)).toEqual(['left', 'invited']);
  await settings({ status: 'closed' });
  expect(await open(gil, session)).toMatchObject({ reason: 'closed' });
  const [invited] = await ask<ProgramEnrolment[]>(gil, 'GET', '/program-enrolments');
  expect(invited).toMatchObject({ status: 'invited', session: { isOpen: false } });
  await settings({ status: 'open', endsOn: today() });
  expect(await open(gil, session)).toEqual(second);
  running.service.clock.advance(24 * 3600 * 1000);
  expect(await open(gil, session)).toMatchObject({ reason: 'ended' });
  expect(await open(gil, { ...session, linkToken: 'x' })).toMatchObject({ reason: 'unknown' });
});

test.each(['2027-02-31', '9999-12-31', '0027-03-01'])(
  'no session begins on %s, from which no plan can count its days',
  async (startsOn) => {
    const { id, versionId } = await publishOne();
    expect(await begin(id, versionId, { startsOn })).toMatchObject({ reason: 'invalid_body' });
    const preview = `/program-versions/${versionId}/preview?start=${startsOn}`;
    expect(await ask(author, 'GET', preview)).toMatchObject({ reason: 'invalid_query' });
  },
);

test('a save replaces only what its writer has seen', async () => {
  const { id, spec } = await publishOne();
  const { etag } = await ask<Program>(author, 'GET', `/programs/${id}`);
  const save = (goal: string) =>
    author.json(
      'PUT',
      `/v1/programs/${id}/draft`,
      { ...spec, goal: { ...spec.goal, title: goal } },
      {
        'If-Match': `"${etag}"`,
      },
    );
  expect(await save('One')).toMatchObject({
    draft: { number: 2 },
    spec: { goal: { title: 'One' } },
  });
  expect(await save('Other')).toMatchObject({ reason: 'etag_mismatch' });
  expect(await ask<ProgramVersion[]>(author, 'GET', `/programs/${id}/versions`)).toMatchObject([
    { number: 2, status: 'draft', publishedAt: null },
    { number: 1, status: 'published' },
  ]);
});

test('a link is never written down when the service fails', async () => {
  const said = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  running.service.database.sql.run`ALTER TABLE program_sessions RENAME TO elsewhere`;
  expect((await author.send('POST', '/v1/program-links/secret/join')).status).toBe(500);
  running.service.database.sql.run`ALTER TABLE elsewhere RENAME TO program_sessions`;
  expect(said.mock.calls[0]?.[0]).toBe('POST /v1/program-links/:token/join failed:');
  expect(JSON.stringify(said.mock.calls)).not.toContain('secret');
  said.mockRestore();
});
