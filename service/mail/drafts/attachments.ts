import { MAIL_ATTACH_MAX_BYTES, type MailAttachment } from '#lib/mail/records.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { markReceived, ticketFor, uploadedSize } from '../../uploads/uploads.ts';

/** Whoever reads a mail can pass its files on, as if they had handed them over. */
export function grantFiles(
  service: Service,
  accountId: string,
  attachments: readonly MailAttachment[],
): void {
  service.database.transaction(() => {
    for (const { sha256, size } of attachments) {
      if (uploadedSize(service, accountId, sha256) === undefined) {
        ticketFor(service, accountId, { sha256, size });
      }
      markReceived(service, accountId, sha256);
    }
  });
}

/** The files with their real sizes. One may go along when the person has handed it over, or the draft had it before. */
export function checkFiles(
  service: Service,
  accountId: string,
  attachments: readonly MailAttachment[],
  before: readonly MailAttachment[] = [],
): { ok: true; attachments: MailAttachment[] } | Refusal {
  const checked: MailAttachment[] = [];
  for (const file of attachments) {
    const known = before.find(({ sha256 }) => sha256 === file.sha256);
    const size = known?.size ?? uploadedSize(service, accountId, file.sha256);
    if (size === undefined) return { ...notFound('file'), subjects: [file.name] };
    checked.push({ ...file, size });
  }
  if (checked.reduce((all, { size }) => all + size, 0) > MAIL_ATTACH_MAX_BYTES) {
    const reason = 'mail_attachments_over_cap';
    return refuse(422, 'The files are too large for a mail.', { reason });
  }
  return { ok: true, attachments: checked };
}
