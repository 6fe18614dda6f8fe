import * as v from 'valibot';
import { campaignRoutes, campaignSessions } from '#lib/campaigns/channels.ts';
import { cadenceProblem } from '#lib/core/cron/cronRules.ts';
import { iso } from '../common/clock.ts';
import { answerChannels, endpoint, reply, type Reply } from '../common/endpoints.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { openImpactsOf } from '../revision/deckImpacts.ts';
import { retargetForAll } from './retarget.ts';
import { campaignAudit } from './campaignAudit.ts';
import {
  campaignsFor,
  enrol,
  findCampaign,
  makeCampaign,
  setPaused,
  setSwitches,
  statusOf,
  updateCampaign,
  type StoredCampaign,
} from './campaigns.ts';
import { figuresOf } from './figures.ts';
import { handedTests, handTest } from './handedTests.ts';
import { nudge, planMornings } from './nudges.ts';
import { playUntilNow } from './playClass.ts';
import { journalOf, reveal } from './reveals.ts';
import { nextSession, planSessions } from './sessions.ts';

const switches = {
  learnerPush: v.boolean(),
  autoNudge: v.boolean(),
  weeklyRecap: v.boolean(),
};
const settings = {
  name: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(200)),
  threshold: v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(100)),
  sessions: v.nullable(
    v.pipe(
      v.omit(campaignSessions, ['nextSessionAt']),
      v.check(({ cron }) => cadenceProblem(cron) === null, 'A cron rule'),
    ),
  ),
  endsOn: v.nullable(v.pipe(v.string(), v.isoDate())),
};

interface Asked {
  service: Service;
  account: { id: string };
  params: { campaignId: string };
}

/** Whoever manages the group may look on. */
function looking<Answer>(
  { service, account, params }: Asked,
  act: (campaign: StoredCampaign) => Answer | Refusal,
): Reply<Answer> | Refusal {
  const campaign = findCampaign(service, account.id, params.campaignId);
  if (!campaign) return notFound('campaign');
  playUntilNow(service, campaign.groupId);
  const answer = act(campaign);
  return isRefusal(answer) ? answer : reply(answer);
}

const isRefusal = (answer: unknown): answer is Refusal =>
  typeof answer === 'object' && answer !== null && 'ok' in answer && answer.ok === false;

/** Only who made it changes it. */
const managing = <Answer>(asked: Asked, act: (campaign: StoredCampaign) => Answer | Refusal) =>
  looking(asked, (campaign) =>
    campaign.accountId === asked.account.id
      ? act(campaign)
      : refuse(403, 'Only who made the campaign may do that.'),
  );

/** What can be done only until its last day is over. */
const running = <Answer>(asked: Asked, act: (campaign: StoredCampaign) => Answer | Refusal) =>
  managing(asked, (campaign) =>
    statusOf(asked.service, campaign) === 'ended' ? refuse(409, 'It has ended.') : act(campaign),
  );

function wire(service: Service, campaign: StoredCampaign, reader: string) {
  const next = nextSession(service, campaign);
  const { accountId, launchedAt, createdAt, sessions, paused: _, ...own } = campaign;
  return {
    ...own,
    mine: accountId === reader,
    status: statusOf(service, campaign),
    createdAt: iso(createdAt),
    launchedAt: iso(launchedAt),
    sessions: sessions && { ...sessions, nextSessionAt: iso(next) },
    // Only whose cards they are decides on them.
    impacts: accountId === reader ? openImpactsOf(service, campaign.deckId) : [],
  };
}

export const campaignChannels = answerChannels(campaignRoutes, {
  'campaigns:list': endpoint({
    handle: ({ service, account }) =>
      reply(
        campaignsFor(service, account.id).map((campaign) => {
          playUntilNow(service, campaign.groupId);
          const { trajectory, atRisk, ...figures } = figuresOf(service, campaign);
          return {
            ...wire(service, campaign, account.id),
            participants: figures.participants,
            withheld: figures.withheld,
            retention: figures.retention,
            adherence: figures.adherence,
            atRisk: atRisk.length,
            weeks: trajectory.map(({ reviews, recalled }) => ({ reviews, recalled })),
          };
        }),
      ),
  }),
  'campaigns:create': endpoint({
    body: v.object({ ...settings, ...switches, deckId: v.string(), groupId: v.string() }),
    handle({ service, account, body }) {
      const made = makeCampaign(service, account.id, body);
      return isRefusal(made) ? made : reply(made, { status: 201 });
    },
  }),
  'campaigns:update': endpoint({
    body: v.object(settings),
    handle: ({ service, body, ...asked }) =>
      running({ service, ...asked }, (campaign) => {
        updateCampaign(service, campaign, body);
        planSessions(service, campaign.id);
        return {};
      }),
  }),
  'campaigns:dashboard': endpoint({
    handle: (asked) =>
      looking(asked, (campaign) => {
        const figures = figuresOf(asked.service, campaign);
        const { retention } = figures;
        return {
          ...wire(asked.service, campaign, asked.account.id),
          ...figures,
          gap: retention === null ? null : retention - campaign.threshold,
        };
      }),
  }),
  'campaigns:reveals': endpoint({
    handle: (asked) =>
      looking(asked, (campaign) => journalOf(asked.service, campaign, asked.account.id)),
  }),
  'campaigns:checkpoints': endpoint({
    handle: (asked) => looking(asked, (campaign) => handedTests(asked.service, campaign)),
  }),
  'campaigns:audit': endpoint({
    handle: (asked) => looking(asked, (campaign) => campaignAudit(asked.service, campaign)),
  }),
  'campaigns:setPaused': endpoint({
    body: v.object({ paused: v.boolean() }),
    handle: ({ body, ...asked }) =>
      running(asked, (campaign) => {
        setPaused(asked.service, campaign, body.paused);
        return {};
      }),
  }),
  'campaigns:enrol': endpoint({
    handle: (asked) =>
      running(asked, (campaign) => {
        const answer = enrol(asked.service, campaign);
        planSessions(asked.service, campaign.id);
        planMornings(asked.service, campaign);
        return answer;
      }),
  }),
  'campaigns:reveal': endpoint({
    body: v.object({
      pseudonym: v.string(),
      reason: v.pipe(v.string(), v.trim(), v.minLength(10), v.maxLength(500)),
    }),
    handle: ({ body, ...asked }) =>
      managing(asked, (campaign) => reveal(asked.service, campaign, asked.account.id, body)),
  }),
  'campaigns:createCheckpoint': endpoint({
    handle: (asked) => running(asked, (campaign) => handTest(asked.service, campaign)),
  }),
  'campaigns:nudge': endpoint({
    body: v.object({ pseudonym: v.string() }),
    handle: ({ body, ...asked }) =>
      managing(asked, (campaign) =>
        statusOf(asked.service, campaign) === 'active'
          ? nudge(asked.service, campaign, body.pseudonym)
          : refuse(409, 'The campaign is not on its way.'),
      ),
  }),
  'campaigns:retarget': endpoint({
    body: v.object({ front: v.string() }),
    handle: ({ body, ...asked }) =>
      running(asked, (campaign) => ({
        retargeted: retargetForAll(asked.service, campaign, body.front),
      })),
  }),
  'campaigns:notifications': endpoint({
    body: v.partial(v.object(switches)),
    handle: ({ body, ...asked }) =>
      running(asked, (campaign) => {
        const given = Object.entries(body).filter(([, value]) => value !== undefined);
        return setSwitches(asked.service, campaign, Object.fromEntries(given));
      }),
  }),
});
