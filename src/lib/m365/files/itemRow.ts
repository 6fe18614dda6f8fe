/*
 * Writes a listed item as a row of the library table, with dates, sizes and person already in
 * words. `itemRow` builds the row and leaves the link to `hrefOfItem` and a folder's content to
 * `holdsText`, which other code uses alone.
 */
import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import { zonedFullDateTime, zonedShortAgo } from '#lib/core/dates/dateTexts.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { LibraryRow } from '#lib/library/libraryRow.ts';
import { personLabel, type ListedItem } from '../m365Sharing.ts';
import type { SiteLibrary } from './listingAsk.ts';
import { listingHref } from './listingHref.ts';

interface RowWriting {
  t: Translate;
  locale: string;
  zone: string;
  library: SiteLibrary | null;
  /** The drive that is listed. */
  driveId: string | null;
}

/**
 * What is left in `place` after the texts are taken out is just `library` and `driveId`, as
 * `hrefOfItem` needs them.
 */
export function itemRow(item: ListedItem, { t, locale, zone, ...place }: RowWriting): LibraryRow {
  const { name, kind, shared, lastModified, childCount, size } = item;
  // Without a date this is false, and spreading false adds no members, so `when` and `whenWhole`
  // are missing together.
  const changed = lastModified !== null && {
    when: zonedShortAgo(lastModified, locale, zone),
    whenWhole: zonedFullDateTime(lastModified, locale, zone),
  };
  // A folder shows how much it holds in place of its size. An unknown size gives no text, but a
  // size of 0 is still written, as just null is tested.
  return {
    key: m365ItemKey(item),
    kind,
    name,
    href: hrefOfItem(item, place),
    ...changed,
    by: personLabel(item.modifiedBy, t) ?? undefined,
    size:
      kind === 'folder'
        ? (holdsText(childCount, t) ?? undefined)
        : size === null
          ? undefined
          : formatBytes(size, locale),
    access: shared ? { shared, label: t('artifacts.microsoft.shared') } : undefined,
  };
}

/** A file opens where it lies, and so does a folder that somebody else has shared. */
export function hrefOfItem(
  { kind, driveId, itemId, webUrl }: ListedItem,
  place: Pick<RowWriting, 'library' | 'driveId'>,
): string | undefined {
  // A folder of the listed drive leads to its own listing. Anything else takes `webUrl`, and has
  // no link if that is null.
  const isHere = kind === 'folder' && driveId === place.driveId;
  return isHere ? listingHref(place.library, itemId) : (webUrl ?? undefined);
}

/**
 * An empty folder has a count of 0 and still gets a text; null means the count is not known.
 */
export const holdsText = (childCount: number | null, t: Translate): string | null =>
  childCount === null ? null : t('library.items', { n: childCount });
