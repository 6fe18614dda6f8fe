import { loadProjectsLayout } from '#lib/projects/loadProjectsLayout.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = loadProjectsLayout;
