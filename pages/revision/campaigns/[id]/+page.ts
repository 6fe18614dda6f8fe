import { loadCampaignDashboard } from '#lib/campaigns/loadCampaignDashboard.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadCampaignDashboard(event, event.params.id);
