import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import { afterEach, expect, it } from 'vitest';
import { makeArtifact, writeArtifactFiles } from '../../artifacts/artifacts.ts';
import { callDue } from '../../common/timetable.ts';
import { startTestModel } from '../../testModel.ts';
import { signIn, startTestService, upload, type Person } from '../../testService.ts';
import { cardsOf, changeCard, makeDeck, removeCard } from '../decks.ts';

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0)) await end();
});

const PATH = 'handbook.md';
const OLD = `# Leave

Everybody has 25 days of leave in a year. Requests go to the office in March.

# Journeys

Trains are booked in second class by the travel office. A hotel costs 120 francs at most.

# Keys

Lost keys are reported to the caretaker within 24 hours.`;
const NEW = OLD.replace('25 days', '28 days')
  .replace('120 francs', '150 francs')
  .replace('24 hours', '12 hours')
  .replace('second class', 'first class');

const cloze = (front: string, answer: string) => ({
  kind: 'cloze',
  front,
  body: { blanks: [{ answers: [answer] }] },
});

/** A person with a handbook and a deck on it. */
async function withHandbook(options: Parameters<typeof startTestService>[0] = {}) {
  const running = await startTestService(options);
  ends.push(running.stop);
  const { service } = running;
  const ada = await signIn(running);
  const file = async (text: string) => {
    const sha256 = await upload(ada, text);
    return { path: PATH, sha256, size: Buffer.byteLength(text) };
  };
  const { id: artifactId } = makeArtifact(service, {
    ownerId: ada.accountId,
    kind: 'document',
    title: 'Handbook',
    metadata: { primaryFile: PATH },
    files: [await file(OLD)],
  });
  const about = { name: 'Handbook', subject: '', threadId: null, runId: null };
  const contents = [
    cloze('Everybody has {{1}} days of leave in a year.', '25'),
    { kind: 'basic', front: 'What may a hotel cost?', back: '120 francs' },
    cloze('Lost keys are reported to the caretaker within {{1}} hours.', '24'),
    {
      kind: 'mcq',
      front: 'Trains are booked in … class by the travel office.',
      body: { choices: [{ text: 'second', correct: true }, { text: 'third' }] },
    },
    cloze('Requests go to the office in {{1}}.', 'March'),
  ];
  const source = { title: 'Handbook' };
  const cards = contents.map((one) => ({ contents: v.parse(cardContents, one), source }));
  const { id: deckId } = makeDeck(service, ada.accountId, about, cards);
  await ada.json('PUT', `/v1/decks/${deckId}/sources`, { title: 'Handbook', artifactId });
  const replace = async (text: string) => {
    writeArtifactFiles(service, artifactId, [await file(text)], null);
    service.clock.advance(3 * 60 * 1000);
    callDue(service);
  };
  return { running, service, ada, artifactId, deckId, replace };
}

const watched = async (person: Person) =>
  Object(await person.json('GET', '/v1/activity?kinds=watch'));

it('corrects the cards of a replaced handbook, and leaves alone what somebody has edited', async () => {
  const { running, service, ada, deckId, replace } = await withHandbook();
  const bo = await signIn(running, 'bo@example.org');
  service.database.sql.run`INSERT INTO deck_readers VALUES (${deckId}, ${bo.accountId})`;
  await replace(NEW);
  await expect.poll(() => watched(ada)).toHaveLength(1);
  const [{ payload, title }] = await watched(ada);
  expect(title).toBe('“Handbook” has changed');
  const at = `/v1/impacts/${payload.impactId}`;
  const impact = Object(await ada.json('GET', at));
  expect(impact).toMatchObject({ status: 'open', changes: 4, decks: 1, cohort: { members: 1 } });
  expect(impact.items[1]).toMatchObject({ beforeBack: '120 francs', afterBack: '150 francs' });
  expect(impact.items[3].afterBody).toEqual({
    choices: [
      { text: 'first', correct: true },
      { text: 'third', correct: false },
    ],
  });
  expect((await bo.send('GET', at)).status, 'who only revises them decides nothing').toBe(404);
  expect((await ada.send('POST', `${at}/notify-cohort`)).status, 'nothing was applied').toBe(409);

  const [leave, , keys, train, requests] = cardsOf(service, deckId);
  const answer = { response: { blanks: ['25'] }, answers: 0, seconds: 3 };
  await ada.json('POST', `/v1/cards/${leave?.id}/answers`, answer);
  const mine = 'Whoever loses a key says so within {{1}} hours.';
  changeCard(service, ada.accountId, keys?.id ?? '', { front: mine });
  removeCard(service, ada.accountId, train?.id ?? '');

  expect(await ada.json('POST', `${at}/apply`)).toEqual({ applied: 3, skipped: 1, copies: 1 });
  const { cards } = Object(await ada.json('GET', `/v1/decks/${deckId}`));
  expect(cards.map(({ front }: { front: string }) => front)).toEqual([
    'Everybody has {{1}} days of leave in a year.',
    'What may a hotel cost?',
    mine,
    'Lost keys are reported to the caretaker within {{1}} hours.',
    requests?.contents.front,
  ]);
  expect(cards[0], 'what she has learnt stays').toMatchObject({ id: leave?.id, reps: 1 });
  expect(cardsOf(service, deckId)[0]?.contents).toMatchObject({
    body: { blanks: [{ answers: ['28'] }] },
  });
  expect((await ada.send('POST', `${at}/apply`)).status).toBe(409);

  expect(await ada.json('POST', `${at}/notify-cohort`)).toEqual({ members: 1 });
  expect((await ada.send('POST', `${at}/notify-cohort`)).status, 'told once').toBe(409);
  expect(await bo.json('GET', '/v1/activity')).toMatchObject([
    { kind: 'team', payload: { reason: 'corrected', deckId, cards: 3 } },
  ]);
});

