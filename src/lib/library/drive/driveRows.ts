import { artifactGlyphOf } from '#lib/artifacts/kinds.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { zonedFullDateTime, zonedShortAgo } from '#lib/core/dates/dateTexts.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import { artifactHref } from '#lib/core/routes/library.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { AccessSummaryItem } from '#lib/sharing/channels.ts';
import type { LibraryRow } from '../libraryRow.ts';
import type { LibraryStats } from '../listing.ts';
import type { LibraryFolder } from '../records.ts';
import { folderRowKey } from '../selection.ts';

/** What the rows of the drive are written with. */
export interface RowWriting {
  t: Translate;
  locale: string;
  zone: string;
  /** By the bare ids of what is shared; null while nobody knows. */
  access: ReadonlyMap<string, AccessSummaryItem> | null;
  counts: LibraryStats | null;
  folderHref: (folderId: string) => string;
}

export function folderRow({ folderId, name }: LibraryFolder, writing: RowWriting): LibraryRow {
  const { t, counts, access, folderHref } = writing;
  const n = counts?.folders[folderId] ?? 0;
  return {
    key: folderRowKey(folderId),
    kind: 'folder',
    name,
    href: folderHref(folderId),
    size: counts ? t('library.fileCount', { n }) : undefined,
    access: accessFact(access?.get(folderId), t),
  };
}

export function artifactRow(artifact: ArtifactRecord, writing: RowWriting): LibraryRow {
  const { artifactId, title, kind, mainFile, pinned, updatedAt, sizeBytes, fileCount } = artifact;
  const { t, locale, zone, access } = writing;
  const id = bareArtifactId(artifactId);
  return {
    key: artifactId,
    kind: 'file',
    name: title,
    href: artifactHref(id),
    glyph: artifactGlyphOf(kind, mainFile?.relPath ?? title),
    pinned,
    // Written when a row is drawn: of thousands, few are.
    get when() {
      return updatedAt === null ? undefined : zonedShortAgo(updatedAt, locale, zone);
    },
    get whenWhole() {
      return updatedAt === null ? undefined : zonedFullDateTime(updatedAt, locale, zone);
    },
    by: authorOf(artifact, t),
    size: fileCount === 0 ? undefined : formatBytes(sizeBytes, locale),
    access: accessFact(access?.get(id), t),
  };
}

function authorOf({ lastVersionBy: author }: ArtifactRecord, t: Translate): string | undefined {
  if (!author) return undefined;
  return author.kind === 'person' ? author.name : t('library.agent');
}

/** Who can open it beside its owner; nothing is said of what nobody was asked about. */
function accessFact(
  item: AccessSummaryItem | undefined,
  t: Translate,
): LibraryRow['access'] | undefined {
  if (!item) return undefined;
  const { kind, people: n } = item;
  switch (kind) {
    case 'link':
      return { shared: true, label: t('artifacts.accessLink') };
    case 'domain':
      return { shared: true, label: t('artifacts.accessDomain') };
    case 'team':
      return {
        shared: true,
        label: n > 0 ? t('artifacts.accessTeamCount', { n }) : t('artifacts.accessTeam'),
      };
    case 'people':
      return { shared: true, label: t('artifacts.accessPeople', { n }) };
    default:
      return { shared: false, label: t('artifacts.accessPrivate') };
  }
}
