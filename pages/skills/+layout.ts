import { bringTexts } from '#lib/core/translate.svelte.ts';
import { runs } from '#lib/runs/area.ts';
import { skills } from '#lib/skills/area.ts';
import type { LayoutLoad } from './$types.js';

/** The tools of a skill are called as in conversations. */
export const load: LayoutLoad = () => bringTexts(skills.texts, runs.texts);
