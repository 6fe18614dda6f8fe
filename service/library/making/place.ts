import { TARGET_FOLDER_NOT_FOUND } from '#lib/bridge/failures/failure.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { projects } from '../../projects/projects.ts';
import { ownFolder } from '../acts/folders.ts';

interface Wish {
  folderId?: string | null | undefined;
  projectId?: string | null | undefined;
}

export interface Place {
  ok: true;
  folderId: string | null;
  projectId: string | null;
}

/** Where something new goes; in a folder it belongs to the folder's project. */
export function placeFor(
  service: Service,
  accountId: string,
  { folderId = null, projectId = null }: Wish,
): Place | Refusal {
  if (folderId !== null) {
    const folder = ownFolder(service, accountId, folderId);
    if (folder) return { ok: true, folderId, projectId: folder.projectId };
    return refuse(404, 'The folder is not there any more.', { reason: TARGET_FOLDER_NOT_FOUND });
  }
  if (projectId !== null && !projects.find(service, accountId, projectId)) {
    return notFound('project');
  }
  return { ok: true, folderId, projectId };
}
