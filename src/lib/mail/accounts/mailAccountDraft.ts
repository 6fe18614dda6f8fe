import type { Mailbox, MailboxSettings, MailProvider } from '../records.ts';

/** What the form of a mailbox begins with. Passwords stand in the form alone. */
export interface MailAccountDraft extends Omit<MailboxSettings, 'imapPassword' | 'smtpPassword'> {
  /** Of a mailbox that is connected already. */
  id?: string;
  /** Agents may use it. */
  delegated: boolean;
}

/** Those with servers of their own sign in with a password; those of Microsoft come with the account. */
export type OwnProvider = Exclude<MailProvider, 'microsoft'>;

const IMAP_PORT = 993;
const SMTP_PORT = 465;

const PRESETS: Readonly<
  Record<OwnProvider, Pick<MailboxSettings, 'label' | 'imapHost' | 'smtpHost'>>
> = {
  gmail: { label: 'Gmail', imapHost: 'imap.gmail.com', smtpHost: 'smtp.gmail.com' },
  imap: { label: 'IMAP/SMTP', imapHost: '', smtpHost: '' },
};

export const isOwnProvider = (provider: string | null): provider is OwnProvider =>
  provider !== null && Object.hasOwn(PRESETS, provider);

export const newMailAccountDraft = (provider: OwnProvider): MailAccountDraft => ({
  provider,
  ...PRESETS[provider],
  email: '',
  displayName: '',
  imapPort: IMAP_PORT,
  imapSsl: true,
  imapUser: '',
  smtpPort: SMTP_PORT,
  smtpSsl: true,
  smtpUser: '',
  delegated: false,
});

/** Mailboxes of a connected account have no servers to set. */
export const usesOwnLogin = ({ authMethod }: Pick<Mailbox, 'authMethod'>): boolean =>
  authMethod !== 'connection';

export const draftOf = (mailbox: Mailbox): MailAccountDraft => ({
  id: mailbox.id,
  provider: mailbox.provider,
  label: mailbox.label,
  email: mailbox.email,
  displayName: mailbox.displayName ?? '',
  imapHost: mailbox.imapHost ?? '',
  imapPort: mailbox.imapPort ?? IMAP_PORT,
  imapSsl: mailbox.imapSsl ?? true,
  imapUser: mailbox.imapUser ?? '',
  smtpHost: mailbox.smtpHost ?? '',
  smtpPort: mailbox.smtpPort ?? SMTP_PORT,
  smtpSsl: mailbox.smtpSsl ?? true,
  smtpUser: mailbox.smtpUser ?? '',
  delegated: mailbox.delegated,
});

/** What the person has filled in. */
export function filledSettings(
  { provider }: Pick<MailAccountDraft, 'provider'>,
  form: FormData,
): MailboxSettings {
  const text = (name: string) => String(form.get(name) ?? '').trim();
  const password = (name: 'imapPassword' | 'smtpPassword') => {
    const typed = String(form.get(name) ?? '');
    // Google shows those for other programs in four groups, which people copy as they stand.
    const meant = provider === 'gmail' ? typed.replaceAll(/\s/g, '') : typed;
    return meant && { [name]: meant };
  };
  const imapPort = Number(text('imapPort'));
  const smtpPort = Number(text('smtpPort'));
  return {
    provider,
    label: text('label'),
    email: text('email'),
    displayName: text('displayName'),
    imapHost: text('imapHost'),
    imapPort,
    // These two ports speak encrypted from the first byte, and no others do.
    imapSsl: imapPort === IMAP_PORT,
    imapUser: text('imapUser'),
    smtpHost: text('smtpHost'),
    smtpPort,
    smtpSsl: smtpPort === SMTP_PORT,
    smtpUser: text('smtpUser'),
    ...password('imapPassword'),
    ...password('smtpPassword'),
  };
}
