import { mimeOfPath } from '#lib/core/files/mediaTypes.ts';
import { iso } from '../../common/clock.ts';
import type { Service } from '../../common/service.ts';
import { fileAddress, libraryAddress, siteAddress } from './addresses.ts';
import type { Drive, Site } from './drives.ts';
import { eTagOf, foldersAbove, type Grant, type Item } from './items.ts';

/** Items as the file API words them; neighbours ask only once about the folders around them. */
export function wireItems(service: Service, items: readonly Item[]) {
  const above = new Map<string, { folders: Item[]; driveType: string }>();
  return items.map((item) => {
    const key = `${item.driveId} ${item.parentId}`;
    const place = above.get(key) ?? {
      folders: foldersAbove(service, item),
      driveType: driveTypeOf(service, item.driveId),
    };
    above.set(key, place);
    return wireItem(item, place.folders, place.driveType);
  });
}

function driveTypeOf({ database: { sql } }: Service, driveId: string): string {
  const row = sql.get`SELECT site_id FROM played_drives WHERE id = ${driveId}`;
  return row?.['site_id'] === null ? 'business' : 'documentLibrary';
}

function wireItem(item: Item, folders: readonly Item[], driveType: string) {
  const { id, driveId, name, isFolder, parentId, childCount } = item;
  const path = folders.slice(1).map((folder) => encodeURIComponent(folder.name));
  const isShared = [...folders.slice(1), item].some(({ grants }) => grants.length > 0);
  return {
    id,
    name: parentId === null ? 'root' : name,
    eTag: eTagOf(item),
    size: item.size,
    webUrl: parentId === null ? libraryAddress(driveId) : fileAddress(driveId, id),
    createdDateTime: iso(item.createdAt),
    lastModifiedDateTime: iso(item.modifiedAt),
    lastModifiedBy: identity(item.modifiedBy),
    parentReference: {
      driveId,
      driveType,
      ...(parentId !== null && {
        id: parentId,
        path: [`/drives/${driveId}/root:`, ...path].join('/'),
      }),
    },
    ...(isFolder
      ? { folder: { childCount } }
      : { file: { mimeType: mimeOfPath(name) ?? 'application/octet-stream' } }),
    ...(parentId === null && { root: {} }),
    ...(isShared && { shared: { scope: 'users' } }),
  };
}

/** Something of another person, as it stands among one's own. */
export function shortcutTo(item: ReturnType<typeof wireItem>) {
  const { id, name, webUrl, lastModifiedDateTime, lastModifiedBy, size } = item;
  return {
    id: `${id}-shortcut`,
    name,
    webUrl,
    lastModifiedDateTime,
    lastModifiedBy,
    size,
    remoteItem: item,
  };
}

export function wireVersion(version: { version: number; at: number; by: string; size: number }) {
  return {
    id: `${version.version}.0`,
    lastModifiedDateTime: iso(version.at),
    lastModifiedBy: identity(version.by),
    size: version.size,
  };
}

/** An entry of who may reach an item; `from` is the folder that gives it. */
export function wireGrant({ to, roles, link }: Grant, at: number, from?: Item) {
  const who = to && {
    [to.kind === 'everyone' ? 'siteUser' : to.kind]: {
      displayName: to.displayName,
      ...(to.kind === 'everyone' && { loginName: 'c:0-.f|rolemanager|spo-grid-all-users' }),
    },
  };
  return {
    id: `${from?.id ?? 'own'}-${at}`,
    roles,
    ...(who && { grantedToV2: who }),
    ...(link && { link }),
    ...(from && { inheritedFrom: { driveId: from.driveId, id: from.id } }),
  };
}

export const wireSite = ({ id, name }: Site) => ({
  id,
  displayName: name,
  webUrl: siteAddress(id),
});

export const wireDrive = ({ id, name, description, siteId }: Drive) => ({
  id,
  name,
  ...(description !== null && { description }),
  driveType: siteId === null ? 'business' : 'documentLibrary',
  webUrl: libraryAddress(id),
});

/** Some people are known by their address alone. */
const identity = (displayName: string) => ({ user: { displayName } });
