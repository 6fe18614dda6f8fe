import { loadSharedByMe } from '#lib/sharing/lists/loadSharedByMe.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSharedByMe;
