import { readDeck } from '../engines/deck/read/readDeck.ts';
import { openDeckFolder, type DeckFolder } from './decks/deckFolder.ts';
import { playerScripts } from './decks/playerScripts.ts';
import { median, type Topic } from './figures.ts';

const SLIDES = 28;
const RUNS = 5;

/** Whether presentations of others open, how soon one sees something, and whether it moves smoothly. */
const decks: Topic = async (browser) => {
  const folder = await openDeckFolder(browser);
  try {
    const opened = folder.files.flatMap(({ name, bytes }) => {
      const deck = open(bytes);
      return deck ? [{ name, bytes, slides: deck.slides }] : [];
    });
    const [long = { name: '', bytes: Buffer.of() }] = opened
      .filter(({ slides }) => slides.length === SLIDES)
      .toSorted((one, other) => other.bytes.length - one.bytes.length);
    const first = await firstSlides(folder, long.name, true);
    const afterAll = await firstSlides(folder, long.name, false);

    const page = await folder.openPage();
    const frames: number[] = [];
    for (const { name, slides } of opened) {
      if (!slides.some(({ scene }) => scene.anims)) continue;
      frames.push(...(await page.evaluate((deck) => globalThis.decks.frames(deck), name)));
    }
    await page.close();
    const slow = frames.toSorted((one, other) => one - other)[Math.floor(frames.length * 0.95)];
    return [
      {
        name: `do not open as a whole, of ${folder.files.length}`,
        value: folder.files.length - opened.length,
        unit: '',
        goal: 0,
      },
      {
        name: `the first of ${SLIDES} slides, from its bytes`,
        value: first,
        unit: 'ms',
        goal: 300,
      },
      { name: 'the same when all are read before', value: afterAll, unit: 'ms' },
      { name: '19 of 20 frames of steps are drawn in', value: slow ?? 0, unit: 'ms', goal: 16 },
      {
        name: 'whoever opens the first one downloads scripts of',
        value: await playerScripts(browser, long.bytes),
        unit: 'kB',
        goal: 200,
      },
    ];
  } finally {
    folder.remove();
  }
};
export default decks;

/** In pages that have drawn nothing yet. */
async function firstSlides(folder: DeckFolder, name: string, alone: boolean): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    const page = await folder.openPage();
    const time = await page.evaluate(
      ([deck, isAlone]) => globalThis.decks.firstSlide(deck, isAlone),
      [name, alone] as const,
    );
    times.push(time);
    await page.close();
  }
  return median(times);
}

/** Nothing unless every slide is there. */
function open(bytes: Uint8Array) {
  try {
    const deck = readDeck(bytes);
    return deck.unreadable.length === 0 ? deck : undefined;
  } catch {
    return undefined;
  }
}
