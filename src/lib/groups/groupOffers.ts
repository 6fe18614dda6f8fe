import { groupsHref } from '#lib/core/routes/settings.ts';
import { bringTexts, translate } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource } from '#lib/loading/paletteSources.ts';
import { groupTexts } from './groupTexts.ts';

export const groupOffers: OfferSource = async (query) => {
  if (query === '') return [];
  await bringTexts(groupTexts);
  const label = translate('groups.title');
  const offer = { id: 'groups', group: 'go' as const, href: groupsHref(), label };
  return answersQuery(query, label) ? [offer] : [];
};
