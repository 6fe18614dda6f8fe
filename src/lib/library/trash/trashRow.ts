import { artifactGlyphOf } from '#lib/artifacts/kinds.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { zonedFullDateTime } from '#lib/core/dates/dateTexts.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { LibraryRow } from '../libraryRow.ts';
import { FOLDER_KIND } from '../listing.ts';
import type { LibraryTrashRow } from '../records.ts';
import { folderRowKey } from '../selection.ts';

const HOUR_MS = 60 * 60_000;

/** How long something stays in the trash: in days, on the last one in hours. */
export function purgeCountdown(purgeAt: number, now: number) {
  const hours = Math.max(1, Math.ceil((purgeAt - now) / HOUR_MS));
  return hours > 24
    ? ({ key: 'artifacts.trashPurgeInDays', n: Math.ceil(hours / 24) } as const)
    : ({ key: 'artifacts.trashPurgeInHours', n: hours } as const);
}

/** Where something was, and would come back to. */
export function trashOrigin(
  { from, fromGone }: Pick<LibraryTrashRow, 'from' | 'fromGone'>,
  t: Translate,
): string {
  if (from === null) return t('artifacts.trashFromRoot');
  return t(fromGone ? 'artifacts.trashFromGone' : 'artifacts.trashFrom', { folder: from });
}

export const trashKey = ({ kind, id }: Pick<LibraryTrashRow, 'kind' | 'id'>) =>
  kind === FOLDER_KIND ? folderRowKey(id) : bareArtifactId(id);

interface RowWriting {
  t: Translate;
  locale: string;
  zone: string;
  now: number;
}

export function trashRow(item: LibraryTrashRow, { t, locale, zone, now }: RowWriting): LibraryRow {
  const { kind, title, mainPath, sizeBytes, items, purgeAt } = item;
  const isFolder = kind === FOLDER_KIND;
  // Without a time, nobody knows how long it stays.
  const left = purgeAt > 0 ? purgeCountdown(purgeAt, now) : undefined;
  return {
    key: trashKey(item),
    kind: isFolder ? 'folder' : 'file',
    name: title,
    glyph: isFolder ? undefined : artifactGlyphOf(kind, mainPath ?? title),
    when: left && t(left.key, { n: left.n }),
    whenWhole: left && zonedFullDateTime(purgeAt, locale, zone),
    by: trashOrigin(item, t),
    size: isFolder
      ? t('library.trashItems', { n: items ?? 0 })
      : sizeBytes === null
        ? undefined
        : formatBytes(sizeBytes, locale),
  };
}
