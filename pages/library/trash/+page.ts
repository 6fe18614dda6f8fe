import { loadTrash } from '#lib/library/trash/loadTrash.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadTrash;
