import type { Page } from '@playwright/test';
import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const HANDBOOK = `# Leave
Everybody in the house has 25 days of leave in a year.
# Journeys
A hotel costs 120 francs a night at most.
# Keys
Lost keys are reported to the caretaker within 24 hours.`;
const NEWER = HANDBOOK.replace('25 days', '28 days').replace('120 francs', '150 francs');

const made = v.object({ id: v.string() });
const watched = v.array(v.object({ payload: v.object({ impactId: v.string() }) }));
const decks = v.array(v.object({ id: v.string(), name: v.string() }));
const deck = v.object({ cards: v.array(v.object({ id: v.string(), front: v.string() })) });

/** A document, and how somebody puts another text in its place. */
async function makeHandbook({ request }: Page) {
  const data = { kind: 'document', format: 'md', title: 'Handbook' };
  const answer = await request.post('/v1/library-artifacts', { data, failOnStatusCode: true });
  const id = v.parse(made, await answer.json()).id.replace('art_', '');
  const address = `/v1/library-artifacts/${id}`;
  const schema = v.object({ metadata: v.object({ primaryFile: v.string() }) });
  const manifest = v.parse(schema, await (await request.get(`${address}/manifest`)).json());
  const asset = `${address}/asset/${encodeURI(manifest.metadata.primaryFile)}`;
  const write = async (text: string) => {
    const etag = (await request.head(asset)).headers()['etag'] ?? '';
    const contentBase64 = Buffer.from(text).toString('base64');
    const headers = { 'If-Match': etag };
    await request.put(asset, { headers, data: { contentBase64 }, failOnStatusCode: true });
  };
  await write(HANDBOOK);
  return { id, write };
}

test('a handbook is replaced, and its cards are corrected but for the one that was edited', async ({
  signedIn: page,
}) => {
  const { request } = page;
  const read = async <Schema extends v.GenericSchema>(schema: Schema, path: string) =>
    v.parse(schema, await (await request.get(path)).json());
  const { id, write } = await makeHandbook(page);
  const message = { content: 'Make revision cards of “Handbook”' };
  const data = { id: randomUUID(), message, attachDocument: id, run: { locale: 'en' } };
  await request.post('/v1/threads/start', { data, failOnStatusCode: true });
  const made = async () => (await read(decks, '/v1/decks')).find(({ name }) => name === 'Handbook');
  await expect.poll(made).toBeDefined();
  const address = `/v1/decks/${(await made())?.id}`;

  await write(NEWER);
  await request.post('/test/clock', { data: { advanceMs: 3 * 60 * 1000 } });
  const items = () => read(watched, '/v1/activity?kinds=watch');
  await expect.poll(items, { timeout: 30_000 }).toHaveLength(1);
  // Other journeys read dates that this service and their browser agree on.
  await request.post('/test/clock', { data: { advanceMs: -3 * 60 * 1000 } });
  const [item] = await items();
  const { cards } = await read(deck, address);
  const leave = cards.find(({ front }) => front.includes('leave'));
  const front = 'How many days of leave: {{1}}?';
  await request.patch(`/v1/cards/${leave?.id}`, { data: { front }, failOnStatusCode: true });

  await page.goto(`/activity/impacts/${item?.payload.impactId}`);
  await expect(page.getByRole('heading', { name: '“Handbook” has changed' })).toBeVisible();
  await expect(page.getByRole('deletion').filter({ hasText: '25' })).toBeVisible();
  await expect(page.getByRole('insertion').filter({ hasText: '28' })).toBeVisible();
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
  await page.getByRole('button', { name: 'Take over the new wording' }).click();
  const told = page.getByRole('paragraph').filter({ hasText: 'Cards corrected: 2, unchanged: 0' });
  await expect(told).toContainText('A card that was edited meanwhile has got a copy.');
  await expect(page.getByRole('button', { name: 'Take over the new wording' })).toBeHidden();
  expect((await read(deck, address)).cards).toHaveLength(cards.length + 1);
});
