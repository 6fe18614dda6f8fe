import { cardContents, type CardContents } from '@dovrane/engines/lessons/cards/card.ts';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import * as v from 'valibot';
import type { Service } from '../common/service.ts';

export interface AskedAndAnswered {
  question: string;
  answer: string;
}

const contentRows = v.array(
  v.object({ contents: v.pipe(v.string(), v.parseJson(), cardContents) }),
);

/** The cards that somebody has answered wrongly since an instant, the last one first. */
export const missedSince = (
  { database: { sql } }: Service,
  accountId: string,
  since: number,
): AskedAndAnswered[] =>
  v
    .parse(
      contentRows,
      sql.all`SELECT contents FROM card_answers JOIN deck_cards ON deck_cards.id = card_id
        WHERE account_id = ${accountId} AND at >= ${since} AND correct = 0
        GROUP BY card_id ORDER BY max(at) DESC`,
    )
    .map(({ contents }) => solved(contents));

/** Some of the cards that somebody revises, drawn by lot. */
export const drawnCards = (
  { database: { sql } }: Service,
  accountId: string,
  count: number,
): AskedAndAnswered[] =>
  v
    .parse(
      contentRows,
      sql.all`SELECT contents FROM deck_cards
        WHERE deck_id IN (SELECT id FROM decks WHERE account_id = ${accountId})
          OR deck_id IN (SELECT deck_id FROM deck_readers WHERE account_id = ${accountId})
        ORDER BY random() LIMIT ${count}`,
    )
    .map(({ contents }) => solved(contents));

/** When somebody last revised each deck, by its id. */
export const lastRevised = (
  { database: { sql } }: Service,
  accountId: string,
): Map<string, number> =>
  new Map(
    sql.all`SELECT deck_id AS id, max(at) AS at FROM card_answers
      WHERE account_id = ${accountId} GROUP BY deck_id`.map(({ id, at }) => [
      String(id),
      Number(at),
    ]),
  );

function solved(card: CardContents): AskedAndAnswered {
  const among = givenWith(card)
    .map((all) => all.toSorted((one, other) => one.localeCompare(other)).join(', '))
    .join(' – ');
  const question = plainFront(card.front);
  return { question: among ? `${question} (${among})` : question, answer: solutionOf(card) };
}

/** What has to be put in order, or together: nobody could answer without it. */
function givenWith(card: CardContents): readonly string[][] {
  if (card.kind === 'sequence') return [card.body.items];
  if (card.kind !== 'matching') return [];
  return [card.body.pairs.map(({ left }) => left), card.body.pairs.map(({ right }) => right)];
}

function solutionOf(card: CardContents): string {
  switch (card.kind) {
    case 'basic':
      return card.back;
    case 'cloze':
      return card.body.blanks.map(({ answers }) => answers[0]).join(' · ');
    case 'mcq':
      return card.body.choices.flatMap(({ text, correct }) => (correct ? text : [])).join(' · ');
    case 'matching':
      return card.body.pairs.map(({ left, right }) => `${left} – ${right}`).join(' · ');
    case 'sequence':
      return card.body.items.join(' → ');
  }
}
