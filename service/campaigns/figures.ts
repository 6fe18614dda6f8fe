import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import * as v from 'valibot';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import { dayOf, startOfDay } from '../revision/schedule.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { latestDay, peopleOf, type Participant, type StoredCampaign } from './campaigns.ts';
import { mayNudge } from './mayNudge.ts';
import { sessionsSince } from './sessions.ts';

// What a campaign says of its group. Nothing here names a person, and with fewer than five who have answered nothing is said at all:
// figures of so few tell of one of them.

/** Recall is that of so many days. */
const RECENT_DAYS = 28;
export const FEWEST = 5;
/** Before that nobody can say that somebody is at risk. */
const ENOUGH_ANSWERS = 10;
const BOUNDS = [50, 60, 70, 80, 90, 100];
const MOST_WEAK = 8;

const answerRows = v.array(
  v.object({
    accountId: v.string(),
    cardId: v.string(),
    day: v.number(),
    at: v.number(),
    correct: v.number(),
    asked: v.string(),
  }),
);
export type GroupAnswer = v.InferOutput<typeof answerRows>[number];

/** Of those who take part, from the day they joined until the last one. */
export function answersOf(service: Service, campaign: StoredCampaign): GroupAnswer[] {
  const { id, deckId, launchedAt } = campaign;
  if (launchedAt === null) return [];
  return v.parse(
    answerRows,
    service.database.sql
      .all`SELECT a.account_id AS accountId, card_id AS cardId, day, at, correct, asked
      FROM campaign_people AS p JOIN card_answers AS a ON a.account_id = p.account_id
      WHERE p.campaign_id = ${id} AND left_at IS NULL AND deck_id = ${deckId}
        AND at >= p.joined_at AND day <= ${latestDay(service, campaign)} ORDER BY a.id`,
  );
}

const percent = (share: number) => Math.round(share * 100);

/** Only what was due tells whether it is remembered. */
export function recallIn(answers: readonly GroupAnswer[]): number | null {
  const due = answers.filter(({ asked }) => asked === 'due');
  return due.length > 0
    ? percent(due.filter(({ correct }) => correct === 1).length / due.length)
    : null;
}

export interface Figures {
  participants: number;
  withheld: boolean;
  retention: number | null;
  adherence: number | null;
  completion: number | null;
  atRisk: {
    pseudonym: string;
    recall: number;
    lastReviewAt: string | null;
    nudgedAt: string | null;
  }[];
  distribution: number[];
  weakest: { front: string; failRate: number; failing: number }[];
  trajectory: { week: number; reviews: number; recalled: number; retention: number | null }[];
}

export function figuresOf(service: Service, campaign: StoredCampaign): Figures {
  const people = peopleOf(service, campaign.id);
  const answers = answersOf(service, campaign);
  const zone = zoneOfAccount(service, campaign.accountId);
  const today = latestDay(service, campaign);
  const byPerson = Map.groupBy(answers, ({ accountId }) => accountId);
  const withheld = byPerson.size < FEWEST;
  const none = { retention: null, adherence: null, completion: null };
  const empty = { atRisk: [], distribution: BOUNDS.map(() => 0), weakest: [], trajectory: [] };
  if (withheld) return { participants: people.length, withheld, ...none, ...empty };

  const isRecent = ({ day }: GroupAnswer) => day > today - RECENT_DAYS;
  const recent = answers.filter(isRecent);
  const measured = people.flatMap((person) => {
    const own = byPerson.get(person.accountId) ?? [];
    const recall = recallIn(own.filter(isRecent));
    return recall === null ? [] : [{ ...person, own, recall }];
  });
  return {
    participants: people.length,
    withheld,
    retention: recallIn(recent),
    adherence: adherenceOf(service, campaign, byPerson, people),
    completion: completionOf(service, campaign, answers, people.length),
    atRisk: measured
      .filter(({ own, recall }) => own.length >= ENOUGH_ANSWERS && recall < campaign.threshold)
      .toSorted((one, other) => one.recall - other.recall)
      .map(({ pseudonym, recall, own, nudgedAt }) => ({
        pseudonym,
        recall,
        // Who looks at the clock must not learn who has just put the phone away.
        lastReviewAt: iso(startOfDay(own.at(-1)?.day ?? 0, zone)),
        nudgedAt: mayNudge(service, nudgedAt)
          ? null
          : iso(startOfDay(dayOf(nudgedAt ?? 0, zone), zone)),
      })),
    distribution: BOUNDS.map(
      (bound, at) =>
        measured.filter(
          ({ recall }) =>
            recall >= (BOUNDS[at - 1] ?? 0) &&
            (recall < bound || (bound === 100 && recall === 100)),
        ).length,
    ),
    weakest: weakestOf(service, campaign, recent),
    trajectory: trajectoryOf(campaign, answers, today, zone),
  };
}

