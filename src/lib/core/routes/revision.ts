import { withQuery } from './address.ts';

export const revisionHref = () => '/revision';
export const revisionDeckHref = (deckId: string) => withQuery(revisionHref(), { deck: deckId });
export const retentionHref = () => '/revision/retention';
export const checkpointsHref = () => '/revision/checkpoints';

export const campaignsHref = () => '/revision/campaigns';
export const campaignHref = (campaignId: string) =>
  `${campaignsHref()}/${encodeURIComponent(campaignId)}`;
export const newCampaignHref = () => '/revision/campaigns/new';
