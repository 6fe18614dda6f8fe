import { createHash, verify } from 'node:crypto';
import { afterEach, expect, it, vi } from 'vitest';
import { evidenceOf } from '#lib/core/evidence.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

const ends: (() => unknown)[] = [];
afterEach(async () => {
  vi.useRealTimers();
  for (const end of ends.splice(0)) await end();
});

async function begin() {
  const running = await startTestService();
  ends.push(running.stop);
  const ada = await signIn(running);
  const [campaign] = Object(await ada.json('GET', '/v1/campaigns'));
  return { running, ada, campaign, path: `/v1/campaigns/${Object(campaign).id}` };
}

it('shows a class in its sixth week without a trace of who is who', async () => {
  const { running, ada, campaign, path } = await begin();
  expect(campaign).toMatchObject({
    status: 'active',
    mine: true,
    participants: 14,
    withheld: false,
  });
  const board = Object(await ada.json('GET', `${path}/dashboard`));
  expect(board.distribution.reduce((sum: number, count: number) => sum + count, 0)).toBe(14);
  expect(board.retention).toBeGreaterThan(40);
  expect(board.trajectory).toHaveLength(6);
  // The plain count of what is shown.
  const { sql } = running.service.database;
  const answers = sql.get`SELECT count(*) AS count FROM card_answers
    WHERE account_id IN (SELECT account_id FROM campaign_people)`;
  const reviews = board.trajectory.reduce(
    (sum: number, week: { reviews: number }) => sum + week.reviews,
    0,
  );
  expect(reviews).toBe(answers?.['count']);

  const told = JSON.stringify([campaign, board, await ada.json('GET', `${path}/checkpoints`)]);
  const pupils = sql.all`SELECT id, email FROM accounts WHERE email LIKE '%@'`;
  for (const { id, email } of pupils) {
    expect(told).not.toContain(id);
    expect(told).not.toContain(String(email).split('.')[0]);
  }
  for (const { lastReviewAt } of board.atRisk) expect(lastReviewAt).toMatch(/:00:00\.000Z$/);
});

/** A campaign on a free deck of hers, for a group with these people. */
async function teach(ada: Person, pupils: readonly Person[]) {
  const { id: groupId } = Object(await ada.json('POST', '/v1/groups', { name: 'Few' }));
  const members = `/v1/groups/${groupId}/members`;
  for (const { accountId } of pupils)
    await ada.send('PUT', `${members}/${accountId}`, { role: 'member' });
  const decks = Object(await ada.json('GET', '/v1/decks'));
  const { id: deckId } = decks.find(
    ({ campaignId }: { campaignId: unknown }) => campaignId === null,
  );
  const settings = { name: 'Few', threshold: 80, sessions: null, endsOn: null };
  const switches = { learnerPush: true, autoNudge: true, weeklyRecap: true };
  const wanted = { ...settings, ...switches, deckId, groupId };
  const { id } = Object(await ada.json('POST', '/v1/campaigns', wanted));
  const path = `/v1/campaigns/${id}`;
  expect(await ada.json('POST', `${path}/enrol`)).toEqual({ enrolled: pupils.length });
  return { deckId, groupId, members, path, settings };
}

async function answerOne(pupil: Person, deckId: string) {
  const due = Object(await pupil.json('GET', '/v1/cards/due'));
  const card = due.find(
    (one: { deckId: string; kind: string }) => one.deckId === deckId && one.kind === 'basic',
  );
  const answer = { response: { rating: 3 }, answers: 0, seconds: 3 };
  expect((await pupil.send('POST', `/v1/cards/${card.id}/answers`, answer)).status).toBe(200);
}

it('says nothing of four, and shows pupils only their cards', async () => {
  const { running, ada } = await begin();
  const names = ['bo', 'cy', 'di', 'ed', 'flo'];
  const pupils = await Promise.all(names.map((name) => signIn(running, `${name}@example.org`)));
  const [bo, ...others] = pupils;
  const last = others.pop();
  if (!bo || !last) throw new Error('They are five.');
  const { deckId, groupId, path } = await teach(ada, pupils);
  for (const pupil of [bo, ...others]) await answerOne(pupil, deckId);
  const board = Object(await ada.json('GET', `${path}/dashboard`));
  expect(board).toMatchObject({ withheld: true, retention: null, completion: null, atRisk: [] });
  await answerOne(last, deckId);
  expect(await ada.json('GET', `${path}/dashboard`)).toMatchObject({ withheld: false });
  expect((await bo.send('GET', `${path}/dashboard`)).status).toBe(404);
  expect(await bo.json('GET', '/v1/decks')).toContainEqual(
    expect.objectContaining({ id: deckId, mine: false }),
  );
  expect((await bo.send('GET', `/v1/decks/${deckId}`)).status, 'its answers').toBe(404);
  expect((await ada.send('DELETE', `/v1/groups/${groupId}`)).status, 'it is needed').toBe(409);

  // A pseudonym is lifted for a reason, and its person hears of it.
  const { sql } = running.service.database;
  const row = sql.get`SELECT pseudonym FROM campaign_people WHERE account_id = ${bo.accountId}`;
  const pseudonym = String(row?.['pseudonym']);
  expect(pseudonym).toMatch(/^P-[A-Z\d]{4}$/);
  const asked = { pseudonym, reason: 'Seems to be ill' };
  expect(await ada.json('POST', `${path}/reveals`, asked)).toMatchObject({
    email: 'bo@example.org',
  });
  const notices = JSON.stringify(await bo.json('GET', '/v1/notifications'));
  expect(notices).toContain('Seems to be ill');
  expect((await ada.send('POST', `${path}/nudges`, { pseudonym })).status).toBe(200);
  expect((await ada.send('POST', `${path}/nudges`, { pseudonym })).status, 'too soon').toBe(409);
});

