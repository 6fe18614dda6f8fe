import * as v from 'valibot';
import type { mailRoutes } from '#lib/mail/channels.ts';
import { findItem, wireItem, type PlacedItem } from '../../activity/items.ts';
import { endpoint, reply, type Endpoints } from '../../common/endpoints.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { conversationOfItem, messageOf, originalOf, unreachable } from './itemMails.ts';
import { declareLegitimate, undoMoves } from './moves.ts';
import type { Mailboxes } from './readMails.ts';

/** What the inbox shows of mails, and does with those that an agent has moved. */
export const inboxChannels = (open: Mailboxes) =>
  ({
    'cadence:message': endpoint({
      async handle({ service, account, params }) {
        const item = ownItem(service, account.id, params.id);
        return item.ok ? replyOr(await messageOf(service, open, item)) : item;
      },
    }),
    'cadence:conversation': endpoint({
      async handle({ service, account, params }) {
        const item = ownItem(service, account.id, params.id);
        return item.ok ? replyOr(await conversationOfItem(service, open, item)) : item;
      },
    }),
    'cadence:original': endpoint({
      async handle({ service, account, params }) {
        const item = ownItem(service, account.id, params.id);
        return item.ok ? replyOr(await originalOf(service, open, item)) : item;
      },
    }),
    'cadence:undoMove': endpoint({
      async handle({ service, account, params }) {
        const item = ownItem(service, account.id, params.id);
        if (!item.ok) return item;
        const undone = await undoMoves(service, open, item).catch(unreachable);
        return undone.ok ? replyItem(service, account.id, item.id) : undone;
      },
    }),
    'cadence:legitimate': endpoint({
      body: v.object({ grain: v.picklist(['sender', 'domain']) }),
      handle({ service, account, params, body: { grain } }) {
        const item = ownItem(service, account.id, params.id);
        if (!item.ok) return item;
        const isDeclared = declareLegitimate(service, item, grain);
        if (!isDeclared) return refuse(422, 'Nobody knows who has sent it.');
        return replyItem(service, account.id, item.id);
      },
    }),
  }) satisfies Partial<Endpoints<typeof mailRoutes>>;

/** A colleague to whom an item was given has no way into the mailbox of its owner. */
function ownItem(
  service: Service,
  accountId: string,
  id: string,
): (PlacedItem & { ok: true }) | Refusal {
  const item = findItem(service, accountId, id);
  return item?.ownerId === accountId ? { ...item, ok: true } : notFound('item');
}

const replyOr = <Answer extends object>(answer: Answer | Refusal) =>
  isRefusal(answer) ? answer : reply(answer);

const isRefusal = (answer: object): answer is Refusal => 'ok' in answer && answer.ok === false;

function replyItem(service: Service, accountId: string, id: string) {
  const item = findItem(service, accountId, id);
  return item ? reply(wireItem(service, accountId, item)) : notFound('item');
}
