import { bringTexts } from '#lib/core/translate.svelte.ts';
import { impactTexts } from '#lib/revision/impactTexts.ts';
import { loadImpact } from '#lib/revision/loadImpact.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = async (event) => {
  const [data] = await Promise.all([loadImpact(event, event.params.id), bringTexts(impactTexts)]);
  return data;
};
