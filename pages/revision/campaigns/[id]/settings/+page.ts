import { loadCampaignSettings } from '#lib/campaigns/loadCampaignForms.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadCampaignSettings(event, event.params.id);
