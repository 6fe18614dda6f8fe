import type { Service } from '../common/service.ts';
import { openSmtpConnection, orBroken, type Access } from './access.ts';
import type { OutgoingMail } from './mailServer.ts';
import { writeMail } from './writtenMail.ts';

/** Sends a mail with its files through a server that takes mails; the rest as `send` of a mailbox has it. */
export async function sendMail(
  service: Pick<Service, 'folder'>,
  access: Access,
  mail: OutgoingMail,
  leaving: () => void,
): Promise<string[]> {
  const { from, to, bytes } = await writeMail(service, mail);
  const connection = await openSmtpConnection(access);
  try {
    leaving();
    const sent = await orBroken<{ rejected: string[] }>(connection, (done) =>
      connection.send({ from, to, size: bytes.length }, bytes, done),
    );
    return sent?.rejected ?? [];
  } finally {
    connection.quit();
  }
}
