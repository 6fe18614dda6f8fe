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
import { faultWords } from './faults.ts';
import { lastReadOf } from './keptMails.ts';

const mailboxSchema = v.object({
  // Those of the Microsoft connection take no password from us.
  provider: v.picklist(['gmail', 'imap']),
  label: v.string(),
  email: v.string(),
  displayName: v.string(),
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
  /** Agents may use it. */
  delegated: v.boolean(),
  /** Undefined until somebody has tried to read it. */
  fault: v.optional(v.nullable(v.picklist(MAILBOX_FAULTS))),
});
export type StoredMailbox = v.InferOutput<typeof mailboxSchema>;

export const mailboxes = recordKind('mailbox', mailboxSchema, () => [{ type: 'mailbox.changed' }]);

const passwordsSchema = v.object({ imap: v.nullable(v.string()), smtp: v.nullable(v.string()) });
export type Passwords = v.InferOutput<typeof passwordsSchema>;

/** None when the seal is another one than it was: the person has to give them again. */
export function openPasswords(seal: Seal, { locked }: Pick<StoredMailbox, 'locked'>): Passwords {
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
  const { locked: _, fault, ...settings } = data;
  const passwords = openPasswords(seal, data);
  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  const readAt = lastReadOf(service, id);
  return {
    id,
    ...settings,
    status: fault === undefined ? 'disconnected' : fault === null ? 'connected' : 'error',
    ...(fault ? { lastError: faultWords[fault][locale] } : {}),
    hasImapPassword: passwords.imap !== null,
    hasSmtpPassword: passwords.smtp !== null,
    keyScheme: 'envelope',
    authMethod: 'password',
    ...(readAt === undefined ? {} : { lastTestedAt: iso(readAt) }),
  };
}
