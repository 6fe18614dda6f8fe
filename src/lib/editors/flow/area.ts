import type { Area } from '#lib/area/area.ts';

/** Lessons, whose sections follow each other. */
export const flow: Area = {
  kinds: [
    {
      kind: 'dvf',
      labelKey: 'common.flow',
      glyph: 'flow',
      hue: 'flow',
      filter: { labelKey: 'artifacts.filterFlows', place: 2 },
      category: 'flow',
      exports: ['html_standalone', 'scorm2004', 'scorm12', 'cmi5', 'html_single_file'],
      download: 'web_package',
    },
  ],
  opens: async () => (await import('./opens.ts')).flowViews,
};
