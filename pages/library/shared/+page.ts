import { loadSharedWithMe } from '#lib/sharing/loadSharedWithMe.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSharedWithMe;
