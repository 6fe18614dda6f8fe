import type { Service } from '../common/service.ts';
import type { Artifact } from './artifacts.ts';

/** What a person may do with an artefact; whoever may do one of these may also read it. */
export interface Access {
  canWrite: boolean;
  canComment: boolean;
}

/** The one place that knows. Undefined for somebody who may not even know that it exists. */
export function accessTo(artifact: Artifact, accountId: string): Access | undefined {
  const isOwn = artifact.ownerId === accountId || artifact.ownerId === null;
  return isOwn ? { canWrite: true, canComment: true } : undefined;
}

/** The accounts that may read it. */
export function readersOf({ accounts }: Service, { ownerId }: Artifact): readonly string[] {
  return ownerId === null ? accounts.all().map(({ id }) => id) : [ownerId];
}
