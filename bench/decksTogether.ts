import { DECK } from '@dovrane/engines/deck/edit/held/heldDeck.ts';
import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sceneAt } from '@dovrane/engines/deck/edit/reading.ts';
import { toWholeDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { insertText } from '@dovrane/engines/deck/edit/text/editText.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { openRelayDocument } from '@dovrane/engines/together/relayDocument.ts';
import type { Browser, Page } from 'playwright';
import { DECK_FILE } from '../src/lib/bridge/wire/deckFiles.ts';
import { signIn } from '../service/testService.ts';
import { deckOfShapes } from './decks/manyShapes.ts';
import { median, type Topic } from './figures.ts';
import { lettersAcross } from './lettersAcross.ts';
import { longestTask } from './longestTask.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const PEOPLE = 5;
const SLIDES = 200;
/** Where what others write is seen. */
const TEXT = '[data-deck-stage] [role=region].sr-only';
const MISSED = 1000;

/** What it costs to change a deck together: for who writes, who reads along and who comes back. */
const decksTogether: Topic = async (browser) => {
  startTogether();
  const deck = new OpenDeck(deckOfShapes(SLIDES, 40, { pictures: 40 }));
  const whole = await toWholeDvo(deck);
  const share = missedShare(deck, whole.length);
  deck.free();
  const service = await startSignedInService(browser);
  const id = await storeDeck(service, whole);
  const pages = await Promise.all(
    Array.from({ length: PEOPLE }, (_, at) => openDeck(browser, service, id, at < 2 ? 1 : at)),
  );
  const [ada, bo] = pages;
  if (!ada || !bo) throw new Error('Nobody has it open.');
  const seen = await lettersAcross(ada, bo, TEXT);
  await browser.startTracing(ada, { categories: ['toplevel'] });
  const writing = pages.map((page) => page.keyboard.type('word '.repeat(20), { delay: 150 }));
  await Promise.all(writing);
  const task = longestTask(await browser.stopTracing());
  await Promise.all(pages.map((page) => page.context().close()));
  await service.stop();
  return [
    { name: 'a letter is on the other screen after', value: median(seen), unit: 'ms', goal: 150 },
    {
      name: `longest task of a page while ${PEOPLE} write in ${SLIDES} slides`,
      value: task,
      unit: 'ms',
      goal: 50,
    },
    {
      name: `who missed ${MISSED} edits downloads, of the deck`,
      value: 100 * share,
      unit: '%',
      goal: 5,
    },
  ];
};
export default decksTogether;

async function storeDeck(service: SignedInService, whole: Uint8Array): Promise<string> {
  const person = await signIn(service, 'bench@example.org');
  const made = await person.json('POST', '/v1/library-artifacts', { kind: 'dvp', title: 'Hive' });
  const { id } = Object(made);
  const contentBase64 = Buffer.from(whole).toString('base64');
  const body = { contentBase64, keepsBefore: true };
  await person.send('PUT', `/v1/library-artifacts/${id}/asset/${DECK_FILE}`, body);
  return String(id);
}

/** With the caret in the first text of a slide. */
async function openDeck(
  browser: Browser,
  { address: baseURL, session }: SignedInService,
  id: string,
  slide: number,
): Promise<Page> {
  const context = await browser.newContext({ baseURL, ...session });
  const page = await context.newPage();
  await page.goto(`/artifact/${id}?slide=${slide}`);
  await page.getByLabel(/^Slide \d+ of/).click({ position: { x: 2, y: 2 } });
  for (const key of ['Tab', 'Enter', 'End']) await page.keyboard.press(key);
  return page;
}

/** How much of a deck its room sends for what was done while somebody was away. */
function missedShare(deck: OpenDeck, size: number): number {
  const relay = openRelayDocument({ form: DECK, copy: deck.document.copy() });
  if (!relay) throw new Error('The room did not open.');
  const away = relay.number;
  deck.document.onPiece((piece) => void relay.take(piece));
  for (let edit = 0; edit < MISSED; edit += 1) {
    const slide = Math.floor(edit / 20) % SLIDES;
    if (edit % 20 === 0) sceneAt(deck, slide);
    insertText(deck, slide, 0, 0, 'abcdefghij'.charAt(edit % 10));
  }
  const sent = relay.since(away).length;
  relay.free();
  return sent / size;
}
