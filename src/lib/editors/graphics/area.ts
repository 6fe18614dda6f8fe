import type { Area } from '#lib/area/area.ts';
import type { graphicHandlers } from './graphicHandlers.ts';
import type french from './texts/fr.ts';

export interface Graphics {
  texts: typeof french;
  channels: typeof graphicHandlers;
}

const texts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};

/** Boards on which people draw. */
export const graphics: Area<Graphics> = {
  texts,
  channels: {
    classes: {
      'artifact:writeCanvas': 'both',
      'artifact:writeCanvasCurrent': 'both',
      'artifact:writeAssetFromDataUrl': 'both',
      'artifact:transformToDvg': 'both',
      'image:generateLayer': 'both',
      'image:editLayer': 'both',
      'image:storeLayer': 'both',
      'image:engine': 'both',
    },
    handlers: async () => (await import('./graphicHandlers.ts')).graphicHandlers,
  },
  kinds: [
    {
      kind: 'dvg',
      labelKey: 'common.sketch',
      glyph: 'graphic',
      hue: 'graphic',
      isVersioned: true,
      hasOwnComments: true,
      hasCover: true,
      filter: { labelKey: 'artifacts.filterSketches', place: 6 },
      category: 'image',
      exports: ['html_single_file'],
      download: 'page',
    },
  ],
  opens: async () => (await import('./opens.ts')).graphicViews,
  palette: async () => (await import('./sketchOffer.ts')).sketchOffer(texts),
  makes: async () => (await import('./makings.ts')).graphicMakings,
};
