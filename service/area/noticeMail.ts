export interface NoticeWords {
  subject: string;
  text: string;
  html: string;
}

/** Mails people what the service itself has to tell them. */
export interface NoticeMail {
  /** Whether the person has a mailbox that can send. */
  canSend(accountId: string): boolean;
  /**
   * From that mailbox to its own address. `leaving` is called when the mail server is ready to take it: what follows may have left,
   * whatever happens then. What fails throws.
   */
  send(accountId: string, words: NoticeWords, leaving?: () => void): Promise<void>;
}
