import { loadOneDrive } from '#lib/m365/loadOneDrive.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadOneDrive;
