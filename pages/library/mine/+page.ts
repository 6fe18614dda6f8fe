import { loadDrive } from '#lib/library/loadDrive.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadDrive;
