import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { openRelayDocument } from '@dovrane/engines/together/relayDocument.ts';
import { seedTable, TABLE, tableText, writeText } from '@dovrane/engines/together/table.ts';
import type { Browser, Page } from 'playwright';
import { startOwnService } from '../e2e/service.ts';
import { signIn } from '../e2e/signIn.ts';
import { median, type Topic } from './figures.ts';
import { lettersAcross } from './lettersAcross.ts';
import { longestTask } from './longestTask.ts';

const PEOPLE = 10;
/** Where what others write is seen. */
const TEXT = '[data-code-editor] .cm-content';
const MISSED = 500;
const ROOMS = 50;
/** As many letters as a long report has. */
const LONG = 100_000;
const MEGABYTE = 1024 * 1024;

/** What it costs to write together: for who reads along, who comes back, and the service. */
const together: Topic = async (browser) => {
  startTogether();
  // First of all, while this process is small.
  const held = idleRooms();
  const service = await startOwnService();
  const seats = Array.from({ length: PEOPLE }, (_, at) => sitDown(browser, service.address, at));
  const [ada, bo, ...others] = await Promise.all(seats);
  if (!ada || !bo) throw new Error('Nobody sits at the table.');
  const alone = await lettersAcross(ada, bo, TEXT);
  await browser.startTracing(bo, { categories: ['toplevel'] });
  const writing = others.map((page) => page.keyboard.type('word '.repeat(20), { delay: 150 }));
  const amongAll = await lettersAcross(ada, bo, TEXT);
  await Promise.all(writing);
  const task = longestTask(await browser.stopTracing());
  await Promise.all([ada, bo, ...others].map((page) => page.context().close()));
  await service.stop();

  return [
    { name: 'a letter is on the other screen after', value: median(alone), unit: 'ms', goal: 100 },
    { name: `the same while ${PEOPLE} people write`, value: median(amongAll), unit: 'ms' },
    { name: 'longest task of a page meanwhile', value: task, unit: 'ms', goal: 50 },
    { name: `who missed ${MISSED} moves downloads`, value: missedMoves(), unit: 'kB', goal: 20 },
    { name: `${ROOMS} idle rooms hold`, value: held, unit: 'MB', goal: 150 },
  ];
};
export default together;

async function sitDown(browser: Browser, baseURL: string, at: number): Promise<Page> {
  const context = await browser.newContext({ baseURL });
  const page = await context.newPage();
  await page.goto('/native/sign-in');
  await signIn(page, `person${at}@example.org`);
  await page.goto('/gallery/together');
  await page.getByRole('textbox', { name: 'notes.md' }).press('Control+End');
  return page;
}

/** What a room sends for what two people wrote in turns, in kilobytes. */
function missedMoves(): number {
  const [ada, bo] = [seedTable('Begin. '), seedTable('Begin. ')];
  const relay = openRelayDocument({ form: TABLE, copy: ada.copy() });
  if (!relay) throw new Error('The room did not open.');
  ada.onPiece((piece) => void (relay.take(piece), bo.take(piece)));
  bo.onPiece((piece) => void (relay.take(piece), ada.take(piece)));
  for (let move = 0; move < MISSED; move += 1) {
    const writer = move % 20 < 10 ? ada : bo;
    writeText(writer, {
      at: tableText(writer).length,
      remove: 0,
      insert: 'abcde fghi'.charAt(move % 10),
    });
  }
  return relay.since(0).length / 1000;
}

/** Megabytes by which this process grows with rooms in which somebody has written, and others have come since. */
function idleRooms(): number {
  const table = seedTable('');
  for (let length = 0; length < LONG; length = tableText(table).length) {
    const insert = Math.random().toString(36).repeat(3);
    writeText(table, { at: Math.floor(Math.random() * length), remove: 0, insert });
  }
  const copy = table.copy();
  const before = process.memoryUsage().rss;
  const rooms = Array.from({ length: ROOMS }, () => openRelayDocument({ form: TABLE, copy }));
  writeText(table, { at: 0, remove: 0, insert: 'One more.' });
  for (const room of rooms) {
    for (const piece of table.piecesSince(room?.version())) room?.take(piece);
    room?.copy();
  }
  const grown = process.memoryUsage().rss - before;
  for (const room of rooms) room?.free();
  return grown / MEGABYTE;
}
