import * as v from 'valibot';
import { mailAddressOf } from '#lib/bridge/wire/mailReplies.ts';
import { updateItem } from '../../activity/changes.ts';
import type { PlacedItem } from '../../activity/items.ts';
import { iso } from '../../common/clock.ts';
import { recordKind } from '../../common/records.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { searchMail, type Mailboxes } from './readMails.ts';

const move = v.object({
  mailboxId: v.string(),
  messageId: v.string(),
  subject: v.string(),
  /** The folders. */
  from: v.string(),
  to: v.string(),
  /** An address. */
  sender: v.string(),
});
/** A mail that an agent has put into another folder. */
export type Move = v.InferOutput<typeof move>;

const moves = v.fallback(v.array(move), () => []);

export const movesOf = ({ kind, payload }: Pick<PlacedItem, 'kind' | 'payload'>): Move[] =>
  kind === 'mail_moved' ? v.parse(moves, payload['moves']) : [];

/** Puts the mails back where they were; those that lie there already stay, so that it can be tried again. */
export async function undoMoves(
  service: Service,
  open: Mailboxes,
  item: PlacedItem,
): Promise<{ ok: true } | Refusal> {
  const moved = movesOf(item);
  if (moved.length === 0) return notFound('move');
  let found = 0;
  for (const { mailboxId, messageId, from } of moved) {
    const mail = await searchMail(open, item.ownerId, messageId, [mailboxId]);
    if (!mail) continue;
    found += 1;
    if (mail.folder === from) continue;
    await open.serverOf(item.ownerId, mailboxId)?.move(mail, from);
  }
  if (found === 0) return refuse(409, 'The mail is there no more.', { reason: 'mail_gone' });
  const payload = { undoneAt: iso(service.clock.now()) };
  updateItem(service, item.ownerId, item.id, { payload });
  return { ok: true };
}

/** Senders and domains whose mails are to stay where they are, by their name. */
const legitimate = recordKind('legitimateSender', v.object({}), () => []);

const domainOf = (address: string) => address.slice(address.lastIndexOf('@') + 1);

/** False when nobody knows who sent the mails. */
export function declareLegitimate(
  service: Service,
  item: PlacedItem,
  grain: 'sender' | 'domain',
): boolean {
  const senders = movesOf(item).flatMap(({ sender }) => mailAddressOf(sender) || []);
  service.database.transaction(() => {
    for (const address of senders) {
      const name = grain === 'sender' ? address : domainOf(address);
      legitimate.put(service, item.ownerId, name, {});
    }
    if (senders.length > 0) {
      updateItem(service, item.ownerId, item.id, { payload: { legitimate: grain } });
    }
  });
  return senders.length > 0;
}

export function isLegitimate(service: Service, accountId: string, sender: string): boolean {
  const address = mailAddressOf(sender);
  return [address, domainOf(address)].some(
    (name) => legitimate.find(service, accountId, name) !== undefined,
  );
}
