import { bringTexts, dynamicText } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource } from '#lib/loading/paletteSources.ts';
import { LEGAL_DOCUMENTS, LEGAL_PAGES } from '../legal/legalSections.ts';
import { shellTexts } from '../texts.ts';

/** The palette finds the legal documents, once something is typed. */
export const legalOffers: OfferSource = async (query) => {
  if (query === '') return [];
  await bringTexts(shellTexts);
  const detail = dynamicText('legal.common.documents');
  return LEGAL_DOCUMENTS.map((id) => ({
    id: `legal:${id}`,
    group: 'go' as const,
    label: dynamicText(LEGAL_PAGES[id].titleKey),
    detail,
    href: LEGAL_PAGES[id].href,
  })).filter(({ label }) => answersQuery(query, label, detail));
};
