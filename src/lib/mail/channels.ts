import * as v from 'valibot';
import { activityItem, type WireActivityItem } from '#lib/activity/records.ts';
import type { ApiResult } from '#lib/bridge/api/apiResult.ts';
import { route } from '#lib/bridge/channels/route.ts';
import type { ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { MailGrant } from '#lib/tasks/records.ts';
import {
  mailAttachment,
  mailbox,
  mailMessage,
  type AttachRefusal,
  type Contact,
  type DraftChange,
  type MailAttachment,
  type MailboxSettings,
  type MailboxTest,
  type MailConversation,
  type ScheduleSendResult,
  type SentMail,
  type WireMailbox,
  type WireMailMessage,
} from './records.ts';

interface OfItem {
  id: string;
}
interface OfMailbox {
  accountId: string;
}

const readItem = (item: WireActivityItem) => v.parse(activityItem, item);
const readMessage = (message: WireMailMessage) => v.parse(mailMessage, message);

const sentAnswer = v.object({
  state: v.optional(v.string()),
  sendAt: v.optional(v.string()),
  secondsLeft: v.optional(v.number(), 0),
  sentAt: v.optional(v.string()),
  messageId: v.optional(v.nullable(v.string()), null),
});
type SentAnswer = v.InferInput<typeof sentAnswer>;

/** A service that cannot hold mails has no such address. */
export function scheduleSendResult({
  err,
  res,
  status,
}: ApiResult<SentAnswer>): ScheduleSendResult {
  if (err) {
    if (err.kind === 'server' && (err.status === 404 || err.status === 405)) {
      return { state: 'unsupported' };
    }
    throw err;
  }
  const { state, sendAt, secondsLeft, sentAt, messageId } = v.parse(sentAnswer, res);
  const leaves = Date.parse(sendAt ?? '');
  if (status === 202 && state === 'scheduled' && !Number.isNaN(leaves)) {
    return { state, sendAt: leaves, secondsLeft: Math.max(0, secondsLeft) };
  }
  const left = Date.parse(sentAt ?? '');
  return { state: 'sent', sentAt: Number.isNaN(left) ? Date.now() : left, messageId };
}

export const mailRoutes = {
  'email:list': route<object, WireMailbox[]>()({
    method: 'GET',
    address: '/v1/mail-accounts',
    transform: (mailboxes) => v.parse(v.array(mailbox), mailboxes),
  }),
  'email:create': route<MailboxSettings, WireMailbox>()({
    method: 'POST',
    address: '/v1/mail-accounts',
    body: (settings) => settings,
    transform: (created) => v.parse(mailbox, created),
  }),
  'email:update': route<
    OfMailbox & { updates: Partial<MailboxSettings> & { delegated?: boolean } },
    WireMailbox
  >()({
    method: 'PATCH',
    address: '/v1/mail-accounts/:accountId',
    body: ({ updates }) => updates,
    transform: (changed) => v.parse(mailbox, changed),
  }),
  'email:remove': route<OfMailbox, object>()({
    method: 'DELETE',
    address: '/v1/mail-accounts/:accountId',
  }),
  /** Signs in with these settings; of a stored mailbox, with its passwords where none is given. */
  'email:test': route<Partial<OfMailbox> & MailboxSettings, MailboxTest>()({
    method: 'POST',
    address: '/v1/mail-accounts/test',
    body: (settings) => settings,
  }),
  'email:folders': route<OfMailbox, string[]>()({
    method: 'GET',
    address: '/v1/mail-accounts/:accountId/folders',
  }),

  'contacts:list': route<{ q?: string; limit?: number }, Contact[]>()({
    method: 'GET',
    address: '/v1/contacts',
    query: ({ q, limit }) => ({ q: q || undefined, limit }),
  }),
  'contacts:refresh': route<object, { scannedAt: string }>()({
    method: 'POST',
    address: '/v1/contacts/refresh',
  }),
  'contacts:hide': route<{ id: string }, object>()({
    method: 'POST',
    address: '/v1/contacts/:id/hide',
  }),
  'contacts:show': route<{ id: string }, object>()({
    method: 'DELETE',
    address: '/v1/contacts/:id/hide',
  }),

  'cadence:message': route<OfItem, WireMailMessage>()({
    method: 'GET',
    address: '/v1/activity/:id/message',
    transform: readMessage,
  }),
  'cadence:conversation': route<OfItem, MailConversation>()({
    method: 'GET',
    address: '/v1/activity/:id/conversation',
  }),
  /** The message that a draft answers. */
  'cadence:original': route<OfItem, WireMailMessage>()({
    method: 'GET',
    address: '/v1/activity/:id/original',
    transform: readMessage,
  }),
  'cadence:undoMove': route<OfItem, WireActivityItem>()({
    method: 'POST',
    address: '/v1/activity/:id/undo-move',
    transform: readItem,
  }),
  /** Mails of this sender, or of everybody there, are moved no more. */
  'cadence:legitimate': route<OfItem & { grain: 'sender' | 'domain' }, WireActivityItem>()({
    method: 'POST',
    address: '/v1/activity/:id/legitimate',
    body: ({ grain }) => ({ grain }),
    transform: readItem,
  }),
  'cadence:createDraft': route<DraftChange & { answers?: string }, WireActivityItem>()({
    method: 'POST',
    address: '/v1/activity/drafts',
    body: (draft) => draft,
    transform: readItem,
  }),
  'cadence:editDraft': route<OfItem & DraftChange, WireActivityItem>()({
    method: 'PATCH',
    address: '/v1/activity/:id/draft',
    body: ({ id: _id, ...draft }) => draft,
    transform: readItem,
  }),
  'cadence:scheduleSend': route<OfItem & SentMail, SentAnswer>()({
    method: 'POST',
    address: '/v1/activity/:id/send',
    body: ({ id: _id, ...mail }) => mail,
    map: scheduleSendResult,
  }),
  'cadence:cancelSend': route<OfItem, { state: 'cancelled' | 'left' }>()({
    method: 'DELETE',
    address: '/v1/activity/:id/send',
  }),
  'mail:send': route<SentMail & { draftId?: string }, object>()({
    method: 'POST',
    address: '/v1/mail/send',
    body: (mail) => mail,
  }),

  'scheduler:setMailGrants': route<{ taskId: string; mailGrants: MailGrant[] }, object>()({
    method: 'PUT',
    address: '/v1/schedules/:taskId/mail-grants',
    body: ({ mailGrants }) => ({ mailGrants }),
  }),
};

/** Some of them are made first, such as a presentation with its pictures. */
const MAKING_TIMEOUT_MS = 90_000;

const madeAttachments = v.object({
  attachments: v.array(
    v.object({ attachment: v.optional(mailAttachment), reason: v.optional(v.string()) }),
  ),
});

interface MadeAttachment {
  attachment?: MailAttachment;
  /** Why there is none. */
  reason?: AttachRefusal;
}

export const mailFileRoutes = {
  /** Makes files of what lies in the library; answers one for each, in their order. */
  'mail:makeAttachments': route<
    { artifactIds: readonly ArtifactId[]; heldBytes: number; threadId?: string | undefined },
    { attachments: readonly MadeAttachment[] }
  >()({
    method: 'POST',
    address: '/v1/mail/attachments',
    body: (wanted) => wanted,
    timeoutMs: MAKING_TIMEOUT_MS,
    transform: (answer) => v.parse(madeAttachments, answer),
  }),
};
