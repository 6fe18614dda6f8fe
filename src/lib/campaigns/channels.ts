import * as v from 'valibot';
import { instant } from '#lib/bridge/channels/members.ts';
import { route } from '#lib/bridge/channels/route.ts';
import { auditRecord } from '#lib/audit/auditRecord.ts';
import {
  campaignCheckpoints,
  campaignDashboard,
  campaignList,
  revealJournal,
  type CampaignSessions,
} from './records.ts';

export { CAMPAIGN_STATUSES, campaignSessions } from './records.ts';

const reads =
  <Schema extends v.GenericSchema>(schema: Schema) =>
  (answer: unknown): v.InferOutput<Schema> =>
    v.parse(schema, answer);

interface OfCampaign {
  campaignId: string;
}

export interface CampaignSwitches {
  /** Pupils hear of their sessions. */
  learnerPush: boolean;
  /** Whoever falls behind is reminded by itself. */
  autoNudge: boolean;
  /** Who manages the campaign hears each Monday how it went. */
  weeklyRecap: boolean;
}

export interface CampaignSettings {
  name: string;
  threshold: number;
  sessions: Omit<CampaignSessions, 'nextSessionAt'> | null;
  endsOn: string | null;
}

interface NewCampaign extends CampaignSettings, CampaignSwitches {
  deckId: string;
  groupId: string;
}

/** The campaign stands in the address. */
const ownBody = (payload: OfCampaign) => ({ ...payload, campaignId: undefined });

export const campaignRoutes = {
  'campaigns:list': route<object, unknown>()({
    method: 'GET',
    address: '/v1/campaigns',
    transform: reads(campaignList),
  }),
  'campaigns:create': route<NewCampaign, { id: string }>()({
    method: 'POST',
    address: '/v1/campaigns',
    body: (campaign) => campaign,
  }),
  'campaigns:update': route<OfCampaign & CampaignSettings, object>()({
    method: 'PATCH',
    address: '/v1/campaigns/:campaignId',
    body: ownBody,
  }),
  'campaigns:dashboard': route<OfCampaign, unknown>()({
    method: 'GET',
    address: '/v1/campaigns/:campaignId/dashboard',
    transform: reads(campaignDashboard),
  }),
  'campaigns:reveals': route<OfCampaign, unknown>()({
    method: 'GET',
    address: '/v1/campaigns/:campaignId/reveals',
    transform: reads(revealJournal),
  }),
  'campaigns:checkpoints': route<OfCampaign, unknown>()({
    method: 'GET',
    address: '/v1/campaigns/:campaignId/checkpoints',
    transform: reads(campaignCheckpoints),
  }),
  'campaigns:audit': route<OfCampaign, unknown>()({
    method: 'GET',
    address: '/v1/campaigns/:campaignId/audit',
    transform: reads(auditRecord),
  }),
  'campaigns:setPaused': route<OfCampaign & { paused: boolean }, object>()({
    method: 'POST',
    address: '/v1/campaigns/:campaignId/pause',
    body: ownBody,
  }),
  'campaigns:enrol': route<OfCampaign, { enrolled: number }>()({
    method: 'POST',
    address: '/v1/campaigns/:campaignId/enrol',
  }),
  'campaigns:reveal': route<
    OfCampaign & { pseudonym: string; reason: string },
    { pseudonym: string; displayName: string | null; email: string | null }
  >()({
    method: 'POST',
    address: '/v1/campaigns/:campaignId/reveals',
    body: ownBody,
  }),
  'campaigns:createCheckpoint': route<OfCampaign, object>()({
    method: 'POST',
    address: '/v1/campaigns/:campaignId/checkpoints',
  }),
  'campaigns:nudge': route<OfCampaign & { pseudonym: string }, unknown>()({
    method: 'POST',
    address: '/v1/campaigns/:campaignId/nudges',
    body: ownBody,
    transform: reads(v.object({ nudgedAt: instant })),
  }),
  'campaigns:retarget': route<OfCampaign & { front: string }, { retargeted: number }>()({
    method: 'POST',
    address: '/v1/campaigns/:campaignId/retarget',
    body: ownBody,
  }),
  'campaigns:notifications': route<OfCampaign & Partial<CampaignSwitches>, CampaignSwitches>()({
    method: 'PATCH',
    address: '/v1/campaigns/:campaignId/notifications',
    body: ownBody,
  }),
};
