import { TARGET_FOLDER_NOT_FOUND } from '#lib/bridge/failures/failure.ts';
import type { LibraryFolder } from '#lib/library/channels.ts';
import { findFolder, makeFolder, tellFolders, type Folder } from '../../artifacts/folders.ts';
import { titleKey } from '../../artifacts/titleKey.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { projects } from '../../projects/projects.ts';
import { move } from './acts.ts';

interface NewFolder {
  name: string;
  parentFolderId?: string | null | undefined;
  projectId?: string | null | undefined;
}

export function createFolder(
  service: Service,
  accountId: string,
  { name, parentFolderId = null, projectId = null }: NewFolder,
): Folder | Refusal {
  if (parentFolderId !== null && !ownFolder(service, accountId, parentFolderId)) {
    return refuse(404, 'The folder is not there any more.', { reason: TARGET_FOLDER_NOT_FOUND });
  }
  if (projectId !== null && !projects.find(service, accountId, projectId)) {
    return notFound('project');
  }
  return makeFolder(service, { ownerId: accountId, name, projectId, parentId: parentFolderId });
}

interface FolderPatch {
  name?: string | undefined;
  parentFolderId?: string | null | undefined;
}

export function changeFolder(
  service: Service,
  accountId: string,
  id: string,
  { name, parentFolderId }: FolderPatch,
): Folder | Refusal {
  const { database } = service;
  if (!ownFolder(service, accountId, id)) return notFound('folder');
  return database.transaction(() => {
    if (parentFolderId !== undefined) {
      const select = { artifactIds: [], folderIds: [id] };
      const moved = move(service, accountId, select, parentFolderId);
      if ('ok' in moved) return moved;
      const reason = moved.refused.rows[0]?.reason;
      if (reason) return refuse(409, 'The folder cannot lie there.', { reason });
    }
    if (name !== undefined) {
      database.sql.run`UPDATE folders SET name = ${name}, name_key = ${titleKey(name)}
        WHERE id = ${id}`;
      tellFolders(service, accountId);
    }
    return ownFolder(service, accountId, id) ?? notFound('folder');
  });
}

/** Undefined for what lies in the trash, or belongs to somebody else. */
export function ownFolder(service: Service, accountId: string, id: string): Folder | undefined {
  const folder = findFolder(service, id);
  return folder?.ownerId === accountId && folder.deletedAt === null ? folder : undefined;
}

export function wireFolder({ id, name, projectId, parentId, position }: Folder): LibraryFolder {
  return { folderId: id, name, projectId, parentFolderId: parentId, position };
}
