import { loadNewCampaign } from '#lib/campaigns/loadCampaignForms.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadNewCampaign;
