import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { Area } from '../area/area.ts';
import { campaignChannels } from './campaignChannels.ts';
import { campaignIdeas } from './campaignIdeas.ts';
import { campaignOfDeck, leaveCampaigns, usesGroup } from './campaigns.ts';
import { campaignMornings } from './nudges.ts';
import { makeClass } from './playClass.ts';
import { campaignSessionTimes } from './sessions.ts';
import { campaignMigrations } from './tables.ts';

/** A group revises one deck together. Whoever teaches it sees how that goes, and pseudonyms in place of people. */
export const campaignsArea: Area = {
  migrations: [campaignMigrations],
  channels: campaignChannels,
  tells: ['campaign.changed'],
  onTime: { ...campaignSessionTimes, ...campaignMornings },
  usesGroup,
  leavesGroup: leaveCampaigns,
  ideas: campaignIdeas,
  deckInUse(service, deckId) {
    const campaignId = campaignOfDeck(service, deckId);
    return campaignId === undefined ? undefined : { campaignId };
  },
  welcome: (service, { id, locale }) => makeClass(service, id, resolveLocale(locale)),
};
