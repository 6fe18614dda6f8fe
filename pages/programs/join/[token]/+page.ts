import { loadJoinProgram } from '#lib/programs/loadJoinProgram.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadJoinProgram(event, event.params.token);
