import * as v from 'valibot';
import type { ShareTarget } from '#lib/sharing/channels.ts';
import { accessTo, accessToFolder, type Access } from '../artifacts/access.ts';
import { findArtifact } from '../artifacts/artifacts.ts';
import { findFolder } from '../artifacts/folders.ts';
import type { Place } from '../artifacts/grants.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';

/** What is shared, as far as sharing has to know it. */
export interface Target extends ShareTarget, Place {
  title: string;
  /** Null for what belongs to everybody here. */
  ownerId: string | null;
}

export const targetMembers = {
  targetType: v.picklist(['artifact', 'folder']),
  targetId: v.string(),
};

/** Undefined also for what lies in the trash. */
export function findTarget(
  service: Service,
  { targetType, targetId }: ShareTarget,
): Target | undefined {
  if (targetType === 'folder') {
    const folder = findFolder(service, targetId);
    if (!folder || folder.deletedAt !== null) return undefined;
    const { id, name: title, ownerId, parentId: folderId } = folder;
    return { targetType, targetId: id, id, title, ownerId, folderId };
  }
  const artifact = findArtifact(service, targetId.replace(/^art_/, ''));
  if (!artifact || artifact.deletedAt !== null) return undefined;
  const { id, title, ownerId, folderId } = artifact;
  return { targetType, targetId: id, id, title, ownerId, folderId };
}

export function accessToTarget(
  service: Service,
  { targetType, targetId }: ShareTarget,
  accountId: string,
): Access | undefined {
  if (targetType === 'folder') {
    const folder = findFolder(service, targetId);
    return folder && accessToFolder(service, folder, accountId);
  }
  const artifact = findArtifact(service, targetId);
  return artifact && accessTo(service, artifact, accountId);
}

export interface OwnTarget extends Target {
  ok: true;
  ownerId: string;
}

/** For what only its owner may do. */
export function ownTarget(
  service: Service,
  accountId: string,
  named: ShareTarget,
): OwnTarget | Refusal {
  const target = findTarget(service, named);
  if (!target || !accessToTarget(service, target, accountId)) return notFound(named.targetType);
  return target.ownerId === accountId
    ? { ok: true, ...target, ownerId: accountId }
    : refuse(403, 'Only its owner says who may see it.');
}
