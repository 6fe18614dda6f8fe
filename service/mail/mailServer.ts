import type { MailAttachment } from '#lib/mail/records.ts';

/** What a list knows of a mail without reading it. */
export interface Envelope {
  /** Of the mail server, for as long as the mail lies there. */
  uid: string;
  folder: string;
  messageId: string | null;
  references: readonly string[];
  from: { name: string | null; address: string };
  to: readonly string[];
  cc: readonly string[];
  subject: string;
  /** In epoch milliseconds. */
  at: number;
}

/** A mail that leaves, fixed in all that it says: whoever sends it again sends the same. */
export interface OutgoingMail {
  messageId: string;
  from: { name: string; address: string };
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

/** What a mailbox can do, whoever keeps it. */
export interface MailServer {
  folders(): Promise<string[]>;
  /** The newest mails of a folder, or those since a place that an earlier answer named. */
  news(
    folder: string,
    since?: string,
  ): Promise<{ mails: Envelope[]; gone: string[]; place: string }>;
  /** The whole mail as it lies there. */
  fetch(mail: Pick<Envelope, 'folder' | 'uid'>): Promise<Uint8Array>;
  /** Where a mail lies by its own id; also among those that were sent. */
  find(messageId: string): Promise<Envelope | undefined>;
  /** Answers its new uid, where the server tells. */
  move(mail: Pick<Envelope, 'folder' | 'uid'>, to: string): Promise<string | undefined>;
  /** `leaving` is called once the server is ready to take it: what follows may have left, whatever happens then. */
  send(mail: OutgoingMail, leaving: () => void): Promise<void>;
  /** Calls `told` when something may have changed, until the answered function is called. */
  follow?(told: () => void): () => void;
  close(): Promise<void>;
}
