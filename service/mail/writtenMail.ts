import { createHash } from 'node:crypto';
import MailComposer from 'nodemailer/lib/mail-composer';
import { readContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { readCorrespondent } from './correspondents.ts';
import type { OutgoingMail } from './mailServer.ts';

export interface WrittenMail {
  from: string;
  /** Everybody who gets it. */
  to: string[];
  bytes: Buffer;
}

/** The mail as it travels; the copy of whoever sends it also says who got it unseen. */
export async function writeMail(
  service: Pick<Service, 'folder'>,
  mail: OutgoingMail,
  { isOwnCopy = false } = {},
): Promise<WrittenMail> {
  const { messageId, subject, text, html, inReplyTo, references = [], headers = {} } = mail;
  const [to = [], cc = [], bcc = []] = [mail.to, mail.cc, mail.bcc].map((people) =>
    people.map(readCorrespondent).map(({ name, address }) => ({ name: name ?? '', address })),
  );
  const composed = new MailComposer({
    from: mail.from,
    to,
    cc,
    bcc,
    subject,
    messageId,
    date: new Date(mail.at),
    ...(inReplyTo === undefined ? {} : { inReplyTo }),
    references: [...references],
    headers,
    text,
    html,
    attachments: mail.attachments.map(({ sha256, name, mimeType }) => {
      const content = readContent(service, sha256);
      if (!content) throw new Error(`The attachment "${name}" is gone.`);
      return { content, filename: name, contentType: mimeType, contentDisposition: 'attachment' };
    }),
    baseBoundary: createHash('sha256').update(messageId).digest('hex').slice(0, 24),
    newline: 'win',
    disableFileAccess: true,
    disableUrlAccess: true,
  }).compile();
  composed.keepBcc = isOwnCopy;
  return {
    from: mail.from.address,
    to: [...new Set([...to, ...cc, ...bcc].map(({ address }) => address))],
    bytes: await composed.build(),
  };
}
