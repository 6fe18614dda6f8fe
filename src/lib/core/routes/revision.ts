import { withQuery } from './address.ts';

export const revisionHref = () => '/revision';
export const revisionDeckHref = (deckId: string) => withQuery(revisionHref(), { deck: deckId });
/** Begins at once, with one deck or with whatever is due. */
export const revisionSessionHref = (deckId?: string | null) =>
  withQuery(revisionHref(), { deck: deckId, start: '1' });
/** The same with the decks that a track of a goal is about. */
export const revisionOfTrackHref = (trackId: string) =>
  withQuery(revisionHref(), { track: trackId, start: '1' });
/** The page of a deck, where its cards are read and corrected. */
export const deckHref = (deckId: string) => `${revisionHref()}/decks/${encodeURIComponent(deckId)}`;
/** How well somebody remembers, over the last 30 days or so many. */
export const retentionHref = (days?: number) =>
  withQuery('/revision/retention', { days: days === 30 ? null : days });
export const checkpointsHref = () => '/revision/checkpoints';
export const checkpointAuditHref = (checkpointId: string) =>
  `${checkpointsHref()}/${encodeURIComponent(checkpointId)}/audit`;
export const attemptHref = (attemptId: string) =>
  `${revisionHref()}/attempts/${encodeURIComponent(attemptId)}`;

export const campaignsHref = () => '/revision/campaigns';
export const campaignHref = (campaignId: string) =>
  `${campaignsHref()}/${encodeURIComponent(campaignId)}`;
export const newCampaignHref = () => '/revision/campaigns/new';
export const campaignSettingsHref = (campaignId: string) => `${campaignHref(campaignId)}/settings`;
export const campaignAuditHref = (campaignId: string) => `${campaignHref(campaignId)}/audit`;
