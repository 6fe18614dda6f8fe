import { fileKindOf } from '@dovrane/ui/files/fileKindOf.ts';
import type { FoundFile } from '#lib/area/librarySource.ts';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import { zonedAgo } from '#lib/core/dates/dateTexts.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import { listingHref } from '../files/listingHref.ts';
import type { DriveItem, M365Site } from '../records.ts';
import { reportOpenedElsewhere } from '../reportOpenedElsewhere.ts';

/** Where a search looked: one of the sites, or the person's own OneDrive with its drive. */
type FoundIn = { site: M365Site } | { site: null; driveId: string };

/** A line of what a search has found; nothing for what opens nowhere. */
export function foundFile(item: DriveItem, place: FoundIn): FoundFile[] {
  const { name, kind, webUrl, folderPath, driveId, itemId, lastModified } = item;
  const { site } = place;
  const isFolder = kind === 'folder';
  const opensHere = isFolder && (site !== null || place.driveId === driveId);
  const library = site && { siteId: site.siteId, driveId };
  const href = opensHere ? listingHref(library, itemId) : webUrl;
  if (href === null) return [];
  return [
    {
      key: m365ItemKey(item),
      name,
      href,
      glyph: isFolder ? 'folder' : fileKindOf({ name }),
      facts: folderPath ?? '',
      when: lastModified === null ? '' : zonedAgo(lastModified, currentLocale(), pageZone()),
      ...(!opensHere && { away: true, onopen: () => void reportOpenedElsewhere(item, site) }),
    },
  ];
}
