import type { SpecTrack } from '@dovrane/engines/goals/programSpec.ts';
import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import * as v from 'valibot';
import { LEAST_POOLED } from '#lib/programs/records.ts';
import type { Service } from '../../common/service.ts';
import { dayText } from '../../revision/schedule.ts';
import type { StoredVersion } from '../stored.ts';
import type { PooledTrack } from './pooledTrack.ts';

const MOST_WEAK = 8;

const answerRows = v.array(
  v.object({
    accountId: v.string(),
    cardId: v.string(),
    day: v.pipe(v.number(), v.transform(dayText)),
    correct: v.number(),
    asked: v.string(),
  }),
);
type CardAnswer = v.InferOutput<typeof answerRows>[number];
/** By person. */
export type Answered = ReadonlyMap<string, readonly CardAnswer[]>;

/** What people of a session have answered of the cards of its programme, from when they joined until they left. */
export function answeredIn(
  { database: { sql } }: Service,
  { id, programId }: { id: string; programId: string },
): Answered {
  const answers = v.parse(
    answerRows,
    sql.all`SELECT a.account_id AS accountId, card_id AS cardId, day, correct, asked
      FROM program_enrolments AS e JOIN card_answers AS a ON a.account_id = e.account_id
      WHERE session_id = ${id} AND at >= joined_at AND (left_at IS NULL OR at <= left_at)
        AND card_id IN (SELECT learnt_as FROM program_versions AS v
          JOIN program_decks AS d ON d.version_id = v.id JOIN deck_cards AS c ON c.deck_id = d.deck_id
          WHERE program_id = ${programId})`,
  );
  return Map.groupBy(answers, ({ accountId }) => accountId);
}

type Cards = Extract<SpecTrack, { method: 'memorize' }>;

const cardRows = v.array(
  v.object({
    key: v.string(),
    id: v.string(),
    contents: v.pipe(v.string(), v.parseJson(), cardContents),
  }),
);

export function cardFigures(
  { database: { sql } }: Service,
  { items }: Cards,
  version: StoredVersion,
  tracks: readonly PooledTrack[],
  answered: Answered,
) {
  const keys = JSON.stringify(items.map(({ deckKey }) => deckKey));
  const cards = v.parse(
    cardRows,
    sql.all`SELECT key, learnt_as AS id, contents FROM program_decks AS d
      JOIN deck_cards AS c ON c.deck_id = d.deck_id
      WHERE version_id = ${version.id} AND key IN (SELECT value FROM json_each(${keys}))`,
  );
  const answers = tracks.flatMap(({ accountId }) => answered.get(accountId) ?? []);
  const byCard = Map.groupBy(answers, ({ cardId }) => cardId);
  return {
    decks: items.map(({ deckKey }) => {
      const own = cards.filter(({ key }) => key === deckKey);
      const given = own.flatMap(({ id }) => byCard.get(id) ?? []);
      const begun = new Set(given.map(({ accountId, cardId }) => `${accountId} ${cardId}`)).size;
      const all = own.length * tracks.length;
      const failed = failureRate(given);
      return {
        deckKey,
        completionShare: tracks.length < LEAST_POOLED || all === 0 ? null : begun / all,
        retention: failed === null ? null : 1 - failed,
      };
    }),
    weakestCards: cards
      .flatMap(({ id, contents: { front } }) => {
        const rate = failureRate(byCard.get(id) ?? []);
        return rate ? { front: plainFront(front), failureRate: rate } : [];
      })
      .toSorted((one, other) => other.failureRate - one.failureRate)
      .slice(0, MOST_WEAK),
  };
}

/** Only what was due tells whether it is remembered. */
function failureRate(answers: readonly CardAnswer[]): number | null {
  const due = answers.filter(({ asked }) => asked === 'due');
  const people = new Set(due.map(({ accountId }) => accountId));
  return people.size < LEAST_POOLED
    ? null
    : due.filter(({ correct }) => correct === 0).length / due.length;
}
