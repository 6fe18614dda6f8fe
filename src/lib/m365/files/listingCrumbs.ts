/*
 * Builds the breadcrumbs of a listing, from the outermost place to the open folder. The start
 * depends on whether a site's library or the OneDrive is listed; the folders above come from the
 * path of the open one.
 */
import { m365SiteHref, m365SitesHref } from '#lib/core/routes/library.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { FolderCrumb } from '#lib/library/libraryRow.ts';
import type { OpenFolder } from '../records.ts';
import type { SiteLibrary } from './listingAsk.ts';
import { listingHref } from './listingHref.ts';

interface Place {
  library: SiteLibrary | null;
  folder: OpenFolder | null;
  siteName: string | null;
  libraryName: string | null;
  t: Translate;
}

/** The way from the OneDrive, or from all sites, to the open folder. */
export function listingCrumbs({ library, folder, ...names }: Place): FolderCrumb[] {
  const { siteName, libraryName, t } = names;
  // The crumb of the library is left out while its name is not known; the site falls back to a
  // general word, so its link stays.
  const top = library
    ? [
        { label: t('library.m365AllSites'), href: m365SitesHref() },
        { label: siteName ?? t('library.m365Site'), href: m365SiteHref(library.siteId) },
        ...(libraryName ? [{ label: libraryName, href: listingHref(library, null) }] : []),
      ]
    : [{ label: t('library.oneDrive'), href: listingHref(null, null) }];
  if (!folder) return top;
  // Of the folders above, only the nearest is known by more than its name.
  const above = (folder.folderPath ?? '').split('/').filter(Boolean);
  // With a path of `A/B` and the parent `p`, `A` is plain text and `B` links to `p`. An empty or
  // missing path adds no crumbs.
  const nearest = folder.parentItemId;
  return [
    ...top,
    ...above.map((label, index) =>
      index === above.length - 1 && nearest !== null
        ? { label, href: listingHref(library, nearest) }
        : { label },
    ),
    { label: folder.name },
  ];
}
