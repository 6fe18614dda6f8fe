import { settingsHref } from '#lib/core/routes/settings.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource, type PaletteOffer } from '#lib/loading/paletteSources.ts';
import { settingsSections } from './sections.ts';

/** The palette finds the sections of the settings and what is set there, once something is typed. */
export const settingsOffers: OfferSource = async (query) => {
  if (query === '') return [];
  const title = translate('settings.title');
  return (await settingsSections()).flatMap(({ name, labelKey, holds = [] }) => {
    const go = { group: 'go' as const, href: settingsHref(name) };
    const section = translate(labelKey);
    const offers: PaletteOffer[] = [
      { ...go, id: `settings:${name}`, label: section, detail: title },
    ];
    const place = `${title} · ${section}`;
    // Who asks for a section wants it, and not everything in it.
    if (!answersQuery(query, place)) {
      const settings = holds.map((key) => ({ label: translate(key), detail: place }));
      offers.push(...settings.map((one) => ({ ...go, id: `setting:${one.label}`, ...one })));
    }
    return offers.filter(({ label, detail }) => answersQuery(query, label, detail));
  });
};
