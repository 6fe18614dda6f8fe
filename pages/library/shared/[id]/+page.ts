import { loadSharedFolder } from '#lib/sharing/loadSharedFolder.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSharedFolder;