/** The share of sessions on whose day or the next somebody answered, of those since they joined. */
function adherenceOf(
  service: Service,
  campaign: StoredCampaign,
  byPerson: ReadonlyMap<string, readonly GroupAnswer[]>,
  people: readonly Participant[],
): number | null {
  const zone = zoneOfAccount(service, campaign.accountId);
  const days = sessionsSince(service, campaign);
  const sessions = people.flatMap(({ accountId, joinedAt }) => {
    const joined = dayOf(joinedAt, zone);
    const own = new Set(byPerson.get(accountId)?.map(({ day }) => day));
    return days.filter((day) => day >= joined).map((day) => own.has(day) || own.has(day + 1));
  });
  return sessions.length > 0 ? percent(sessions.filter(Boolean).length / sessions.length) : null;
}

function completionOf(
  { database: { sql } }: Service,
  { deckId }: StoredCampaign,
  answers: readonly GroupAnswer[],
  people: number,
): number | null {
  const cards = Number(
    sql.get`SELECT count(*) AS count FROM deck_cards WHERE deck_id = ${deckId}`?.['count'] ?? 0,
  );
  const answered = new Set(answers.map(({ accountId, cardId }) => `${accountId} ${cardId}`));
  return cards * people > 0 ? percent(answered.size / (cards * people)) : null;
}

function weakestOf(
  { database: { sql } }: Service,
  { deckId, threshold }: StoredCampaign,
  recent: readonly GroupAnswer[],
): Figures['weakest'] {
  const fronts = new Map(
    sql.all`SELECT id, contents FROM deck_cards WHERE deck_id = ${deckId}`.map((row) => {
      const { front } = v.parse(v.pipe(v.string(), v.parseJson(), cardContents), row['contents']);
      return [String(row['id']), plainFront(front)];
    }),
  );
  // Cards that ask the same are one for whoever looks on.
  return [
    ...Map.groupBy(
      recent.filter(({ asked }) => asked === 'due'),
      ({ cardId }) => fronts.get(cardId),
    ),
  ]
    .flatMap(([front, answers]) => {
      const wrong = answers.filter(({ correct }) => correct === 0);
      if (front === undefined || wrong.length === 0) return [];
      const byPerson = [...Map.groupBy(answers, ({ accountId }) => accountId).values()];
      const failing = byPerson.filter((own) => (recallIn(own) ?? 100) < threshold).length;
      return [{ front, failRate: wrong.length / answers.length, failing }];
    })
    .toSorted((one, other) => other.failRate - one.failRate)
    .slice(0, MOST_WEAK);
}

function trajectoryOf(
  { launchedAt }: StoredCampaign,
  answers: readonly GroupAnswer[],
  today: number,
  zone: string,
): Figures['trajectory'] {
  if (launchedAt === null) return [];
  const first = dayOf(launchedAt, zone);
  return Array.from({ length: Math.floor((today - first) / 7) + 1 }, (_, week) => {
    const own = answers.filter(({ day }) => Math.floor((day - first) / 7) === week);
    const recalled = own.filter(({ correct }) => correct === 1).length;
    return { week, reviews: own.length, recalled, retention: recallIn(own) };
  });
}
