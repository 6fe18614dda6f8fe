import * as v from 'valibot';
import { signRecord } from '../audit/signing.ts';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import { dayOf, startOfDay } from '../revision/schedule.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { peopleOf, type StoredCampaign } from './campaigns.ts';
import { answersOf, figuresOf, recallIn, type GroupAnswer } from './figures.ts';
import { scoresInTests } from './handedTests.ts';

/** How a group revises, person by person under pseudonyms, signed. */
export function campaignAudit(service: Service, campaign: StoredCampaign): object {
  const { accountId, id, name, teamName, deckName, threshold, launchedAt, endsOn } = campaign;
  const figures = figuresOf(service, campaign);
  const { withheld } = figures;
  const answers = answersOf(service, campaign);
  const byPerson = Map.groupBy(answers, (answer) => answer.accountId);
  const zone = zoneOfAccount(service, accountId);
  const scores = scoresInTests(service, id);
  const participants = peopleOf(service, id).map((person) => {
    const own = withheld ? undefined : (byPerson.get(person.accountId) ?? []);
    const last = own?.at(-1);
    return {
      pseudonym: person.pseudonym,
      joinedAt: iso(startOfDay(dayOf(person.joinedAt, zone), zone)),
      answers: own?.length ?? null,
      right: own ? rightIn(own) : null,
      recall: own ? recallIn(own) : null,
      lastAnswerAt: last ? iso(startOfDay(last.day, zone)) : null,
      test: (own && scores.get(person.accountId)) ?? null,
    };
  });
  const first = dayOf(launchedAt ?? 0, zone);
  const weeks = withheld
    ? []
    : [...Map.groupBy(answers, ({ day }) => Math.floor((day - first) / 7))];
  return signRecord(
    service,
    {
      id,
      name,
      teamName,
      deckName,
      threshold,
      launchedAt: iso(launchedAt),
      endsOn,
      withheld,
      participants,
      weeks: weeks
        .toSorted(([one], [other]) => one - other)
        .map(([week, own]) => ({ week, answers: own.length, right: rightIn(own) })),
    },
    {
      participants: figures.participants,
      retention: figures.retention,
      adherence: figures.adherence,
      atRisk: withheld ? null : figures.atRisk.length,
      dueCards: withheld ? null : dueCards(service, campaign, dayOf(service.clock.now(), zone)),
    },
  );
}

const rightIn = (answers: readonly GroupAnswer[]) =>
  answers.filter(({ correct }) => correct === 1).length;

const dueCards = (
  { database: { sql } }: Service,
  { id, deckId }: StoredCampaign,
  today: number,
): number =>
  v.parse(
    v.object({ count: v.number() }),
    sql.get`SELECT count(*) AS count FROM campaign_people AS p
      JOIN card_schedules AS s ON s.account_id = p.account_id
      JOIN deck_cards AS c ON c.id = s.card_id
      WHERE p.campaign_id = ${id} AND c.deck_id = ${deckId} AND due_day <= ${today}`,
  ).count;
