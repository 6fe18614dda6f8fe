import type { Area } from '#lib/area/area.ts';
import type { m365LibraryRoutes, m365Routes } from './channels.ts';
import type { ConnectionTexts } from './connectionTexts.ts';
import { m365Events } from './events.ts';
import type { FilesTexts } from './filesTexts.ts';
import type { m365Handlers } from './handlers.ts';
import type french from './texts/fr.ts';

export interface M365 {
  texts: typeof french | FilesTexts | ConnectionTexts;
  channels: typeof m365Routes & typeof m365LibraryRoutes & typeof m365Handlers;
  events: typeof m365Events;
}

/** Files that lie in OneDrive and SharePoint, beside those of the library. */
export const m365: Area<M365> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  channels: {
    classes: {
      'attachment:fromMicrosoft': 'both',
      'library:copy': 'api',
      'library:link': 'api',
      'library:m365Item': 'api',
      'library:openedElsewhere': 'api',
      'm365:deleteItems': 'api',
      'm365:driveItems': 'api',
      'm365:fetchAttachment': 'api',
      'm365:files': 'api',
      'm365:libraries': 'api',
      'm365:permissions': 'api',
      'm365:renameItem': 'api',
      'm365:siteSearch': 'api',
      'm365:sites': 'api',
      'm365:sitesSearch': 'api',
      'm365:versions': 'api',
    },
    async rows() {
      const { m365LibraryRoutes, m365Routes } = await import('./channels.ts');
      return { ...m365Routes, ...m365LibraryRoutes };
    },
    handlers: async () => (await import('./handlers.ts')).m365Handlers,
  },
  events: m365Events,
  connects: async () => [(await import('./connection/microsoft.ts')).microsoft],
  librarySources: async () => (await import('./sidebar/librarySources.ts')).librarySources,
  kinds: [
    {
      kind: 'm365_link',
      labelKey: 'libraryLink.kind',
      glyph: 'doc',
      hue: 'doc',
      isAnyFile: true,
    },
  ],
  opens: async () => (await import('./opens.ts')).linkViews,
};
