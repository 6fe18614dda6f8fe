import { bringTexts } from '#lib/core/translate.svelte.ts';
import { sharing } from '#lib/sharing/area.ts';
import { loadInvitation } from '#lib/sharing/loadInvitation.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = async (event) => {
  const [data] = await Promise.all([loadInvitation(event), bringTexts(sharing.texts)]);
  return data;
};
