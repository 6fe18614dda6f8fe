import type { Area } from '#lib/area/area.ts';

/** Boards on which people draw. */
export const graphics: Area = {
  kinds: [
    {
      kind: 'dvg',
      labelKey: 'common.sketch',
      glyph: 'graphic',
      hue: 'graphic',
      hasOwnComments: true,
      filter: { labelKey: 'artifacts.filterSketches', place: 6 },
      category: 'image',
      exports: ['html_single_file'],
      download: 'page',
    },
  ],
  opens: async () => (await import('./opens.ts')).graphicViews,
};
