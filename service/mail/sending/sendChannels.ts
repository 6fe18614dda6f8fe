import * as v from 'valibot';
import { SEND_UNCONFIRMED } from '#lib/bridge/wire/mailReplies.ts';
import type { mailRoutes } from '#lib/mail/channels.ts';
import { SEND_FAILURES, SEND_HOLD_MS, type SendFailure } from '#lib/mail/records.ts';
import { findItem } from '../../activity/items.ts';
import { markItems } from '../../activity/changes.ts';
import { iso } from '../../common/clock.ts';
import { endpoint, reply, type Endpoints } from '../../common/endpoints.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { LONGEST_MAIL } from '../drafts/draftChannels.ts';
import { createDraft, openDraft, readDraft } from '../drafts/drafts.ts';
import type { OpenMailboxes } from '../openMailboxes.ts';
import type { Outbox } from './outbox.ts';
import { readyMail, sentBody, type SentBody } from './readyMail.ts';
import { cancelSend, holdSend, isLeaving, type Held, type ToHold } from './sends.ts';

type Mailboxes = Pick<OpenMailboxes, 'serverOf'>;

/** Some mailboxes ask the person first whether such a mail may leave. */
function refuseForbidden(
  mailboxes: Mailboxes,
  accountId: string,
  { mail, draft }: ToHold,
): Refusal | undefined {
  const reason = mailboxes.serverOf(accountId, draft.accountId)?.forbids?.(mail);
  return reason === undefined
    ? undefined
    : refuse(403, 'The person has to allow such mails first.', { reason });
}

/** Holds the mail of a draft, which then leaves by itself. */
function sendDraft(
  service: Service,
  mailboxes: Mailboxes,
  accountId: string,
  itemId: string,
  body: SentBody,
  holdMs: number,
): Held | Refusal {
  const item = openDraft(service, accountId, itemId);
  if (!item.ok) return item;
  if (item.ownerId !== accountId) {
    return refuse(403, 'Only its owner sends a mail.', { reason: 'owner_only' });
  }
  if (isLeaving(service, itemId)) {
    return refuse(409, 'The mail is leaving.', { reason: 'mail_left' });
  }
  const ready = readyMail(service, accountId, body, readDraft(item).attachments);
  if (!ready.ok) return ready;
  return refuseForbidden(mailboxes, accountId, ready) ?? holdSend(service, item, ready, holdMs);
}

/** It gets an item of its own: what doesn't leave can be read and sent again there. */
function sendNew(
  service: Service,
  mailboxes: Mailboxes,
  accountId: string,
  body: SentBody,
): Held | Refusal {
  const ready = readyMail(service, accountId, body);
  if (!ready.ok) return ready;
  const forbidden = refuseForbidden(mailboxes, accountId, ready);
  if (forbidden) return forbidden;
  return service.database.transaction(() => {
    const item = findItem(service, accountId, createDraft(service, accountId, ready.draft));
    if (!item) return notFound('draft');
    markItems(service, accountId, [item.id], 'read');
    return holdSend(service, item, ready, 0);
  });
}

const FAILURES: Readonly<Record<SendFailure, Refusal>> = {
  refused: refuse(502, 'The mail server refuses this mail.', { reason: 'mail_refused' }),
  unavailable: refuse(502, 'The mailbox cannot be reached.', { reason: 'mailbox_unavailable' }),
  interrupted: refuse(502, 'Nobody knows whether it has left.', { reason: SEND_UNCONFIRMED }),
};

export const sendChannels = (outbox: Outbox, mailboxes: Mailboxes) =>
  ({
    'cadence:scheduleSend': endpoint({
      limit: LONGEST_MAIL,
      body: sentBody,
      handle({ service, account, params, body }) {
        const held = sendDraft(service, mailboxes, account.id, params.id, body, SEND_HOLD_MS);
        if (!held.ok) return held;
        const secondsLeft = SEND_HOLD_MS / 1000;
        const answer = { state: 'scheduled', sendAt: iso(held.sendAt), secondsLeft };
        return reply(answer, { status: 202 });
      },
    }),
    'cadence:cancelSend': endpoint({
      handle({ service, account, params }) {
        const item = findItem(service, account.id, params.id);
        if (item?.kind !== 'mail_draft' || item.ownerId !== account.id) return notFound('draft');
        const state = cancelSend(service, account.id, item.id) ? 'cancelled' : 'left';
        return reply({ state } as const);
      },
    }),
    'mail:send': endpoint({
      limit: LONGEST_MAIL,
      body: v.object({ ...sentBody.entries, draftId: v.optional(v.string()) }),
      async handle({ service, account, left, body: { draftId, ...body } }) {
        const held =
          draftId === undefined
            ? sendNew(service, mailboxes, account.id, body)
            : sendDraft(service, mailboxes, account.id, draftId, body, 0);
        if (!held.ok) return held;
        await outbox.settle(held.itemId, left);
        const { sentAt, sendFailure } = findItem(service, account.id, held.itemId)?.payload ?? {};
        if (typeof sentAt === 'string') return reply({ sentAt });
        const failure = SEND_FAILURES.find((known) => known === sendFailure);
        return FAILURES[failure ?? 'interrupted'];
      },
    }),
  }) satisfies Partial<Endpoints<typeof mailRoutes>>;
