import type { MailAttachment } from '#lib/mail/records.ts';

export interface Correspondent {
  name: string | null;
  address: string;
}

/** What a list knows of a mail without reading it. */
export interface Envelope {
  /** Of the mail server, for as long as the mail lies there. */
  uid: string;
  folder: string;
  /** With its angle brackets, as all ids. */
  messageId: string | null;
  references: readonly string[];
  from: Correspondent;
  to: readonly Correspondent[];
  cc: readonly Correspondent[];
  subject: string;
  /** In epoch milliseconds. */
  at: number;
  /** Nobody waits for an answer: a newsletter, a notice, a bounce. */
  isAutomatic: boolean;
}

/** A mail that leaves, fixed in all that it says: whoever sends it again sends the same. */
export interface OutgoingMail {
  messageId: string;
  from: { name: string; address: string };
  /** Each an address, or "Name <address>", as in `cc` and `bcc`. */
  to: readonly string[];
  cc: readonly string[];
  bcc: readonly string[];
  subject: string;
  text: string;
  html: string;
  inReplyTo?: string;
  references?: readonly string[];
  attachments: readonly MailAttachment[];
  headers?: Readonly<Record<string, string>>;
  at: number;
}

export interface MailFolder {
  path: string;
  /** Where mails come in, and where those lie that were sent. */
  use?: 'inbox' | 'sent';
}

export interface News {
  mails: Envelope[];
  /** The uids of those that lie there no more. They go first: a new mail may have the uid of an old one. */
  gone: string[];
  /** All that lies there is named: whatever else was known is gone too. */
  isWhole?: true;
  place: string;
}

/** What a mailbox can do, whoever keeps it. What fails throws. */
export interface MailServer {
  folders(): Promise<MailFolder[]>;
  /** The newest mails of a folder, or what has changed since a place that an earlier answer named. */
  news(folder: string, since?: string): Promise<News>;
  /** The whole mail as it lies there. */
  fetch(mail: Pick<Envelope, 'folder' | 'uid'>): Promise<Uint8Array>;
  /** Where a mail lies by its own id; also among those that were sent. */
  find(messageId: string): Promise<Envelope | undefined>;
  /** Answers its new uid, where the server tells. */
  move(mail: Pick<Envelope, 'folder' | 'uid'>, to: string): Promise<string | undefined>;
  /**
   * `leaving` is called once the server is ready to take it: what follows may have left, whatever happens then. Answers the addresses
   * that the server would not take it for; it throws when that is all of them.
   */
  send(mail: OutgoingMail, leaving: () => void): Promise<string[]>;
  /** What the person has to allow before a mail of this size can leave, as the reason of a refusal. */
  forbids?(mail: Pick<OutgoingMail, 'html' | 'attachments'>): string | undefined;
  /** Sees to it that a sent mail lies among the sent ones, also when it is asked again. Takes some seconds. */
  keepCopy(mail: OutgoingMail): Promise<void>;
  /** Goes on at once, and then whenever something may have changed, until `signal` fires. */
  changes(signal: AbortSignal): AsyncIterable<void>;
  close(): void;
}
