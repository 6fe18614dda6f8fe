import { writeShape } from '@dovrane/engines/deck/edit/text/editText.ts';
import { sceneAt } from '@dovrane/engines/deck/edit/reading.ts';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { pictureIn } from '#lib/bridge/wire/artifactCover.ts';
import { COVER_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { reachable } from '../../artifacts/assets.ts';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { loadSharp } from '../../common/sharp.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { written } from '../deckFiles.ts';
import { takeDeckSeat } from '../room/deckSeat.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

async function newDeck(title: string): Promise<string> {
  const sharp = await loadSharp();
  const square = { width: 400, height: 400, channels: 3, background: '#f00' } as const;
  const bytes = new Uint8Array(await sharp({ create: square }).png().toBuffer());
  const shows = { kind: 'picture', type: 'png', bytes, width: 400, height: 400, alt: '' } as const;
  const slides = [{ kind: 'content', title, shows }] as const;
  const { files } = await written(running.service, { title, language: 'en-GB', slides });
  return makeArtifact(running.service, { ownerId: ada.accountId, kind: 'dvp', title, files }).id;
}

const coverOf = async (id: string) => {
  const [found] = Object(await ada.json('GET', `/v1/library-artifacts/covers?ids=${id}`));
  return pictureIn(found.cover);
};

/** How many pixels of the first slide are red, and how many dark, as letters are. */
async function look(id: string) {
  const { path } = (await coverOf(id)) ?? expect.fail();
  const answer = await ada.send('GET', `/v1/library-artifacts/${id}/asset/${path}?width=320`);
  expect([answer.status, answer.headers.get('content-type')]).toEqual([200, 'image/webp']);
  const sharp = await loadSharp();
  const picture = sharp(new Uint8Array(await answer.arrayBuffer()))
    .removeAlpha()
    .raw();
  const { data, info } = await picture.toBuffer({ resolveWithObject: true });
  let [red, dark] = [0, 0];
  for (let at = 0; at < data.length; at += 3) {
    const [r = 0, g = 0, b = 0] = data.subarray(at, at + 3);
    if (r > 200 && g < 60 && b < 60) red += 1;
    if (r + g + b < 300) dark += 1;
  }
  return { size: [info.width, info.height], red, dark };
}

it('draws the first slide of a deck that nobody has opened, with its picture and its words', async () => {
  const [short, long] = [
    await look(await newDeck('I')),
    await look(await newDeck('Why bees dance')),
  ];
  expect(short.size).toEqual([320, 180]);
  expect(short.red).toBeGreaterThan(5000);
  expect(long.dark).toBeGreaterThan(short.dark + 100);
});

it('lets go of the picture that an editor has stored once an agent has written there', async () => {
  const id = await newDeck('Bees');
  const contentBase64 = Buffer.from('A slide').toString('base64');
  await ada.json('PUT', `/v1/library-artifacts/${id}/asset/${COVER_FILE}`, { contentBase64 });
  expect(await coverOf(id)).toMatchObject({ path: COVER_FILE });
  const found = reachable(running.service, ada.accountId, id);
  const writing = { run: 'run', call: 'call', by: 'Ada', at: '', begins: false };
  const seat = found && takeDeckSeat(running.service, found, writing, () => true);
  if (!seat) throw new Error('Nobody lets the agent in');
  sceneAt(seat.deck, 0);
  expect(writeShape(seat.deck, 0, 0, 'Wasps')).toBe(true);
  seat.leave();
  await vi.waitFor(async () => expect(await coverOf(id)).toMatchObject({ path: DECK_FILE }));
});
