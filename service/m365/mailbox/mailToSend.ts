import * as v from 'valibot';
import { MEGABYTE } from '../../common/body.ts';
import type { OutgoingMail } from '../../mail/mailServer.ts';
import { pathPart, type GraphCall } from '../connector/callGraph.ts';
import { mailboxFailure, type Asker } from './askMailbox.ts';
import { bytesOf, graphAttachment, graphMessage } from './graphMail.ts';

/** A whole mail as it travels, with some room for the words around its files. */
const MOST_AT_ONCE = 4 * MEGABYTE - 64 * 1024;
/** Of a mail that is written there first, larger files go in parts. */
const MOST_OF_FILE = 3 * MEGABYTE;
const TIMEOUT_MS = 60_000;
const WRITES = { method: 'POST', needs: 'mail_write' } as const;

/** Files grow by a third on the way. */
export const isLarge = ({ html, attachments }: Pick<OutgoingMail, 'html' | 'attachments'>) =>
  attachments.reduce((sum, { size }) => sum + (size * 4) / 3, Buffer.byteLength(html) * 1.1) >
  MOST_AT_ONCE;

/** All but the last word, after which it leaves. */
export interface MailToSend {
  leave: GraphCall;
  /** Leaves nothing of it there. */
  throwAway(): Promise<void>;
}

export async function mailToSend(asker: Asker, mail: OutgoingMail): Promise<MailToSend> {
  const { service } = asker.connector;
  if (!isLarge(mail)) {
    const attachments = mail.attachments.map((file) => graphAttachment(service, file));
    const json = { message: { ...graphMessage(mail), attachments }, saveToSentItems: true };
    return {
      leave: { method: 'POST', path: '/me/sendMail', json },
      throwAway: async () => undefined,
    };
  }
  const written = { ...WRITES, path: '/me/messages', json: graphMessage(mail) };
  const { id } = await asker.read(written, v.object({ id: v.string() }));
  const draft = `/me/messages/${pathPart(id)}`;
  const throwAway = async () => {
    // Where that fails, the person finds it among their drafts.
    await asker.ask({ method: 'DELETE', path: draft, needs: 'mail_write' });
  };
  try {
    for (const file of mail.attachments) await upload(asker, `${draft}/attachments`, file);
  } catch (error) {
    await throwAway();
    throw error;
  }
  return { leave: { ...WRITES, path: `${draft}/send` }, throwAway };
}

async function upload(
  { connector: { service, server }, call, read }: Asker,
  at: string,
  file: OutgoingMail['attachments'][number],
): Promise<void> {
  if (file.size < MOST_OF_FILE) {
    await call({ ...WRITES, path: at, json: graphAttachment(service, file) });
    return;
  }
  const { name, size, mimeType: contentType } = file;
  const json = { AttachmentItem: { attachmentType: 'file', name, size, contentType } };
  const { uploadUrl } = await read(
    { ...WRITES, path: `${at}/createUploadSession`, json },
    v.object({ uploadUrl: v.string() }),
  );
  const bytes = new Uint8Array(bytesOf(service, file));
  for (let from = 0; from < bytes.length; from += MOST_OF_FILE) {
    const part = bytes.subarray(from, from + MOST_OF_FILE);
    // The address is good by itself, and must not see the person's token.
    const { ok } = await server.fetch(uploadUrl, {
      method: 'PUT',
      headers: {
        'Content-Type': 'application/octet-stream',
        'Content-Range': `bytes ${from}-${from + part.length - 1}/${bytes.length}`,
      },
      body: part,
      signal: AbortSignal.timeout(TIMEOUT_MS),
    });
    if (!ok) throw mailboxFailure({ ok: false, reason: 'unavailable' });
  }
}
