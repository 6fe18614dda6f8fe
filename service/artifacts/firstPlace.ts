import type { Service } from '../common/service.ts';
import { threads } from '../threads/threads.ts';
import type { Artifact } from './artifacts.ts';
import { findFolder } from './folders.ts';

type Place = Pick<Artifact, 'folderId' | 'projectId'>;

/**
 * Where something new lies: in the folder that was named, while there is one, or else at the root of a project. What
 * is made in a conversation belongs to the conversation's project.
 */
export function firstPlace(
  service: Service,
  {
    ownerId,
    folderId,
    projectId,
    originThreadId,
  }: Pick<Artifact, 'ownerId'> & Partial<Pick<Artifact, 'originThreadId'> & Place>,
): Place {
  const folder = folderId ? findFolder(service, folderId) : undefined;
  if (folder && folder.ownerId === ownerId && folder.deletedAt === null) {
    return { folderId: folder.id, projectId: folder.projectId };
  }
  const thread =
    ownerId && originThreadId ? threads.find(service, ownerId, originThreadId) : undefined;
  return { folderId: null, projectId: projectId ?? thread?.data.projectId ?? null };
}
