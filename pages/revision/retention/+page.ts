import { bringTexts } from '#lib/core/translate.svelte.ts';
import { loadRetentionPage } from '#lib/revision/loadRetentionPage.ts';
import { retentionTexts } from '#lib/revision/retentionTexts.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = async (event) => {
  const [data] = await Promise.all([loadRetentionPage(event), bringTexts(retentionTexts)]);
  return data;
};
