import {
  forwardSubject,
  mailAddressOf,
  quoteOf,
  referencesOf,
  replyRecipients,
  replySubject,
  type QuoteTexts,
  type ReplyMode,
} from '#lib/bridge/wire/mailReplies.ts';
import type { MailDraft } from '../mailDraft.ts';
import type { MailAttachment, MailMessage, SentMail } from '../records.ts';

type Addressed = Pick<MailDraft, 'to' | 'cc' | 'subject' | 'attachments' | 'includeQuote'>;

/** What an answer begins with. */
export function beginReply(
  original: MailMessage,
  mode: ReplyMode,
  own: readonly string[],
): Addressed {
  const isForward = mode === 'forward';
  return {
    ...replyRecipients(original, mode, own),
    subject: isForward ? forwardSubject(original.subject) : replySubject(original.subject),
    attachments: isForward ? original.attachments : [],
    includeQuote: true,
  };
}

/** Makes another kind of answer of it. Whom and what the person has added stays. */
export function changeReply(
  mail: Addressed,
  original: MailMessage,
  [before, after]: readonly [ReplyMode, ReplyMode],
  own: readonly string[],
): Addressed {
  const old = beginReply(original, before, own);
  const next = beginReply(original, after, own);
  const to = exchanged(mail.to, old.to, next.to, mailAddressOf);
  const isListed = new Set(to.map(mailAddressOf));
  const cc = exchanged(mail.cc, old.cc, next.cc, mailAddressOf);
  return {
    to,
    cc: cc.filter((recipient) => !isListed.has(mailAddressOf(recipient))),
    subject: mail.subject.trim() === old.subject.trim() ? next.subject : mail.subject,
    attachments: exchanged(
      mail.attachments,
      old.attachments,
      next.attachments,
      ({ sha256 }: MailAttachment) => sha256,
    ),
    includeQuote: after === 'forward' || mail.includeQuote,
  };
}

function exchanged<Entry>(
  all: readonly Entry[],
  old: readonly Entry[],
  next: readonly Entry[],
  keyOf: (entry: Entry) => string,
): Entry[] {
  const isOld = new Set(old.map(keyOf));
  const isNext = new Set(next.map(keyOf));
  const added = all.filter((entry) => !isOld.has(keyOf(entry)) && !isNext.has(keyOf(entry)));
  // One that stays is left as it was written, with its name.
  const kept = next.map((entry) => all.find((one) => keyOf(one) === keyOf(entry)) ?? entry);
  return [...kept, ...added];
}

/** Which kind of answer a stored draft is: nothing but what it says tells. */
export function replyModeOf(
  { cc, subject }: Pick<MailDraft, 'cc' | 'subject'>,
  original: MailMessage | null,
  own: readonly string[],
): ReplyMode {
  // Answers begin with "Re:", whatever they answer.
  if (subject.startsWith(forwardSubject(''))) return 'forward';
  const others = original ? replyRecipients(original, 'replyAll', own).cc : [];
  const copied = new Set(cc.map(mailAddressOf));
  const isForAll = others.length > 0 && others.every((one) => copied.has(mailAddressOf(one)));
  return isForAll ? 'replyAll' : 'reply';
}

interface Answering {
  mode: ReplyMode;
  inReplyTo: string | null;
  original: MailMessage | null;
}

/** The mail as it leaves. One that is passed on belongs to no conversation of those who get it. */
export function outgoingMail(
  { accountId, to, cc, bcc, subject, text, html, attachments, includeQuote }: MailDraft,
  { mode, inReplyTo, original }: Answering,
  texts: QuoteTexts,
): SentMail {
  return {
    accountId,
    to,
    ...(cc.length > 0 && { cc }),
    ...(bcc.length > 0 && { bcc }),
    subject,
    text,
    html,
    ...(original && includeQuote && { quoted: quoteOf(original, mode, texts) }),
    ...(inReplyTo !== null &&
      inReplyTo !== '' &&
      mode !== 'forward' && {
        inReplyTo,
        ...(original && { references: referencesOf(original) }),
      }),
    ...(attachments.length > 0 && { attachments }),
  };
}
