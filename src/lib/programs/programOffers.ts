import { programsHref } from '#lib/core/routes/programs.ts';
import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import { bringTexts, translate } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource } from '#lib/loading/paletteSources.ts';

/** The page of programmes, for whoever types its name. */
export const programOffers =
  (texts: AreaTexts): OfferSource =>
  async (query) => {
    if (query === '') return [];
    await bringTexts(texts);
    const label = translate('programs.title');
    return answersQuery(query, label)
      ? [{ id: 'programs', group: 'go', href: programsHref(), label }]
      : [];
  };
