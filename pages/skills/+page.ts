import { loadSkillsPage } from '#lib/skills/loadSkillsPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSkillsPage;
