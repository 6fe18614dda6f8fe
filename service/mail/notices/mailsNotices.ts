import { randomUUID } from 'node:crypto';
import type { NoticeMail } from '../../area/noticeMail.ts';
import type { Service } from '../../common/service.ts';
import { lastReadOf } from '../keptMails.ts';
import { mailboxes } from '../mailboxes.ts';
import type { OpenMailboxes } from '../openMailboxes.ts';
import { noteOwnMail } from './ownMails.ts';

/** Notices go from the first mailbox of a person to its own address. */
export function mailsNotices(service: Service, open: Pick<OpenMailboxes, 'serverOf'>): NoticeMail {
  return {
    canSend: (accountId) => sendingMailbox(service, accountId) !== undefined,
    async send(accountId, { subject, text, html }, leaving = () => undefined) {
      const mailbox = sendingMailbox(service, accountId);
      const server = mailbox && open.serverOf(accountId, mailbox.id);
      if (!server) throw new Error('There is no mailbox to send from.');
      const { email: address } = mailbox.data;
      const messageId = `<${randomUUID()}@${address.split('@').at(-1)}>`;
      noteOwnMail(service, accountId, messageId);
      const mail = {
        messageId,
        from: { name: 'Dovrane', address },
        to: [address],
        cc: [],
        bcc: [],
        subject,
        text,
        html,
        attachments: [],
        // So no machine answers, such as one that says that somebody is away.
        headers: { 'Auto-Submitted': 'auto-generated' },
        at: service.clock.now(),
      };
      await server.send(mail, leaving);
    },
  };
}

/** The first one that could be used, and still can as far as anybody knows: a connection that is lost comes back. */
const sendingMailbox = (service: Service, accountId: string) =>
  mailboxes
    .all(service, accountId)
    .toSorted((one, other) => one.createdAt - other.createdAt)
    .find(({ id, data }) => data.fault !== 'password' && lastReadOf(service, id) !== undefined);
