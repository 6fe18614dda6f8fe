import { randomInt, randomUUID } from 'node:crypto';
import * as v from 'valibot';
import {
  campaignSessions,
  type CampaignSettings,
  type CampaignSwitches,
} from '#lib/campaigns/channels.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { findGroup, membersOf } from '../groups/groups.ts';
import { findDeck } from '../revision/decks.ts';
import { dayOf, dayOfText, dayText } from '../revision/schedule.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { tellRevision } from '../revision/tellRevision.ts';

const yes = v.pipe(
  v.number(),
  v.transform((value) => value === 1),
);
const campaignRow = v.object({
  id: v.string(),
  /** Who manages it. */
  accountId: v.string(),
  groupId: v.string(),
  teamName: v.string(),
  deckId: v.string(),
  deckName: v.string(),
  name: v.string(),
  paused: yes,
  threshold: v.number(),
  sessions: v.nullable(v.pipe(v.string(), v.parseJson(), campaignSessions)),
  endsOn: v.nullable(v.string()),
  learnerPush: yes,
  autoNudge: yes,
  weeklyRecap: yes,
  createdAt: v.number(),
  launchedAt: v.nullable(v.number()),
});
export type StoredCampaign = v.InferOutput<typeof campaignRow>;

const allOf = (
  { database: { sql } }: Service,
  where: { groups?: string; deck?: string; id?: string },
) =>
  v.parse(
    v.array(campaignRow),
    // Whoever made it manages it for as long as they manage the group, and then somebody else who does.
    sql.all`SELECT c.id, (SELECT account_id FROM group_members AS m
          WHERE m.group_id = c.group_id AND role = 'admin'
          ORDER BY m.account_id <> c.account_id, m.account_id LIMIT 1) AS accountId,
        group_id AS groupId, g.name AS teamName,
        deck_id AS deckId, d.name AS deckName, c.name, paused, threshold, sessions, ends_on AS endsOn,
        learner_push AS learnerPush, auto_nudge AS autoNudge, weekly_recap AS weeklyRecap,
        c.created_at AS createdAt, launched_at AS launchedAt
      FROM campaigns AS c JOIN people_groups AS g ON g.id = group_id JOIN decks AS d ON d.id = deck_id
      WHERE (${where.id ?? null} IS NULL OR c.id = ${where.id ?? null})
        AND (${where.deck ?? null} IS NULL OR deck_id = ${where.deck ?? null})
        AND (${where.groups ?? null} IS NULL
          OR group_id IN (SELECT value FROM json_each(${where.groups ?? null})))
      ORDER BY c.created_at DESC`,
  );

/** Those of the groups that the person manages: pupils learn of none. */
export function campaignsFor(service: Service, accountId: string): StoredCampaign[] {
  const { sql } = service.database;
  const groups = sql.all`SELECT group_id AS id FROM group_members
    WHERE account_id = ${accountId} AND role = 'admin'`.map(({ id }) => String(id));
  return allOf(service, { groups: JSON.stringify(groups) });
}

export const findCampaign = (
  service: Service,
  accountId: string,
  campaignId: string,
): StoredCampaign | undefined =>
  campaignsFor(service, accountId).find(({ id }) => id === campaignId);

export const campaignById = (service: Service, id: string): StoredCampaign | undefined =>
  allOf(service, { id })[0];

export type Status = 'draft' | 'active' | 'paused' | 'ended';

export function statusOf(service: Service, campaign: StoredCampaign): Status {
  const today = dayText(dayOf(service.clock.now(), zoneOfAccount(service, campaign.accountId)));
  if (campaign.endsOn !== null && campaign.endsOn < today) return 'ended';
  if (campaign.launchedAt === null) return 'draft';
  return campaign.paused ? 'paused' : 'active';
}

const goesOn = (service: Service, campaign: StoredCampaign) =>
  statusOf(service, campaign) !== 'ended';

/** Today, as days are counted where the campaign is managed; of one that has ended its last day. */
export function latestDay(service: Service, { accountId, endsOn }: StoredCampaign): number {
  const today = dayOf(service.clock.now(), zoneOfAccount(service, accountId));
  return endsOn === null ? today : Math.min(today, dayOfText(endsOn));
}

/** The one that uses a deck now; after its last day the deck is free. */
export const campaignOfDeck = (service: Service, deck: string): string | undefined =>
  allOf(service, { deck }).find((one) => goesOn(service, one))?.id;

export const usesGroup = (service: Service, groupId: string): boolean =>
  allOf(service, { groups: JSON.stringify([groupId]) }).some((one) => goesOn(service, one));

export function makeCampaign(
  service: Service,
  accountId: string,
  {
    deckId,
    groupId,
    ...wanted
  }: CampaignSettings & CampaignSwitches & { deckId: string; groupId: string },
): { id: string } | Refusal {
  const group = findGroup(service, accountId, groupId);
  if (group?.role !== 'admin') return notFound('group');
  if (!findDeck(service, accountId, deckId)) return notFound('deck');
  if (campaignOfDeck(service, deckId) !== undefined)
    return refuse(409, 'The deck belongs to a campaign already.', { reason: 'deck_in_use' });
  const id = randomUUID();
  const { name, threshold, sessions, endsOn, learnerPush, autoNudge, weeklyRecap } = wanted;
  const { database, clock } = service;
  database.transaction(() => {
    database.sql
      .run`INSERT INTO campaigns VALUES (${id}, ${accountId}, ${groupId}, ${deckId}, ${name},
      0, ${threshold}, ${sessions && JSON.stringify(sessions)}, ${endsOn}, ${Number(learnerPush)},
      ${Number(autoNudge)}, ${Number(weeklyRecap)}, ${clock.next()}, NULL)`;
    tellCampaign(service, id);
    tellRevision(service, accountId, deckId);
  });
  return { id };
}

