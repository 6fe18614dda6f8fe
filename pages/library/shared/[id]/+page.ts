import { loadSharedFolder } from '#lib/sharing/lists/loadSharedFolder.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSharedFolder;
