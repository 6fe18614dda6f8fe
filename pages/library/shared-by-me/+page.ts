import { loadSharedByMe } from '#lib/sharing/loadSharedByMe.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSharedByMe;
