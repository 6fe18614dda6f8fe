import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import type { Browser, Page } from 'playwright';
import * as v from 'valibot';
import { makeDeck } from '../service/revision/decks.ts';
import { retentionReport } from '../service/revision/retention.ts';
import { dayOf, scheduleNext } from '../service/revision/schedule.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const RUNS = 9;
const CARDS = 1000;
/** Of each card. */
const ANSWERS = 100;

/** What somebody waits for who has revised for years. */
const revision: Topic = async (browser) => {
  const running = await startSignedInService(browser);
  fill(running);
  const verdict = await timeVerdicts(browser, running);
  const { service, accountId } = running;
  const reports = Array.from({ length: RUNS }, () => {
    const begun = performance.now();
    retentionReport(service, accountId, 365);
    return performance.now() - begun;
  });
  await running.stop();
  const answers = `${(CARDS * ANSWERS) / 1000},000 answers`;
  return [
    {
      name: `a verdict after ${answers} stands there within`,
      value: verdict,
      unit: 'ms',
      goal: 50,
    },
    { name: `a report over ${answers}`, value: median(reports), unit: 'ms', goal: 500 },
  ];
};
export default revision;

function fill({ service, accountId }: SignedInService): void {
  const { database, clock } = service;
  const now = clock.now();
  const today = dayOf(now, 'UTC');
  const cards = Array.from({ length: CARDS }, (_, at) => ({
    contents: v.parse(cardContents, {
      kind: 'cloze',
      front: `${at} is {{1}}`,
      body: { blanks: [{ answers: [String(at)] }] },
    }),
  }));
  const deck = { name: 'Numbers', subject: '', threadId: null, runId: null };
  const { id: deckId } = makeDeck(service, accountId, deck, cards);
  const { sql } = database;
  database.transaction(() => {
    for (const { id } of sql.all`SELECT id FROM deck_cards WHERE deck_id = ${deckId}`) {
      const cardId = String(id);
      const { state } = scheduleNext({ cardId, state: undefined }, 3, { at: now, zone: 'UTC' });
      sql.run`INSERT INTO card_schedules VALUES (${accountId}, ${cardId}, ${ANSWERS}, ${today}, ${state})`;
      for (let ago = ANSWERS; ago > 0; ago -= 1) {
        const day = today - ago * 3;
        sql.run`INSERT INTO card_answers (account_id, card_id, deck_id, at, day, correct, seconds, asked,
            due_day, stability)
          VALUES (${accountId}, ${cardId}, ${deckId}, ${now - ago * 3 * 86_400_000}, ${day},
            ${Number(ago % 10 > 0)}, 5, ${ago === ANSWERS ? 'new' : 'due'}, ${day}, 3)`;
      }
    }
  });
}

async function timeVerdicts(browser: Browser, { address, session }: SignedInService) {
  const context = await browser.newContext(session);
  const page = await context.newPage();
  await page.goto(`${address}/revision?start=1`);
  const times: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    await page.locator('main form input[type=text]').fill('1');
    times.push(await timeVerdict(page));
    await page.locator('main form button').click();
  }
  await context.close();
  return median(times);
}

/** From the key until it can be read. */
const timeVerdict = (page: Page) =>
  page.evaluate(async () => {
    const form = document.querySelector('main form');
    if (!(form instanceof HTMLFormElement)) throw new Error('No card is asked.');
    const begun = performance.now();
    const shown = new Promise<void>((resolve) => {
      new MutationObserver(() => {
        if (form.querySelector('[role=status] section')) resolve();
      }).observe(form, { childList: true, subtree: true });
    });
    form.requestSubmit();
    await shown;
    return performance.now() - begun;
  });
