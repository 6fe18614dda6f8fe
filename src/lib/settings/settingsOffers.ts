import { settingsHref } from '#lib/core/routes/settings.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource } from '#lib/loading/palette/paletteSources.ts';
import { SETTINGS_SECTIONS } from './sections.ts';

/** The palette finds the sections of the settings, once something is typed. */
export const settingsOffers: OfferSource = (query) => {
  if (query === '') return [];
  return SETTINGS_SECTIONS.map((section) => ({
    id: `settings:${section}`,
    group: 'go' as const,
    label: translate(`settings.section.${section}`),
    detail: translate('settings.title'),
    href: settingsHref(section),
  })).filter(({ label, detail }) => answersQuery(query, label, detail));
};
