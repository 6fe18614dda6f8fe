import { loadProgramsPage } from '#lib/programs/loadProgramsPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadProgramsPage;
