import { loadCampaignsPage } from '#lib/campaigns/loadCampaignsPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadCampaignsPage;
