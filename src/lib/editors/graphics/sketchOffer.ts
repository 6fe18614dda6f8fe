import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import { bringTexts, translate } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource } from '#lib/loading/paletteSources.ts';

/** The palette finds the page on which one draws without a file, once something is typed. */
export const sketchOffer =
  (texts: AreaTexts): OfferSource =>
  async (query) => {
    if (query === '') return [];
    await bringTexts(texts);
    const label = translate('sketch.title');
    const detail = translate('sketch.offer');
    if (!answersQuery(query, label, detail)) return [];
    return [{ id: 'sketch', group: 'go', label, detail, href: '/sketch' }];
  };
