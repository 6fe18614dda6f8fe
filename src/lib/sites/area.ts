import type { Area } from '#lib/area/area.ts';
import { sitePartHref } from '#lib/core/routes/sites.ts';
import { siteEvents } from './events.ts';

export interface Sites {
  events: typeof siteEvents;
  things: { site: unknown };
}

/** The web sites that agents build. */
export const sites: Area<Sites> = {
  events: siteEvents,
  things: {
    site: {
      href: (id) => sitePartHref(id, 'overview'),
      absent: ['errorPage.siteMissingTitle', 'errorPage.siteMissingBody', 'sites'],
    },
  },
};