/** The group's members without those who manage it; the first time begins the campaign. Who was away gets their old pseudonym. */
export function enrol(service: Service, campaign: StoredCampaign): { enrolled: number } {
  const { database, clock } = service;
  const { id, groupId, deckId } = campaign;
  const known = new Set(peopleOf(service, id).map(({ accountId }) => accountId));
  const pupils = membersOf(service, groupId).filter((one) => one.role === 'member');
  const fresh = pupils.filter((one) => !known.has(one.id));
  database.transaction(() => {
    const { sql } = database;
    const taken = new Set(
      sql.all`SELECT pseudonym FROM campaign_people WHERE campaign_id = ${id}`.map((row) =>
        String(row['pseudonym']),
      ),
    );
    for (const pupil of fresh) {
      const pseudonym = newPseudonym(taken);
      taken.add(pseudonym);
      sql.run`INSERT INTO campaign_people
        VALUES (${id}, ${pupil.id}, ${pseudonym}, ${clock.now()}, NULL, NULL)
        ON CONFLICT DO UPDATE SET left_at = NULL`;
      sql.run`INSERT OR IGNORE INTO deck_readers VALUES (${deckId}, ${pupil.id})`;
      tellRevision(service, pupil.id);
    }
    sql.run`UPDATE campaigns SET launched_at = coalesce(launched_at, ${clock.now()}) WHERE id = ${id}`;
    tellCampaign(service, id);
  });
  return { enrolled: fresh.length };
}

/** Whoever leaves the group, or manages it from now on, takes part no longer. What they have learnt stays theirs. */
export function leaveCampaigns(service: Service, groupId: string, accountId: string): void {
  const { sql } = service.database;
  for (const campaign of allOf(service, { groups: JSON.stringify([groupId]) })) {
    if (!goesOn(service, campaign)) continue;
    const left = sql.all`UPDATE campaign_people SET left_at = ${service.clock.now()}
      WHERE campaign_id = ${campaign.id} AND account_id = ${accountId} AND left_at IS NULL
      RETURNING account_id`;
    if (left.length === 0) continue;
    takeDeckBack(service, campaign, [accountId]);
    tellCampaign(service, campaign.id);
  }
}

/** The deck is no longer among the cards of these people, unless another campaign has given it to them since. */
export function takeDeckBack(
  service: Service,
  { deckId }: StoredCampaign,
  people: readonly string[],
): void {
  const next = campaignOfDeck(service, deckId);
  const kept = new Set(
    next === undefined ? [] : peopleOf(service, next).map((one) => one.accountId),
  );
  for (const accountId of people) {
    if (kept.has(accountId)) continue;
    service.database.sql.run`DELETE FROM deck_readers
      WHERE deck_id = ${deckId} AND account_id = ${accountId}`;
    tellRevision(service, accountId);
  }
}

/** Without letters and digits that look alike. */
const SIGNS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

function newPseudonym(taken: ReadonlySet<string>): string {
  const signs = Array.from({ length: 4 }, () => SIGNS[randomInt(SIGNS.length)]);
  const pseudonym = `P-${signs.join('')}`;
  return taken.has(pseudonym) ? newPseudonym(taken) : pseudonym;
}

const peopleRows = v.array(
  v.object({
    accountId: v.string(),
    pseudonym: v.string(),
    joinedAt: v.number(),
    nudgedAt: v.nullable(v.number()),
  }),
);
export type Participant = v.InferOutput<typeof peopleRows>[number];

/** For the service alone: pages get the pseudonyms. */
export const peopleOf = ({ database: { sql } }: Service, campaignId: string): Participant[] =>
  v.parse(
    peopleRows,
    sql.all`SELECT account_id AS accountId, pseudonym, joined_at AS joinedAt, nudged_at AS nudgedAt
      FROM campaign_people WHERE campaign_id = ${campaignId} AND left_at IS NULL
      ORDER BY pseudonym`,
  );

export function updateCampaign(
  service: Service,
  { id }: StoredCampaign,
  { name, threshold, sessions, endsOn }: CampaignSettings,
): void {
  service.database.transaction(() => {
    service.database.sql.run`UPDATE campaigns SET name = ${name}, threshold = ${threshold},
      sessions = ${sessions && JSON.stringify(sessions)}, ends_on = ${endsOn} WHERE id = ${id}`;
    tellCampaign(service, id);
  });
}

export function setPaused(service: Service, { id }: StoredCampaign, paused: boolean): void {
  service.database.transaction(() => {
    service.database.sql.run`UPDATE campaigns SET paused = ${Number(paused)} WHERE id = ${id}`;
    tellCampaign(service, id);
  });
}

export function setSwitches(
  service: Service,
  campaign: StoredCampaign,
  changed: Partial<CampaignSwitches>,
): CampaignSwitches {
  const { learnerPush, autoNudge, weeklyRecap } = { ...campaign, ...changed };
  service.database.transaction(() => {
    service.database.sql.run`UPDATE campaigns SET learner_push = ${Number(learnerPush)},
      auto_nudge = ${Number(autoNudge)}, weekly_recap = ${Number(weeklyRecap)}
      WHERE id = ${campaign.id}`;
    tellCampaign(service, campaign.id);
  });
  return { learnerPush, autoNudge, weeklyRecap };
}

/** Whoever manages the group has it on their pages. */
export function tellCampaign(service: Service, campaignId: string): void {
  const campaign = campaignById(service, campaignId);
  const admins = membersOf(service, campaign?.groupId ?? '').filter(({ role }) => role === 'admin');
  for (const { id } of admins) service.events.note(id, 'campaign.changed', { campaignId });
}
