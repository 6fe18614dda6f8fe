import type { Area } from '#lib/area/area.ts';
import type { verticalsRoutes } from '#lib/bridge/channels/verticals.ts';
import { patientHref } from '#lib/core/routes/care.ts';
import {
  verticalsAtStart,
  verticalsDirectory,
  type VerticalsDirectory,
} from './enabledVerticals.ts';

export interface Care {
  channels: typeof verticalsRoutes;
  atStart: { verticals: string[] | null };
  pageData: { verticalsDirectory: VerticalsDirectory };
  things: { patient: unknown };
}

/** The modules for a trade, of which the care practice is one. */
export const care: Area<Care> = {
  channels: {
    classes: {
      'verticals:list': 'api',
    },
    sharedRows: async () => (await import('#lib/bridge/channels/verticals.ts')).verticalsRoutes,
  },
  atStart: { verticals: verticalsAtStart },
  pageData: { verticalsDirectory },
  things: {
    patient: {
      href: (id) => patientHref(id, 'treatment'),
      absent: ['errorPage.patientMissingTitle', 'errorPage.patientMissingBody', 'patients'],
    },
  },
};