it('goes on without those who leave, and gives the deck back at its end', async () => {
  const { running, ada } = await begin();
  const [bo, cy] = await Promise.all(
    ['bo', 'cy'].map((name) => signIn(running, `${name}@example.org`)),
  );
  if (!bo || !cy) throw new Error('They are two.');
  const { deckId, members, path, settings } = await teach(ada, [bo, cy]);
  const decksOf = async (person: Person) => JSON.stringify(await person.json('GET', '/v1/decks'));
  const pseudonymOf = (person: Person) =>
    running.service.database.sql.get`SELECT pseudonym FROM campaign_people
      WHERE account_id = ${person.accountId}`;
  const pseudonym = pseudonymOf(bo);
  await bo.send('DELETE', `${members}/${bo.accountId}`);
  expect(await decksOf(bo)).not.toContain(deckId);
  expect(await ada.json('GET', `${path}/dashboard`)).toMatchObject({ participants: 1 });
  await ada.send('PUT', `${members}/${bo.accountId}`, { role: 'member' });
  expect(await ada.json('POST', `${path}/enrol`)).toEqual({ enrolled: 1 });
  expect(pseudonymOf(bo)).toEqual(pseudonym);
  expect(await decksOf(bo)).toContain(deckId);

  // Who made it has left: another one who manages the group manages it too.
  await ada.send('PUT', `${members}/${cy.accountId}`, { role: 'admin' });
  expect(await cy.json('GET', `${path}/dashboard`)).toMatchObject({ mine: false, participants: 1 });
  await ada.send('DELETE', `${members}/${ada.accountId}`);
  expect(await cy.json('GET', `${path}/dashboard`)).toMatchObject({ mine: true });

  const remove = () => ada.json('DELETE', `/v1/decks/${deckId}`);
  expect(await remove()).toEqual({ inUse: true });
  const today = new Date(running.service.clock.now()).toISOString().slice(0, 10);
  await cy.send('PATCH', path, { ...settings, endsOn: today });
  running.service.clock.advance(2 * 24 * 60 * 60 * 1000);
  await expect.poll(() => decksOf(bo)).not.toContain(deckId);
  expect(await cy.json('GET', `${path}/dashboard`)).toMatchObject({ status: 'ended' });
  expect((await cy.send('POST', `${path}/enrol`)).status).toBe(409);
  expect(await remove()).toEqual({ inUse: false });
});

it('hands out a test that each pupil finds among their own', async () => {
  const { ada, path } = await begin();
  expect((await ada.send('POST', `${path}/checkpoints`)).status).toBe(200);
  expect(await ada.json('GET', `${path}/checkpoints`)).toMatchObject([
    { enrolled: 14, took: 0, verified: null, misconceptions: [] },
    { enrolled: 14, took: expect.toSatisfy((took) => took > 5), verified: expect.any(Number) },
  ]);
  expect(await ada.json('GET', '/v1/checkpoints')).toEqual([]);
});

it('signs a sheet that anybody can check, and hides who is in it', async () => {
  const { running, ada, path } = await begin();
  const { digest, signature, ...record } = Object(await ada.json('GET', `${path}/audit`));
  expect(record.participants).toHaveLength(14);
  expect(record.snapshot).toMatchObject({ participants: 14 });
  expect(createHash('sha256').update(evidenceOf(record)).digest('hex')).toBe(digest);

  const key = await (await fetch(`${running.address}/v1/audit/public-key`)).text();
  expect(key).toContain(signature.keyId);
  const pem = key.slice(key.indexOf('-----'));
  const value = Buffer.from(signature.value, 'base64');
  expect(verify(null, Buffer.from(digest), pem, value)).toBe(true);
  expect(verify(null, Buffer.from(digest.replace(/./, 'x')), pem, value)).toBe(false);

  const pupils = running.service.database.sql.all`SELECT id FROM accounts WHERE email LIKE '%@'`;
  for (const { id } of pupils) expect(JSON.stringify(record)).not.toContain(id);
});

it('proposes to remind those who fall behind, until they are reminded', async () => {
  const { ada, campaign, path } = await begin();
  const { name, sessions, endsOn } = Object(campaign);
  await ada.send('PATCH', path, { name, sessions, endsOn, threshold: 100 });
  const idea = expect.objectContaining({ kind: 'nudge', name });
  expect(await ada.json('GET', '/v1/ideas')).toContainEqual(idea);
  await ada.send('PATCH', `${path}/notifications`, { autoNudge: true });
  expect(await ada.json('GET', '/v1/ideas')).not.toContainEqual(idea);
});
