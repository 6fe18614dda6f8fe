import * as v from 'valibot';
import { projectOfDraftKey, startDraftKey } from '#lib/bridge/channels/draftKeys.ts';
import { draftSchema } from '#lib/bridge/channels/drafts.ts';
import { recordExists, recordKind } from '../common/records.ts';
import type { Service } from '../common/service.ts';

/**
 * What people have written and not sent, by composer. No live event tells of a draft: a page reads it
 * when it opens the composer, and a write on an older version is refused.
 */
export const drafts = recordKind('draft', v.object(draftSchema.entries), () => []);

/** Whether a key names a composer that the person has. */
export function composerExists(service: Service, accountId: string, key: string): boolean {
  if (key === startDraftKey(null)) return true;
  const projectId = projectOfDraftKey(key);
  if (projectId === undefined) return recordExists(service, accountId, 'thread', key);
  return recordExists(service, accountId, 'project', projectId);
}

/**
 * Removes the draft from which a message was sent. One that was changed in the meantime stays: it
 * holds words that the message does not.
 */
export function removeSentDraft(
  service: Service,
  accountId: string,
  key: string,
  etag: string | null | undefined,
): void {
  if (etag) drafts.remove(service, accountId, key, { ifMatch: `"${etag}"` });
}
