import type { Idea } from '#lib/ideas/channels.ts';
import type { Service } from '../common/service.ts';
import { campaignsFor, statusOf } from './campaigns.ts';
import { figuresOf } from './figures.ts';

/** Campaigns of somebody in which some fall behind without being reminded. */
export const campaignIdeas = (service: Service, accountId: string): Idea[] =>
  campaignsFor(service, accountId)
    .filter(
      (campaign) =>
        campaign.accountId === accountId &&
        !campaign.autoNudge &&
        statusOf(service, campaign) === 'active' &&
        figuresOf(service, campaign).atRisk.length > 0,
    )
    .map(({ id, name }) => ({ kind: 'nudge', key: `nudge:${id}`, campaignId: id, name }));