it('says nothing of a version that changes no card, and only the last thing of one that does', async () => {
  const { service, ada, artifactId, replace } = await withHandbook();
  await replace(`${OLD}\n\n# Bicycles\n\nThey stand behind the house, where there is a roof.`);
  const compared = () =>
    service.database.sql
      .get`SELECT version FROM compared_sources WHERE artifact_id = ${artifactId}`;
  await expect.poll(() => compared()?.['version']).toBe(2);
  expect(await watched(ada)).toEqual([]);

  await replace(OLD.replace('25 days', '26 days'));
  await expect.poll(() => watched(ada)).toHaveLength(1);
  await replace(OLD.replace('25 days', '27 days'));
  await expect.poll(() => watched(ada)).toHaveLength(2);
  const [last, before] = await watched(ada);
  expect(before.payload, 'both lead to the newest').toEqual(last.payload);
  const at = `/v1/impacts/${last.payload.impactId}`;
  expect(await ada.json('GET', at)).toMatchObject({
    items: [{ afterBody: { blanks: [{ answers: ['27'] }] } }],
  });
  await replace(OLD);
  await expect
    .poll(async () => (await ada.send('GET', at)).status, { message: 'taken back' })
    .toBe(404);

  await replace(NEW);
  await expect.poll(() => watched(ada)).toHaveLength(3);
  const [{ payload }] = await watched(ada);
  const now = `/v1/impacts/${payload.impactId}`;
  await ada.json('POST', `${now}/dismiss`);
  expect(await ada.json('GET', now)).toMatchObject({ status: 'dismissed' });
});

it('has a model word the cards anew, which hears of those that nobody could answer', async () => {
  const model = await startTestModel(({ messages }, index) => {
    const said = JSON.stringify(messages).replaceAll('\\', '');
    const impact = /"impact": "([^"]+)"/.exec(said)?.[1];
    const id = /"id":"([^"]+)","kind":"basic"/.exec(said)?.[1];
    const back = index === 0 ? '' : '150 francs a night';
    if (index > 1) return ['The hotel costs more now.'];
    return [{ call: 'cards_propose', args: { impact, cards: [{ id, back }] } }];
  });
  ends.push(model.stop);
  const { ada, replace } = await withHandbook({ model: { address: model.address } });
  await replace(NEW);
  await expect.poll(() => watched(ada), { timeout: 8000 }).toHaveLength(1);
  const [{ payload }] = await watched(ada);
  expect(await ada.json('GET', `/v1/impacts/${payload.impactId}`)).toMatchObject({
    changes: 1,
    items: [{ beforeBack: '120 francs', afterBack: '150 francs a night', status: 'pending' }],
  });
  const asked = JSON.stringify(model.requests[0]?.messages);
  expect(asked, 'what still holds is not shown to it').not.toContain('in {{1}}."');
  expect(asked).toContain('150 francs');
});

it('shows what the text itself gives when a model has nothing to say', async () => {
  const model = await startTestModel(() => ['I do not know.']);
  ends.push(model.stop);
  const { ada, replace } = await withHandbook({ model: { address: model.address } });
  await replace(NEW);
  await expect.poll(() => watched(ada), { timeout: 8000 }).toHaveLength(1);
});
