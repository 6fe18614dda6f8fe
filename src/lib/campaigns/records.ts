import * as v from 'valibot';
import {
  count,
  instant,
  instantOrNull,
  numberOrNull,
  text,
  textOrNull,
  trueOnly,
} from '#lib/bridge/channels/members.ts';

const record = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.pipe(
    v.fallback(v.record(v.string(), v.unknown()), () => ({})),
    v.object(entries),
  );
const list = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.fallback(v.array(record(entries)), () => []);
const unlessFalse = v.pipe(
  v.unknown(),
  v.transform((value) => value !== false),
);

export const CAMPAIGN_STATUSES = ['draft', 'active', 'paused', 'ended'] as const;

export const campaignSessions = v.object({
  /** At one time of day, daily or on one weekday. */
  cron: v.string(),
  tz: v.string(),
  /** 2 for every other week. */
  everyWeeks: v.optional(v.number(), 1),
  nextSessionAt: v.optional(v.nullable(instantOrNull)),
});
export type CampaignSessions = v.InferOutput<typeof campaignSessions>;

/** A changed source that some of the deck's cards come from. */
const impacts = list({ id: text, title: text, cards: count });
export type CampaignImpact = v.InferOutput<typeof impacts>[number];

const shared = {
  name: text,
  /** The person manages it. */
  mine: unlessFalse,
  status: v.fallback(v.picklist(CAMPAIGN_STATUSES), 'draft'),
  /** The recall, in percent, below which somebody is at risk. */
  threshold: v.fallback(v.number(), 70),
  deckName: textOrNull,
  teamName: textOrNull,
  participants: count,
  launchedAt: instantOrNull,
  adherence: numberOrNull,
  learnerPush: unlessFalse,
  autoNudge: unlessFalse,
  weeklyRecap: unlessFalse,
  sessions: v.fallback(v.nullable(campaignSessions), null),
  /** The last day, such as 2027-01-31. */
  endsOn: textOrNull,
  /** Too few have answered for figures to say nothing of one of them. */
  withheld: trueOnly,
  impacts,
};

const campaign = record({
  id: text,
  ...shared,
  createdAt: instant,
  retention: numberOrNull,
  atRisk: count,
  unread: count,
  weeks: list({ reviews: count, recalled: count }),
});
export type Campaign = v.InferOutput<typeof campaign>;
export const campaignList = v.array(campaign);

export const campaignDashboard = record({
  ...shared,
  completion: numberOrNull,
  retention: numberOrNull,
  gap: numberOrNull,
  /** How many people remember so much: below 50, 60, 70, 80, 90 and 100 percent. */
  distribution: v.fallback(v.array(count), () => []),
  atRisk: list({
    pseudonym: text,
    recall: count,
    lastReviewAt: instantOrNull,
    nudgedAt: instantOrNull,
  }),
  weakest: list({ front: text, failRate: count, failing: count }),
  trajectory: list({ week: count, reviews: count, retention: numberOrNull }),
});
export type CampaignDashboard = v.InferOutput<typeof campaignDashboard>;
export type AtRiskParticipant = CampaignDashboard['atRisk'][number];
export type WeakCard = CampaignDashboard['weakest'][number];
export type TrajectoryWeek = CampaignDashboard['trajectory'][number];

export const revealJournal = record({
  mayReveal: trueOnly,
  entries: list({ pseudonym: text, reason: text, revealedBy: textOrNull, at: instant }),
});
export type RevealJournal = v.InferOutput<typeof revealJournal>;

export const campaignCheckpoints = list({
  id: text,
  title: text,
  itemCount: count,
  passScore: count,
  createdAt: instant,
  took: count,
  enrolled: count,
  verified: numberOrNull,
  passed: numberOrNull,
  misconceptions: list({ itemId: text, choice: text, front: text, people: count, answered: count }),
});
export type CampaignCheckpoint = v.InferOutput<typeof campaignCheckpoints>[number];
export type Misconception = CampaignCheckpoint['misconceptions'][number];
