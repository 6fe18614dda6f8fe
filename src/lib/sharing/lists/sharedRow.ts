import { artifactGlyphOf, artifactKindOf } from '#lib/artifacts/kinds.ts';
import type { SharedItem } from '#lib/artifacts/records.ts';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { zonedAgo, zonedFullDateTime } from '#lib/core/dates/dateTexts.ts';
import { artifactHref, libraryFolderHref, sharedFolderHref } from '#lib/core/routes/library.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import { granteeLabel, rightLabelKey } from '#lib/library/activitySentence.ts';
import { FOLDER_KIND } from '#lib/library/channels.ts';
import type { LibraryRow } from '#lib/library/libraryRow.ts';
import { folderRowKey } from '#lib/library/selection.ts';
import type { ShareTarget, SharedFolderView, SharedWithMe } from '../channels.ts';

export interface SharedRow extends LibraryRow, ShareTarget {}

/** A folder that somebody gave to the person. */
export function receivedFolder(folder: SharedWithMe['folders'][number]): SharedRow {
  const { id, name, ownerName, permission, sharedAt } = folder;
  return {
    ...folderRow(id, name, sharedFolderHref(id)),
    ...whenOf(sharedAt),
    by: ownerName,
    access: rightOf(permission),
  };
}

export function receivedFile(item: SharedWithMe['items'][number]): SharedRow {
  const { artifactId, ownerName, permission, sharedAt } = item;
  return {
    ...fileRow(artifactId, item),
    ...whenOf(sharedAt),
    by: ownerName,
    access: rightOf(permission),
  };
}

/** What the person gave to somebody. A thing has as many rows as there are people who got it. */
export function givenThing(item: SharedItem): SharedRow {
  const { artifactId: id, title, kind, grantee, permission, sharedAt } = item;
  const by = granteeLabel(grantee, t);
  const row =
    kind === FOLDER_KIND ? folderRow(id, title, libraryFolderHref(id)) : fileRow(id, item);
  return {
    ...row,
    ...whenOf(sharedAt),
    key: [row.key, sharedAt, by].join(' '),
    by,
    access: rightOf(permission),
  };
}

/** What lies in a shared folder. */
export const rowsInFolder = ({ folders, artifacts }: SharedFolderView): SharedRow[] => [
  ...folders.map(({ id, name }) => folderRow(id, name, sharedFolderHref(id))),
  ...artifacts.map((file) => ({ ...fileRow(file.id, file), ...whenOf(file.updatedAt) })),
];

const folderRow = (id: string, name: string, href: string): SharedRow => ({
  key: folderRowKey(id),
  kind: 'folder',
  name,
  href,
  targetType: 'folder',
  targetId: id,
});

const fileRow = (
  id: string,
  { title, kind, mainPath }: Pick<SharedItem, 'title' | 'kind' | 'mainPath'>,
): SharedRow => ({
  key: id,
  kind: 'file',
  name: title,
  href: artifactHref(id),
  glyph: artifactGlyphOf(kind, mainPath ?? title),
  ...(artifactKindOf(kind)?.hasCover && {
    previewed: { artifactId: id, kind, title, mainFile: null, headVersion: null },
  }),
  targetType: 'artifact',
  targetId: id,
});

function whenOf(date: string | null): Pick<LibraryRow, 'when' | 'whenWhole'> {
  const at = date === null ? Number.NaN : Date.parse(date);
  if (Number.isNaN(at)) return {};
  const [locale, zone] = [currentLocale(), pageZone()];
  return {
    when: zonedAgo(at, locale, zone, 'short'),
    whenWhole: zonedFullDateTime(at, locale, zone),
  };
}

const rightOf = (permission: string) => ({ shared: false, label: t(rightLabelKey(permission)) });
