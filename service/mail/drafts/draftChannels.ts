import * as v from 'valibot';
import { sha256Schema } from '#lib/bridge/channels/messageAttachment.ts';
import type { mailRoutes } from '#lib/mail/channels.ts';
import { markItems } from '../../activity/changes.ts';
import { findItem, wireItem } from '../../activity/items.ts';
import { MEGABYTE } from '../../common/body.ts';
import { endpoint, reply, type Endpoints } from '../../common/endpoints.ts';
import { notFound, refuse } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { checkFiles } from './attachments.ts';
import { changeDraft, createDraft, openDraft, readDraft } from './drafts.ts';

/** For the text alone: files go by their digests. */
export const LONGEST_MAIL = 8 * MEGABYTE;

const recipients = v.optional(
  v.pipe(v.array(v.pipe(v.string(), v.trim(), v.maxLength(500))), v.maxLength(500)),
  [],
);
/** What a mail says, whether it is kept or sent. What is left out is empty. */
export const writtenEntries = {
  to: recipients,
  cc: recipients,
  bcc: recipients,
  subject: v.optional(v.pipe(v.string(), v.maxLength(2000)), ''),
  text: v.string(),
  html: v.string(),
  attachments: v.optional(
    v.pipe(
      v.array(
        v.object({
          sha256: sha256Schema,
          name: v.pipe(v.string(), v.minLength(1), v.maxLength(255)),
          mimeType: v.pipe(v.string(), v.maxLength(255)),
          size: v.number(),
        }),
      ),
      v.maxLength(100),
    ),
    [],
  ),
};
const draftBody = v.object({
  ...writtenEntries,
  accountId: v.optional(v.string()),
  quote: v.optional(v.boolean(), false),
});

const replyItem = (service: Service, accountId: string, id: string) => {
  const item = findItem(service, accountId, id);
  return item ? reply(wireItem(service, accountId, item)) : notFound('draft');
};

export const draftChannels = {
  'cadence:createDraft': endpoint({
    limit: LONGEST_MAIL,
    body: v.object({ ...draftBody.entries, answers: v.optional(v.string()) }),
    handle({ service, account, body: { answers, ...written } }) {
      const files = checkFiles(service, account.id, written.attachments);
      if (!files.ok) return files;
      const answered = answers === undefined ? undefined : findItem(service, account.id, answers);
      if (answers !== undefined && answered?.ownerId !== account.id) return notFound('item');
      const { messageId, accountId = '' } = answered?.payload ?? {};
      const id = service.database.transaction(() => {
        const made = createDraft(service, account.id, {
          ...written,
          accountId: written.accountId ?? String(accountId),
          attachments: files.attachments,
          inReplyTo: typeof messageId === 'string' ? messageId : null,
        });
        // Who has just begun it needs no word of it.
        markItems(service, account.id, [made], 'read');
        return made;
      });
      return { ...replyItem(service, account.id, id), status: 201 };
    },
  }),
  'cadence:editDraft': endpoint({
    limit: LONGEST_MAIL,
    body: draftBody,
    handle({ service, account, params, body: { accountId, ...written } }) {
      const item = openDraft(service, account.id, params.id);
      if (!item.ok) return item;
      if (item.payload['scheduledSendAt']) {
        return refuse(409, 'The mail is about to leave.', { reason: 'mail_held' });
      }
      const before = readDraft(item).attachments;
      const files = checkFiles(service, account.id, written.attachments, before);
      if (!files.ok) return files;
      changeDraft(service, account.id, item, {
        ...written,
        // A colleague who has it has other mailboxes.
        ...(accountId !== undefined && item.ownerId === account.id && { accountId }),
        attachments: files.attachments,
        unresolved: [],
      });
      return replyItem(service, account.id, item.id);
    },
  }),
} satisfies Partial<Endpoints<typeof mailRoutes>>;
