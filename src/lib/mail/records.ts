import * as v from 'valibot';
import {
  filledTextOrNull,
  instantOrNull,
  text,
  textOrNull,
  texts,
  trueOnly,
} from '#lib/bridge/channels/members.ts';

const filledText = v.pipe(
  v.optional(filledTextOrNull),
  v.transform((value) => value ?? undefined),
);
const port = v.fallback(v.optional(v.number()), undefined);
const flag = v.fallback(v.optional(v.boolean()), undefined);

export const MAIL_PROVIDERS = ['gmail', 'microsoft', 'imap'] as const;
export type MailProvider = (typeof MAIL_PROVIDERS)[number];

export const mailbox = v.object({
  id: text,
  label: text,
  email: text,
  provider: v.picklist(MAIL_PROVIDERS),
  status: v.picklist(['connected', 'error', 'disconnected']),
  displayName: filledText,
  imapHost: filledText,
  imapPort: port,
  imapSsl: flag,
  imapUser: filledText,
  smtpHost: filledText,
  smtpPort: port,
  smtpSsl: flag,
  smtpUser: filledText,
  lastError: filledText,
  hasImapPassword: trueOnly,
  hasSmtpPassword: trueOnly,
  /** Agents may use it. */
  delegated: trueOnly,
  keyScheme: v.fallback(v.picklist(['envelope', 'device']), 'device'),
  authMethod: v.fallback(v.picklist(['connection', 'password']), 'password'),
  lastTestedAt: v.pipe(
    v.optional(instantOrNull),
    v.transform((at) => at ?? undefined),
  ),
});
/** A mailbox that the person has connected. */
export type Mailbox = v.InferOutput<typeof mailbox>;
export type WireMailbox = v.InferInput<typeof mailbox>;

/** What people set of one with a password of its own; passwords never come back. */
export interface MailboxSettings {
  provider: MailProvider;
  label: string;
  email: string;
  displayName: string;
  imapHost: string;
  imapPort: number;
  /** Encrypted from the first byte; else STARTTLS is demanded. */
  imapSsl: boolean;
  imapUser: string;
  smtpHost: string;
  smtpPort: number;
  smtpSsl: boolean;
  smtpUser: string;
  /** Left out, the stored one stays. */
  imapPassword?: string;
  smtpPassword?: string;
}

/** Why a half of a mailbox cannot be used. */
export const MAILBOX_FAULTS = [
  'name',
  'port',
  'encryption',
  'certificate',
  'password',
  'other',
] as const;
export type MailboxFault = (typeof MAILBOX_FAULTS)[number];
export interface MailboxTest {
  imap: MailboxFault | null;
  smtp: MailboxFault | null;
}

export const mailAttachment = v.object({
  /** Two of the same are one. */
  sha256: v.string(),
  name: v.string(),
  mimeType: v.string(),
  size: v.number(),
});
export type MailAttachment = v.InferOutput<typeof mailAttachment>;

export const mailMessage = v.object({
  messageId: textOrNull,
  references: texts,
  from: v.fallback(v.object({ name: textOrNull, address: text }), { name: null, address: '' }),
  /** Each an address, or "Name <address>". */
  to: texts,
  cc: texts,
  /** As it was sent. */
  date: textOrNull,
  subject: text,
  text,
  html: textOrNull,
  attachments: v.fallback(v.array(mailAttachment), () => []),
});
export type MailMessage = v.InferOutput<typeof mailMessage>;
export type WireMailMessage = v.InferInput<typeof mailMessage>;

/** The mails that answer each other, the oldest first. */
export interface MailConversation {
  total: number;
  messages: MailMessage[];
}

export interface Contact {
  id: string;
  address: string;
  displayName: string;
  /** How many mails went there and came from there. */
  sent: number;
  received: number;
  lastSeenAt: string | null;
}

export const draftContent = v.object({
  /** The mailbox that it leaves from; empty while nobody has chosen one. */
  accountId: text,
  /** Each an address, or "Name <address>". */
  to: texts,
  cc: texts,
  bcc: texts,
  /** Those for whom an agent found no address. */
  unresolved: texts,
  subject: text,
  text,
  html: text,
  attachments: v.fallback(v.array(mailAttachment), () => []),
  /** The answered mail goes along below. */
  quote: trueOnly,
  /** The id of the answered mail. */
  inReplyTo: textOrNull,
});
/** A mail that is being written, as the payload of its item has it. */
export type MailDraftContent = v.InferOutput<typeof draftContent>;

/** What is stored of a mail that is being written. What is left out is empty. */
export interface DraftChange {
  accountId?: string;
  to?: string[];
  cc?: string[];
  bcc?: string[];
  subject?: string;
  text: string;
  html: string;
  attachments?: MailAttachment[];
  /** The answered mail goes along below. */
  quote?: boolean;
}

export interface SentMail {
  accountId: string;
  to: string[];
  cc?: string[];
  bcc?: string[];
  subject: string;
  text: string;
  html: string;
  quoted?: { html: string; text: string };
  inReplyTo?: string;
  references?: string[];
  attachments?: MailAttachment[];
}

export const SEND_FAILURES = ['refused', 'interrupted', 'unavailable'] as const;
export type SendFailure = (typeof SEND_FAILURES)[number];

export type ScheduleSendResult =
  | { state: 'scheduled'; sendAt: number; secondsLeft: number }
  | { state: 'sent'; sentAt: number; messageId: string | null }
  | { state: 'unsupported' };

/** Why something of the library cannot go along with a mail. */
export const ATTACH_REFUSALS = [
  'artifact_kind_not_exportable',
  'artifact_not_found',
  'artifact_content_unreadable',
  'artifact_too_large',
  'mail_attachments_over_cap',
  'storage_full',
] as const;
export type AttachRefusal = (typeof ATTACH_REFUSALS)[number];

/** All that a mail may carry. */
export const MAIL_ATTACH_MAX_BYTES = 20 * 1024 * 1024;
/** How long a mail is held, so that one can think better of it. */
export const SEND_HOLD_MS = 10_000;
