import type { Browser } from 'playwright';
import { begin } from '../e2e/conversation.ts';
import { watchRows } from '../e2e/rowMoves.ts';
import type { Figure, Topic } from './figures.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const MINUTE = 60_000;
/** What is left of a window of 800 pixels between the title and the composer. */
const ROOM = 640;

/** How still a conversation stands for whoever follows an agent in it, at human pace. */
const followed: Topic = async (browser) => {
  const dovrane = await startSignedInService(browser, { instant: false });
  const [lesson, long] = await Promise.all([
    follow(browser, dovrane, 'lesson'),
    follow(browser, dovrane, 'long'),
  ]);
  await dovrane.stop();
  return [
    { name: 'rows that move while a lesson is planned', value: lesson.moves, unit: '', goal: 0 },
    { name: 'rows that move during long work', value: long.moves, unit: '', goal: 45 },
    { name: 'question, work and answer then take', value: long.height, unit: 'px', goal: ROOM },
  ] satisfies Figure[];
};
export default followed;

async function follow(browser: Browser, { address, session }: SignedInService, scenario: string) {
  const context = await browser.newContext({
    ...session,
    baseURL: address,
    viewport: { width: 1280, height: 800 },
  });
  const page = await context.newPage();
  await begin(page, `/play ${scenario} the tides`);
  const rows = page.locator('[data-feed]');
  await rows.first().waitFor();
  const moves = await watchRows(page);
  await page.getByRole('button', { name: 'Copy the answer' }).waitFor({ timeout: 2 * MINUTE });
  const { count } = await moves();
  const places = await rows.evaluateAll((all) => all.map((row) => row.getBoundingClientRect()));
  await context.close();
  const height = (places.at(-1)?.bottom ?? 0) - (places[0]?.top ?? 0);
  return { moves: count, height };
}
