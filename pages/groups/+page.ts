import { loadGroupsPage } from '#lib/groups/loadGroupsPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadGroupsPage;
