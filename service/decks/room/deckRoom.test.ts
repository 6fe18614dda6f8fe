import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sceneAt, slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import { chatNow } from '@dovrane/engines/deck/edit/review/chat.ts';
import { sourceIn } from '@dovrane/engines/deck/edit/save/dvo.ts';
import { holdSource } from '@dovrane/engines/deck/edit/save/sources.ts';
import {
  openDvo,
  openInRoom,
  sourceOf,
  toDvo,
  toWholeDvo,
} from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { setNotes } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import { writeShape } from '@dovrane/engines/deck/edit/text/editText.ts';
import { openRuns } from '@dovrane/engines/deck/edit/together/openRuns.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { runsOf, undoRun } from '@dovrane/engines/together/runs.ts';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import { FROM_RELAY } from '#lib/bridge/wire/roomFrames.ts';
import { reachable } from '../../artifacts/assets.ts';
import { enterRoom } from '../../collab/enterRoom.ts';
import type { RunningService } from '../../startService.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';

startTogether();
let running: RunningService;
let ada: Person;
let stops: (() => void)[];

beforeEach(async () => {
  stops = [];
  running = await startTestService();
  ada = await signIn(running);
});
afterEach(async () => {
  for (const stop of stops) stop();
  await running.stop();
});

const addressOf = (id: string, path: string) => `/v1/library-artifacts/${id}/asset/${path}`;
const bytesAt = async (id: string, path: string) =>
  new Uint8Array(await (await ada.send('GET', addressOf(id, path))).arrayBuffer());

async function newDeck() {
  const made = await ada.json('POST', '/v1/library-artifacts', { kind: 'dvp', title: 'Bees' });
  const id: string = Object(made).id;
  const stored = await bytesAt(id, DECK_FILE);
  const source = await bytesAt(id, sourceFile(sourceIn(stored)));
  await holdSource(source);
  return { id, stored, source };
}

/** A page in the room of a deck, as it stands there now. */
function comeIn({ id, source }: { id: string; source: Uint8Array }) {
  const found = reachable(running.service, ada.accountId, id);
  const told: string[] = [];
  let deck: OpenDeck | undefined;
  const visit =
    found &&
    enterRoom(running.service, found, {
      page: crypto.randomUUID(),
      tell(kind, _, bytes = new Uint8Array()) {
        if (kind === FROM_RELAY.copy && !deck) deck = openInRoom(source, bytes);
        else if (kind === FROM_RELAY.copy || kind === FROM_RELAY.piece) deck?.document.take(bytes);
      },
      end: (_, reason) => void told.push(reason),
    });
  if (!visit || !deck) throw new Error('Nobody lets this page in');
  const own = deck;
  stops.push(() => own.free());
  let sent = 0;
  own.document.onPiece((piece) => visit.piece((sent += 1), piece));
  return { deck: own, leave: visit.leave, told };
}

const textsOf = (deck: OpenDeck) =>
  slideKeys(deck)
    .map((_, slide) => sceneAt(deck, slide).shapes)
    .map((shapes) => shapes.map(({ paras = [] }) => paras.flat().map(({ t }) => t)))
    .flat(3);

it('stores what was written in the room, together with what was stored past it', async () => {
  const made = await newDeck();
  const { deck, leave } = comeIn(made);
  textsOf(deck);
  writeShape(deck, 0, 0, 'In the room');
  const past = openDvo(made.stored);
  await sourceOf(past);
  setNotes(past, 0, 'Past it');
  const contentBase64 = Buffer.from(toDvo(past)).toString('base64');
  past.free();
  await ada.send('PUT', addressOf(made.id, DECK_FILE), { contentBase64 });
  const both = (one: OpenDeck) =>
    expect([textsOf(one), one.now.notes(keyAt(one, 0) ?? '')]).toEqual([
      ['In the room', ''],
      'Past it',
    ]);
  await vi.waitFor(() => both(deck));
  leave();
  const stored = openDvo(await bytesAt(made.id, DECK_FILE));
  both(stored);
  stored.free();
});

it('sends everybody to a new room when another deck takes the place of theirs', async () => {
  const made = await newDeck();
  const { told } = comeIn(made);
  const other = new OpenDeck(deckOf({ slides: [slide('')] }));
  const contentBase64 = Buffer.from(await toWholeDvo(other)).toString('base64');
  other.free();
  await ada.send('PUT', addressOf(made.id, DECK_FILE), { contentBase64 });
  await vi.waitFor(() => expect(told).toEqual(['room-too-old']));
  const path = `/v1/artifact/${made.id}/sync-token`;
  expect(await ada.json('GET', path)).toMatchObject({ doc: `${made.id}.2`, roomEpoch: 2 });
});

it('has an agent work in the deck that is called in a comment, and that can be taken back', async () => {
  const made = await newDeck();
  const { deck } = comeIn(made);
  const comments = `/v1/library-artifacts/${made.id}/comments`;
  const asked = { body: '@Dovrane what comes next?', mentions: [{ kind: 'agent' }] };
  await ada.json('POST', comments, { clientId: crypto.randomUUID(), ...asked });
  const chat = () => chatNow(deck);
  await vi.waitFor(() => expect(chat()).toMatchObject([{ role: 'agent' }]), 20_000);
  const { shapes } = sceneAt(deck, 1);
  expect(shapes.some(({ img }) => img)).toBe(true);
  expect(textsOf(deck).filter(Boolean)).toEqual([
    'What comes next',
    'What is decided',
    'Who does it',
    'By when',
  ]);
  await vi.waitFor(async () => {
    const { comments: all } = Object(await ada.json('GET', comments));
    expect(all).toHaveLength(2);
  });
  expect(openRuns(deck)).toEqual([]);

  const [run] = runsOf(deck.document);
  textsOf(deck);
  writeShape(deck, 0, 0, 'Meanwhile');
  expect(undoRun(deck.document, run?.key ?? '')).toBe(true);
  expect(textsOf(deck)).toEqual(['Meanwhile', '']);
});

it('lets nobody into a deck that cannot be read, and goes on', async () => {
  const { id, source } = await newDeck();
  await ada.send('PUT', addressOf(id, DECK_FILE), { contentBase64: 'QQ==' });
  expect(() => comeIn({ id, source })).toThrow('Nobody lets');
  const after = comeIn(await newDeck());
  expect(slideKeys(after.deck)).toHaveLength(1);
});
