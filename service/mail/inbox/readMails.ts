import type { MailMessage } from '#lib/mail/records.ts';
import type { Service } from '../../common/service.ts';
import { grantFiles } from '../drafts/attachments.ts';
import { findMails } from '../findMails.ts';
import { mailboxes } from '../mailboxes.ts';
import type { Envelope } from '../mailServer.ts';
import type { OpenMailboxes } from '../openMailboxes.ts';
import { readMail } from '../readMail.ts';

export type Mailboxes = Pick<OpenMailboxes, 'serverOf'>;

interface Place extends Pick<Envelope, 'folder' | 'uid'> {
  mailboxId: string;
}

/** Reads a mail by its id in one of these mailboxes, or in any. What cannot be reached throws. */
export async function readMailOf(
  service: Service,
  open: Mailboxes,
  accountId: string,
  messageId: string,
  mailboxIds: readonly string[] = mailboxes.all(service, accountId).map(({ id }) => id),
): Promise<MailMessage | undefined> {
  const [known] = findMails(service, accountId, { mailboxIds, messageId, limit: 1 });
  // It may have been moved since.
  const bytes = known && (await fetchAt(open, accountId, known).catch(() => undefined));
  if (bytes) return keepFiles(service, accountId, await readMail(service, bytes));
  const found = await searchMail(open, accountId, messageId, mailboxIds);
  if (!found) return undefined;
  return keepFiles(
    service,
    accountId,
    await readMail(service, await fetchAt(open, accountId, found)),
  );
}

/** Where it lies now, in whatever folder. */
export async function searchMail(
  open: Mailboxes,
  accountId: string,
  messageId: string,
  mailboxIds: readonly string[],
): Promise<(Envelope & Place) | undefined> {
  for (const mailboxId of mailboxIds) {
    const found = await open.serverOf(accountId, mailboxId)?.find(messageId);
    if (found) return { ...found, mailboxId };
  }
  return undefined;
}

async function fetchAt(open: Mailboxes, accountId: string, { mailboxId, folder, uid }: Place) {
  const server = open.serverOf(accountId, mailboxId);
  if (!server) throw new Error('The mailbox is not connected any more.');
  return server.fetch({ folder, uid });
}

function keepFiles(service: Service, accountId: string, message: MailMessage): MailMessage {
  grantFiles(service, accountId, message.attachments);
  return message;
}
