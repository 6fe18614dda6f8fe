import type { MailConversation, MailMessage } from '#lib/mail/records.ts';
import type { PlacedItem } from '../../activity/items.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { faultOf } from '../faults.ts';
import { conversationOf } from '../keptMails.ts';
import type { OutgoingMail } from '../mailServer.ts';
import { sendOf } from '../sending/sends.ts';
import { readMailOf, type Mailboxes } from './readMails.ts';

/** Nobody reads further back at once; each is fetched from the mailbox. */
const MOST_READ = 20;

/** The mail that an item is about: one that was sent, or moved. */
export async function messageOf(
  service: Service,
  open: Mailboxes,
  item: PlacedItem,
): Promise<MailMessage | Refusal> {
  const send = sendOf(service, item.id);
  if (send?.state === 'left' || send?.state === 'kept') return sentMessage(send.mail);
  return readOr(service, open, item, textAt(item, 'messageId'));
}

/** The mail that a draft answers. */
export const originalOf = (
  service: Service,
  open: Mailboxes,
  item: PlacedItem,
): Promise<MailMessage | Refusal> => readOr(service, open, item, textAt(item, 'inReplyTo'));

export async function conversationOfItem(
  service: Service,
  open: Mailboxes,
  item: PlacedItem,
): Promise<MailConversation | Refusal> {
  const id = textAt(item, 'messageId') ?? textAt(item, 'inReplyTo');
  if (id === null) return { total: 0, messages: [] };
  const mails = conversationOf(service, item.ownerId, id);
  const read = mails
    .slice(-MOST_READ)
    .map(async ({ messageId, mailboxId }) =>
      messageId === null
        ? []
        : ((await readMailOf(service, open, item.ownerId, messageId, [mailboxId])) ?? []),
    );
  try {
    return { total: mails.length, messages: (await Promise.all(read)).flat() };
  } catch (error) {
    return unreachable(error);
  }
}

export function unreachable(error: unknown): Refusal {
  const fault = faultOf(error);
  if (fault === 'other') console.error('A mail could not be reached:', error);
  return refuse(502, 'The mailbox cannot be reached.', { reason: `mailbox_${fault}` });
}

const textAt = ({ payload }: PlacedItem, name: string): string | null => {
  const value = payload[name];
  return typeof value === 'string' && value !== '' ? value : null;
};

async function readOr(
  service: Service,
  open: Mailboxes,
  { ownerId }: PlacedItem,
  messageId: string | null,
): Promise<MailMessage | Refusal> {
  try {
    const read =
      messageId === null ? undefined : await readMailOf(service, open, ownerId, messageId);
    return read ?? notFound('mail');
  } catch (error) {
    return unreachable(error);
  }
}

/** As it has left: its copy may not lie in the mailbox yet. */
const sentMessage = ({
  to,
  cc,
  at,
  from,
  references = [],
  attachments,
  ...mail
}: OutgoingMail) => ({
  messageId: mail.messageId,
  references: [...references],
  from: { name: from.name || null, address: from.address },
  to: [...to],
  cc: [...cc],
  date: new Date(at).toUTCString(),
  subject: mail.subject,
  text: mail.text,
  html: mail.html || null,
  attachments: [...attachments],
});
