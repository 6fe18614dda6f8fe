import * as v from 'valibot';
import { aboutSchema, liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_CAMPAIGNS, depCampaign } from '#lib/core/loadKeys.ts';

export const campaignEvents = {
  /** What somebody set, who takes part, a pseudonym that was lifted, a test that was handed out. */
  'campaign.changed': liveEvent({
    schema: v.object({ campaignId: aboutSchema }),
    stale: ({ campaignId }) => [DEP_CAMPAIGNS, depCampaign(campaignId)],
  }),
};
