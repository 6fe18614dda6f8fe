import { cloud } from '@dovrane/ui/icons/roles.ts';
import type { LibraryPlace, LibrarySource } from '#lib/area/librarySource.ts';
import { m365SiteHref, m365SitesHref, oneDriveHref } from '#lib/core/routes/library.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { knownSites } from '../knownSites.ts';
import { siteInitials } from './siteInitials.ts';

/** So many sites stand in the sidebar, beside the one that is open. */
const SIDEBAR_SITES_SHOWN = 5;

/** What the library shows before anybody opens one of these places; nothing is read for it. */
export const librarySources: readonly LibrarySource[] = [
  {
    name: 'microsoft',
    labelKey: 'library.oneDrive',
    places: { labelKey: 'library.microsoft', at: placesAt },
    search: async (...search) =>
      (await import('../search/searchOneDrive.ts')).searchOneDrive(...search),
  },
  {
    name: 'sites',
    labelKey: 'library.m365Sites',
    search: async (...search) => (await import('../search/searchSites.ts')).searchSites(...search),
  },
];

function placesAt(pathname: string): LibraryPlace[] {
  const isAt = (href: string) => `${pathname}/`.startsWith(`${href}/`);
  const known = knownSites.get();
  const sites = (known?.ok ? known.sites : []).map(({ siteId, name }) => ({
    href: m365SiteHref(siteId),
    label: name,
    tile: { source: siteId, initials: siteInitials(name) },
    current: isAt(m365SiteHref(siteId)),
  }));
  const all = {
    href: m365SitesHref(),
    label: t('library.m365AllSites'),
    current: pathname === m365SitesHref(),
    quiet: true,
  };
  return [
    {
      href: oneDriveHref(),
      label: t('library.oneDrive'),
      icon: cloud,
      current: isAt(oneDriveHref()),
    },
    ...sites.filter(({ current }, index) => index < SIDEBAR_SITES_SHOWN || current),
    // Before the sites are known, this is the way to them.
    ...(known === null || sites.length > 0 || all.current ? [all] : []),
  ];
}
