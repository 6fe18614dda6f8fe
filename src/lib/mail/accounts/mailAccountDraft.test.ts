import { expect, test } from 'vitest';
import { draftOf, filledSettings, newMailAccountDraft } from './mailAccountDraft.ts';

const formOf = (members: object) => {
  const form = new FormData();
  for (const [name, value] of Object.entries(members)) form.set(name, String(value));
  return form;
};

test('a new mailbox begins with ports that are encrypted from the first byte', () => {
  for (const provider of ['gmail', 'imap'] as const) {
    const draft = newMailAccountDraft(provider);
    const { delegated: _, ...settings } = draft;
    expect(filledSettings(draft, formOf(draft))).toEqual(settings);
  }
});

test.each([
  [993, 465, true, true],
  [143, 587, false, false],
  [465, 993, false, false],
])('on the ports %i and %i encryption is there from the start: %j, %j', (imap, smtp, ...ssl) => {
  const draft = { ...newMailAccountDraft('imap'), imapPort: imap, smtpPort: smtp };
  const { imapSsl, smtpSsl } = filledSettings(draft, formOf(draft));
  expect([imapSsl, smtpSsl]).toEqual(ssl);
});

test('a password is sent as it is typed, but for the gaps that Google shows', () => {
  const typed = formOf({ imapPassword: ' abcd efgh ', smtpPassword: '' });
  const { imapPassword, ...others } = filledSettings({ provider: 'imap' }, typed);
  expect(imapPassword).toBe(' abcd efgh ');
  expect(others).not.toHaveProperty('smtpPassword');
  expect(filledSettings({ provider: 'gmail' }, typed).imapPassword).toBe('abcdefgh');
});

test('what is stored of a mailbox comes back into its form', () => {
  const stored = {
    ...newMailAccountDraft('imap'),
    id: 'a',
    email: 'ada@example.org',
    imapPort: 143,
  };
  const state = { status: 'connected', keyScheme: 'envelope', authMethod: 'password' } as const;
  const flags = { hasImapPassword: true, hasSmtpPassword: true, delegated: false };
  const mailbox = { ...stored, ...state, ...flags, displayName: undefined };
  expect(draftOf({ ...mailbox, lastError: undefined, lastTestedAt: undefined })).toEqual(stored);
});
