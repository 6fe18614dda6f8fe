import * as v from 'valibot';
import { projectOfDraftKey, startDraftKey } from '#lib/bridge/channels/draftKeys.ts';
import { draftRoutes, draftSchema } from '#lib/bridge/channels/drafts.ts';
import { iso } from '../common/clock.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { recordKind } from '../common/records.ts';
import { notFound } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { projects } from '../projects/projects.ts';
import { threads } from './threads.ts';

/**
 * What people have written and not sent, by composer. No live event tells of a draft: a page reads it
 * when it opens the composer, and a write on an older version is refused.
 */
export const drafts = recordKind('draft', v.object(draftSchema.entries), () => []);

export const draftChannels = answerChannels(draftRoutes, {
  'draft:get': endpoint({
    handle({ service, account, params: { key } }) {
      const found = drafts.find(service, account.id, key);
      if (!found) return reply(null);
      const { etag, data, updatedAt } = found;
      return reply({ etag, draft: { ...data, updatedAt: iso(updatedAt) } });
    },
  }),
  'draft:put': endpoint({
    body: draftSchema,
    handle({ service, account, params: { key }, body, ...conditions }) {
      if (!composerExists(service, account.id, key)) return notFound('composer');
      const stored = drafts.put(service, account.id, key, body, conditions);
      return stored.ok ? reply({ etag: stored.etag }) : stored;
    },
  }),
  'draft:remove': endpoint({
    handle({ service, account, params: { key }, ...conditions }) {
      // One that went with its message, or from another device, is gone as it should be.
      if (!drafts.find(service, account.id, key)) return reply({});
      const removed = drafts.remove(service, account.id, key, conditions);
      return removed.ok ? reply({}) : removed;
    },
  }),
});

/** The digests of all files that stand beside unsent words. */
export function draftedContents({ database: { sql } }: Service): string[] {
  const rows = sql.all`SELECT DISTINCT file.value ->> '$.sha256' AS sha256
    FROM records, json_each(data, '$.attachments') AS file
    WHERE kind = 'draft' AND file.value ->> '$.sha256' IS NOT NULL`;
  return rows.map((row) => String(row['sha256']));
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

/** Whether a key names a composer that the person has. */
function composerExists(service: Service, accountId: string, key: string): boolean {
  if (key === startDraftKey(null)) return true;
  const projectId = projectOfDraftKey(key);
  const owner =
    projectId === undefined
      ? threads.find(service, accountId, key)
      : projects.find(service, accountId, projectId);
  return owner !== undefined;
}
