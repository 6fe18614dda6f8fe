import { settingsHref } from '#lib/core/routes/settings.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource } from '#lib/loading/palette/paletteSources.ts';
import { settingsSections } from './sections.ts';

/** The palette finds the sections of the settings, once something is typed. */
export const settingsOffers: OfferSource = async (query) => {
  if (query === '') return [];
  return (await settingsSections())
    .map(({ name, labelKey }) => ({
      id: `settings:${name}`,
      group: 'go' as const,
      label: translate(labelKey),
      detail: translate('settings.title'),
      href: settingsHref(name),
    }))
    .filter(({ label, detail }) => answersQuery(query, label, detail));
};
