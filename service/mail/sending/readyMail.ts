import * as v from 'valibot';
import { mailAddressOf } from '#lib/bridge/wire/mailReplies.ts';
import type { MailAttachment } from '#lib/mail/records.ts';
import { refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { checkFiles } from '../drafts/attachments.ts';
import { writtenEntries } from '../drafts/draftChannels.ts';
import { mailboxes } from '../mailboxes.ts';
import { idOf, idsIn } from '../messageIds.ts';
import type { ToHold } from './sends.ts';

export const sentBody = v.object({
  ...writtenEntries,
  accountId: v.string(),
  quoted: v.optional(v.object({ html: v.string(), text: v.string() })),
  inReplyTo: v.optional(v.string()),
  references: v.optional(v.pipe(v.array(v.string()), v.maxLength(100)), []),
});
export type SentBody = v.InferOutput<typeof sentBody>;

const ADDRESS = /^[^\s@<>,;:"]+@[^\s@<>,;:"]+\.[^\s@<>,;:"]+$/;

/** What keeps a mail from leaving, in the words of the composer. */
function missingIn(
  service: Service,
  ownerId: string,
  { accountId, to, cc, bcc }: Pick<SentBody, 'accountId' | 'to' | 'cc' | 'bcc'>,
): string[] {
  const areAddresses = [...to, ...cc, ...bcc].every((one) => ADDRESS.test(mailAddressOf(one)));
  return [
    ...(to.length === 0 ? ['recipient'] : []),
    ...(areAddresses ? [] : ['address']),
    ...(mailboxes.find(service, ownerId, accountId) ? [] : ['mailbox']),
  ];
}

interface Ready extends ToHold {
  ok: true;
}

/** The mail as it can leave; `before` are the files that its draft has already. */
export function readyMail(
  service: Service,
  accountId: string,
  body: SentBody,
  before?: readonly MailAttachment[],
): Ready | Refusal {
  const missing = missingIn(service, accountId, body);
  const mailbox = mailboxes.find(service, accountId, body.accountId);
  if (missing.length > 0 || !mailbox) {
    const reason = 'mail_incomplete';
    return refuse(422, 'The mail cannot leave like this.', { reason, subjects: missing });
  }
  const files = checkFiles(service, accountId, body.attachments, before);
  if (!files.ok) return files;
  const { quoted, inReplyTo = '', references, ...written } = { ...body, ...files };
  const { to, cc, bcc, subject, text, html, attachments } = written;
  const answered = idOf(inReplyTo);
  const conversation = idsIn(references.join(' '));
  return {
    ok: true,
    mail: {
      from: { name: mailbox.data.displayName, address: mailbox.data.email },
      to,
      cc,
      bcc,
      subject,
      text: text + (quoted?.text ?? ''),
      html: html + (quoted?.html ?? ''),
      ...(answered !== null && { inReplyTo: answered, references: conversation }),
      attachments,
    },
    draft: {
      accountId: mailbox.id,
      to,
      cc,
      bcc,
      subject,
      text,
      html,
      attachments,
      quote: quoted !== undefined,
    },
  };
}
