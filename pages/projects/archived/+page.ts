import { loadArchivedProjects } from '#lib/projects/loadArchivedProjects.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadArchivedProjects;
