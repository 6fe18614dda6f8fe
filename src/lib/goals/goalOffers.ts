import { goalsHref } from '#lib/core/routes/goals.ts';
import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import { bringTexts, translate } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource } from '#lib/loading/paletteSources.ts';

/** The page of goals, for whoever types its name. */
export const goalOffers =
  (texts: AreaTexts): OfferSource =>
  async (query) => {
    if (query === '') return [];
    await bringTexts(texts);
    const label = translate('personalGoals.title');
    return answersQuery(query, label)
      ? [{ id: 'goals', group: 'go', href: goalsHref(), label }]
      : [];
  };
