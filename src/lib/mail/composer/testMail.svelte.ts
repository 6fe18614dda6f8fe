import { missingParts, type MailDraft, type MissingPart, type Sender } from '../mailDraft.ts';

interface TestMail extends MailDraft {
  accounts: readonly Sender[];
  readonly missing: MissingPart[];
}

/** What the composer of a test is given, and writes into. */
export function testMail(given: Partial<MailDraft>): TestMail {
  const mail: TestMail = $state({
    layout: 'inline',
    accountId: 'm',
    to: [],
    cc: [],
    bcc: [],
    subject: '',
    html: '',
    text: '',
    attachments: [],
    includeQuote: true,
    ...given,
    accounts: [{ id: 'm', label: 'Mine', email: 'me@x.ch' }],
    get missing() {
      return missingParts(this, this.accounts);
    },
  });
  return mail;
}
