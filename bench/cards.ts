import type { Page } from 'playwright';
import { beginActivity, makeDeck, openPptx } from '../e2e/editedDeck.ts';
import { addBlock } from '../engines/deck/edit/learning/blocks.ts';
import { openSample } from '../engines/deck/edit/samples/openSample.ts';
import { startTogether } from '../engines/together/loroInNode.ts';
import { downloadedBy } from './downloads.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const QUESTIONS = 500;
const ROUNDS = 9;

/** What the cards cost on which questions are written, and how soon one can write there. */
const cards: Topic = async (browser) => {
  const { address, session, stop } = await startSignedInService(browser);
  const context = await browser.newContext({ ...session, baseURL: address, locale: 'en' });
  const page = await context.newPage();
  await makeDeck(page);
  await openPptx(page, await manyQuestions());
  const fetched = await downloadedBy(page, () => beginActivity(page, 'Questions', 'Quiz'));

  const openings: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    await page.keyboard.press('Escape');
    await page.getByRole('dialog').waitFor({ state: 'hidden' });
    openings.push(await timeOf(page, 'Enter', 'dialog[open] input'));
  }
  const letters: number[] = [];
  for (const letter of 'Whatisit') letters.push(await timeOf(page, letter, 'dialog[open] input'));
  await context.close();
  await stop();
  return [
    { name: 'what comes with the first card', value: fetched, unit: 'kB', goal: 60 },
    {
      name: `a card beside ${QUESTIONS} questions`,
      value: median(openings),
      unit: 'ms',
      goal: 100,
    },
    { name: 'a letter on it', value: median(letters), unit: 'ms', goal: 16 },
  ];
};
export default cards;

async function manyQuestions(): Promise<Uint8Array> {
  await startTogether();
  const { deck, keys } = openSample();
  for (let at = 0; at < QUESTIONS; at += 1) {
    const options = [{ text: 'Yes', correct: true }, { text: 'No' }];
    // The first is in sight, so what draws questions is there before the card.
    addBlock(deck, `${keys()[at === 0 ? 0 : 1]}/2`, 'mcq', {
      question: `Question ${at}?`,
      options,
    });
  }
  return deck.toPptx('en');
}

/** From the press of a key until an element is there and the page has laid itself out. */
async function timeOf(page: Page, key: string, element: string): Promise<number> {
  await page.evaluate((wanted) => {
    const { promise, resolve } = Promise.withResolvers<number>();
    Reflect.set(globalThis, 'took', promise);
    const begin = () => {
      const begun = performance.now();
      const look = () => {
        const { height = 0 } = document.querySelector(wanted)?.getBoundingClientRect() ?? {};
        if (height > 0) resolve(performance.now() - begun);
        else setTimeout(look);
      };
      setTimeout(look);
    };
    addEventListener('keydown', begin, { once: true, capture: true });
  }, element);
  await page.keyboard.press(key);
  return page.evaluate((): Promise<number> => Reflect.get(globalThis, 'took'));
}
