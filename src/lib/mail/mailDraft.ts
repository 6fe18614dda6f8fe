import { mailAddressOf } from '#lib/bridge/wire/mailReplies.ts';
import type { DraftChange, MailAttachment, Mailbox } from './records.ts';

/** A mail that is being written, as the composer and whoever keeps it share it. */
export interface MailDraft {
  layout: 'inline' | 'window';
  /** The mailbox that it leaves from. */
  accountId: string;
  /** Each an address, or "Name <address>". */
  to: string[];
  cc: string[];
  bcc: string[];
  subject: string;
  html: string;
  text: string;
  attachments: MailAttachment[];
  /** The answered mail goes along below. */
  includeQuote: boolean;
}

/** Where a mail can leave from. */
export type Sender = Pick<Mailbox, 'id' | 'label' | 'email'>;

/** What keeps a mail from leaving. */
export type MissingPart = 'recipient' | 'address' | 'mailbox';

export const isAddress = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

export function missingParts(
  { accountId, to, cc, bcc }: Pick<MailDraft, 'accountId' | 'to' | 'cc' | 'bcc'>,
  accounts: readonly Sender[],
): MissingPart[] {
  const isKnown = accounts.some(({ id }) => id === accountId);
  const areAddresses = [...to, ...cc, ...bcc].every((one) => isAddress(mailAddressOf(one)));
  return [
    ...(to.length === 0 ? (['recipient'] as const) : []),
    ...(areAddresses ? [] : (['address'] as const)),
    ...(isKnown ? [] : (['mailbox'] as const)),
  ];
}

/** Everything goes each time, also what was emptied: else the old subject would leave with the mail. */
export function draftChangeOf(draft: Omit<MailDraft, 'layout'>): Required<DraftChange> {
  const { accountId, to, cc, bcc, subject, text, html, attachments, includeQuote } = draft;
  return { accountId, to, cc, bcc, subject, text, html, attachments, quote: includeQuote };
}
