import type { Locale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { words } from '../area/words.ts';
import type { Service } from '../common/service.ts';
import { makeGroup, putMember } from '../groups/groups.ts';
import { storeAnswer } from '../revision/answers.ts';
import { decksOf } from '../revision/decks.ts';
import { dayOf, recallOn, startOfDay } from '../revision/schedule.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { campaignById, enrol, makeCampaign } from './campaigns.ts';
import { handTest } from './handedTests.ts';
import { planMornings } from './nudges.ts';
import { playTests } from './playTest.ts';
import { planSessions } from './sessions.ts';

// A class whose pupils the service plays, so that somebody who is new here sees a campaign on its way. Each has a diligence and a
// memory of their own, and answers as everybody does, by the service's clock.

const DAY = 24 * 60 * 60 * 1000;
const WEEKS = 6;
const NEW_A_DAY = 5;

const PUPILS = [
  'Mila Berg',
  'Noah Keller',
  'Lina Rossi',
  'Jonas Weber',
  'Zoé Martin',
  'Elias Novak',
  'Sara Costa',
  'Luca Moretti',
  'Emma Dubois',
  'Finn Larsen',
  'Inés Vega',
  'Tomás Reis',
  'Aylin Demir',
  'Oskar Lind',
];
const CLASS = words(
  'Classe de 5e B',
  'Class 7b',
  'Klasse 7b',
  'Classe 2ª B',
  'Clase 1.º B',
  'Turma 7.º B',
);
const NAME = words(
  'Révision d’automne',
  'Autumn revision',
  'Herbstwiederholung',
  'Ripasso d’autunno',
  'Repaso de otoño',
  'Revisão de outono',
);

/** Chance that a pupil brings along, from 0 to 1: the same each time, so that a day is played once. */
export function chanceOf(...of: (string | number)[]): number {
  let mixed = 0x811c9dc5;
  for (const sign of of.join(' ')) {
    mixed = Math.imul(mixed ^ (sign.codePointAt(0) ?? 0), 0x01000193);
  }
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0x85ebca6b);
  return ((mixed ^ (mixed >>> 13)) >>> 0) / 2 ** 32;
}

/** In a new account. What the pupils did is played when somebody looks. */
export function makeClass(service: Service, accountId: string, locale: Locale): void {
  const group = makeGroup(service, accountId, CLASS[locale]);
  for (const name of PUPILS) {
    const { id: userId } = service.accounts.play(name, locale);
    putMember(service, accountId, group.id, { userId, role: 'member' });
  }
  const [deck] = decksOf(service, accountId);
  if (!deck) return;
  const made = makeCampaign(service, accountId, {
    deckId: deck.id,
    groupId: group.id,
    name: NAME[locale],
    threshold: 70,
    sessions: { cron: '30 8 * * 1', tz: zoneOfAccount(service, accountId), everyWeeks: 1 },
    endsOn: null,
    learnerPush: true,
    autoNudge: false,
    weeklyRecap: false,
  });
  if ('ok' in made) return;
  const begun = service.clock.now() - WEEKS * 7 * DAY + DAY;
  const then: Service = { ...service, clock: { ...service.clock, now: () => begun } };
  const campaign = campaignById(service, made.id);
  if (!campaign) return;
  enrol(then, campaign);
  const later = () => begun + (WEEKS - 2) * 7 * DAY;
  handTest({ ...service, clock: { ...service.clock, now: later, next: later } }, campaign);
  service.database.sql.run`INSERT INTO played_classes VALUES (${group.id}, ${begun})`;
  planSessions(service, made.id);
  planMornings(service, campaign);
}

const cardRows = v.array(
  v.object({
    id: v.string(),
    deckId: v.string(),
    state: v.nullable(v.string()),
    dueDay: v.nullable(v.number()),
  }),
);

/** What the pupils of a group have done since somebody looked last. */
export function playUntilNow(service: Service, groupId: string): void {
  const { database, clock } = service;
  const { sql } = database;
  const row = sql.get`SELECT played_until AS until FROM played_classes WHERE group_id = ${groupId}`;
  const until = Number(row?.['until'] ?? Infinity);
  if (clock.now() - until < DAY) return;
  const pupils = sql.all`SELECT account_id AS id FROM group_members
    JOIN accounts ON accounts.id = account_id
    WHERE group_id = ${groupId} AND email LIKE '%@' ORDER BY accounts.created_at, id`;
  database.transaction(() => {
    for (const [place, { id }] of pupils.entries()) {
      for (let at = until; at + DAY <= clock.now(); at += DAY)
        playDay(service, String(id), place, at);
    }
    const days = Math.floor((clock.now() - until) / DAY);
    sql.run`UPDATE played_classes SET played_until = ${until + days * DAY} WHERE group_id = ${groupId}`;
  });
}

function playDay(service: Service, accountId: string, place: number, from: number): void {
  const zone = zoneOfAccount(service, accountId);
  const day = dayOf(from, zone);
  const diligence = 0.35 + 0.6 * chanceOf('diligence', place);
  const memory = 0.45 + 0.55 * chanceOf('memory', place);
  if (chanceOf('comes', place, day) > diligence) return;
  // In the afternoon or evening; on the first day, not before they have begun.
  const hour = 14 + 7 * chanceOf('hour', place, day);
  const begin = Math.max(from, startOfDay(day, zone) + Math.floor(hour * 60) * 60_000);
  const cards = v.parse(
    cardRows,
    service.database.sql.all`SELECT c.id, c.deck_id AS deckId, s.state, s.due_day AS dueDay
      FROM deck_readers AS r JOIN deck_cards AS c ON c.deck_id = r.deck_id
      LEFT JOIN card_schedules AS s ON s.card_id = c.learnt_as AND s.account_id = ${accountId}
      WHERE r.account_id = ${accountId} ORDER BY c.place`,
  );
  const due = cards.filter(({ dueDay }) => dueDay !== null && dueDay <= day);
  const fresh = cards.filter(({ dueDay }) => dueDay === null).slice(0, NEW_A_DAY);
  for (const [at, card] of [...due, ...fresh].entries()) {
    const known = card.state === null ? 0.5 : (recallOn(card.state, day) ?? 0.5);
    const correct = chanceOf('knows', place, day, card.id) < known * (0.55 + 0.45 * memory);
    const given = { rating: correct ? 3 : 1, verdict: { correct }, seconds: 12 } as const;
    storeAnswer(service, accountId, card, given, begin + at * 15_000);
  }
  playTests(service, accountId, begin, (id) => chanceOf('test', place, id) < 0.3 + 0.65 * memory);
}
