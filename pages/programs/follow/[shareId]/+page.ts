import { loadFollow } from '#lib/programs/loadFollow.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadFollow(event, event.params.shareId);
