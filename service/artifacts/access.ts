import type { SharePermission } from '#lib/sharing/channels.ts';
import type { Service } from '../common/service.ts';
import type { Artifact } from './artifacts.ts';
import type { Folder } from './folders.ts';
import { accountsGiven, givenPermission } from './grants.ts';

/** What a person may do with an artefact; whoever may do one of these may also read it. */
export interface Access {
  permission: 'owner' | SharePermission;
  canWrite: boolean;
  canComment: boolean;
  /** May write where what is written is recorded as a suggestion. */
  canSuggest: boolean;
}

type Permission = Access['permission'];

const as = (permission: Permission): Access => {
  const canWrite = permission === 'owner' || permission === 'editor';
  return {
    permission,
    canWrite,
    canSuggest: canWrite || permission === 'suggester',
    canComment: permission !== 'viewer',
  };
};

/** The one place that knows. Undefined for somebody who may not even know that it exists. */
export function accessTo(
  service: Service,
  artifact: Artifact,
  accountId: string,
): Access | undefined {
  const { ownerId, deletedAt } = artifact;
  if (deletedAt !== null) return undefined;
  if (ownerId === accountId) return as('owner');
  // What belongs to nobody belongs to everybody who signs in here.
  if (ownerId === null) return as('editor');
  const given = givenPermission(service, artifact, accountId);
  if (given) return as(given);
  const reads = service.handedIn.some((area) => area.readsArtifact?.(service, accountId, artifact));
  return reads ? as('viewer') : undefined;
}

/** The same of a folder, with all that is below it. */
export function accessToFolder(
  service: Service,
  folder: Folder,
  accountId: string,
): Access | undefined {
  const { id, ownerId, parentId, deletedAt } = folder;
  if (deletedAt !== null) return undefined;
  if (ownerId === accountId) return as('owner');
  const given = givenPermission(service, { id, folderId: parentId }, accountId);
  return given && as(given);
}

/** The accounts that may read it. */
export function readersOf(service: Service, artifact: Artifact): readonly string[] {
  const { ownerId } = artifact;
  if (ownerId === null) return service.accounts.all().map(({ id }) => id);
  return [...new Set([ownerId, ...accountsGiven(service, artifact)])];
}
