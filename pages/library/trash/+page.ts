import { loadTrash } from '#lib/library/loadTrash.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadTrash;
