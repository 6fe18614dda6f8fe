import * as v from 'valibot';
import {
  MAILBOX_FAULTS,
  type MailboxFault,
  type MailboxSettings,
  type WireMailbox,
} from '#lib/mail/records.ts';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { iso } from '../common/clock.ts';
import { recordKind, type Stored } from '../common/records.ts';
import type { Service } from '../common/service.ts';
import type { Seal } from '../settings/seal.ts';
import type { Access } from './access.ts';
import { connectedFaultWords, faultWords } from './faults.ts';
import { lastReadOf } from './keptMails.ts';

const ofEach = {
  label: v.string(),
  email: v.string(),
  displayName: v.string(),
  /** Agents may use it. */
  delegated: v.boolean(),
  /** Undefined until somebody has tried to read it. */
  fault: v.optional(v.nullable(v.picklist(MAILBOX_FAULTS))),
};
const ownMailbox = v.object({
  ...ofEach,
  provider: v.picklist(['gmail', 'imap']),
  imapHost: v.string(),
  imapPort: v.number(),
  imapSsl: v.boolean(),
  imapUser: v.string(),
  smtpHost: v.string(),
  smtpPort: v.number(),
  smtpSsl: v.boolean(),
  smtpUser: v.string(),
  /** Both passwords, sealed. */
  locked: v.string(),
});
/** It has servers of its own, and a password for them. */
export type OwnMailbox = v.InferOutput<typeof ownMailbox>;

/** Of an account that the person has connected: whoever keeps the connection knows how it is reached. */
const connectedMailbox = v.object({ ...ofEach, provider: v.literal('microsoft') });
export type ConnectedMailbox = v.InferOutput<typeof connectedMailbox>;

const mailboxSchema = v.variant('provider', [ownMailbox, connectedMailbox]);
export type StoredMailbox = v.InferOutput<typeof mailboxSchema>;

export const isConnected = (mailbox: StoredMailbox): mailbox is ConnectedMailbox =>
  mailbox.provider === 'microsoft';

export const mailboxes = recordKind('mailbox', mailboxSchema, () => [{ type: 'mailbox.changed' }]);

/** The mailbox of an account that is connected elsewhere, once the person has added it. */
export function connectedMailboxOf(
  service: Service,
  accountId: string,
  email: string,
): Stored<StoredMailbox> | undefined {
  return mailboxes
    .all(service, accountId)
    .find(({ data }) => isConnected(data) && data.email.toLowerCase() === email.toLowerCase());
}

const passwordsSchema = v.object({ imap: v.nullable(v.string()), smtp: v.nullable(v.string()) });
export type Passwords = v.InferOutput<typeof passwordsSchema>;

/** None when the seal is another one than it was: the person has to give them again. */
export function openPasswords(seal: Seal, { locked }: Pick<OwnMailbox, 'locked'>): Passwords {
  try {
    return v.parse(passwordsSchema, JSON.parse(seal.open(locked)));
  } catch {
    return { imap: null, smtp: null };
  }
}

type Hosts = Pick<MailboxSettings, 'imapHost' | 'smtpHost'>;
type Given = Pick<MailboxSettings, 'imapPassword' | 'smtpPassword'>;

/**
 * The passwords for these settings. What is stored goes only to the server that it was given for. Most mailboxes have one password
 * for both halves, and people write it once.
 */
export function passwordsFor(
  { imapHost, smtpHost, imapPassword, smtpPassword }: Hosts & Given,
  stored?: { mailbox: Hosts; passwords: Passwords },
): Passwords {
  const kept = {
    imap: stored?.mailbox.imapHost === imapHost ? stored.passwords.imap : null,
    smtp: stored?.mailbox.smtpHost === smtpHost ? stored.passwords.smtp : null,
  };
  const hadOne = stored === undefined || stored.passwords.imap === stored.passwords.smtp;
  return {
    imap: imapPassword || kept.imap,
    smtp: smtpPassword || (hadOne && imapPassword) || kept.smtp,
  };
}

/** The usual ports say themselves whether a connection is encrypted from its first byte, whatever was ticked. */
const isEncryptedAt = new Map([
  [993, true],
  [465, true],
  [143, false],
  [587, false],
  [25, false],
]);

type Settings = Omit<MailboxSettings, 'imapPassword' | 'smtpPassword' | 'provider' | 'label'>;

export function accessOf(
  { email, imapUser, smtpUser, ...to }: Settings,
  passwords: Passwords,
): { imap: Access; smtp: Access } {
  const user = imapUser || email;
  return {
    imap: {
      host: to.imapHost,
      port: to.imapPort,
      isEncrypted: isEncryptedAt.get(to.imapPort) ?? to.imapSsl,
      user,
      password: passwords.imap,
    },
    smtp: {
      host: to.smtpHost,
      port: to.smtpPort,
      isEncrypted: isEncryptedAt.get(to.smtpPort) ?? to.smtpSsl,
      user: smtpUser || user,
      password: passwords.smtp,
    },
  };
}

export function noteFault(
  service: Service,
  accountId: string,
  id: string,
  fault: MailboxFault | null,
): void {
  service.database.transaction(() => {
    const known = mailboxes.find(service, accountId, id);
    if (!known || known.data.fault === fault) return;
    mailboxes.change(service, accountId, id, (data) => ({ ...data, fault }));
  });
}

/** What pages get to know: no password. */
export function wireMailbox(
  service: Service,
  accountId: string,
  seal: Seal,
  { id, data }: Stored<StoredMailbox>,
): WireMailbox {
  const { fault, ...settings } = data;
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  const readAt = lastReadOf(service, id);
  const state = {
    status: fault === undefined ? 'disconnected' : fault === null ? 'connected' : 'error',
    ...(fault ? { lastError: wordsFor(data, fault)[locale] } : {}),
    keyScheme: 'envelope',
    ...(readAt === undefined ? {} : { lastTestedAt: iso(readAt) }),
  } as const;
  if (isConnected(data)) {
    return {
      id,
      ...settings,
      ...state,
      hasImapPassword: false,
      hasSmtpPassword: false,
      authMethod: 'connection',
    };
  }
  const { locked: _, ...servers } = data;
  const passwords = openPasswords(seal, data);
  return {
    id,
    ...servers,
    ...state,
    hasImapPassword: passwords.imap !== null,
    hasSmtpPassword: passwords.smtp !== null,
    authMethod: 'password',
  };
}

const wordsFor = (mailbox: StoredMailbox, fault: MailboxFault) =>
  (isConnected(mailbox) ? connectedFaultWords[fault] : undefined) ?? faultWords[fault];
