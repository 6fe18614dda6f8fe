/** What is read of a mail that somebody answers or passes on. */
export interface AnsweredMail {
  messageId: string | null;
  references: readonly string[];
  from: { name: string | null; address: string };
  /** Each an address, or "Name <address>". */
  to: readonly string[];
  cc: readonly string[];
  date: string | null;
  subject: string;
  text: string;
}

export type ReplyMode = 'reply' | 'replyAll' | 'forward';

/** The words around a quote, in the language of whoever writes. */
export interface QuoteTexts {
  when(date: string): string;
  /** Introduces what somebody wrote; `when` may be empty. */
  wrote(sender: string, when: string): string;
  forwarded: string;
}

/** Why a mail did not go: the mailbox never said that it left. */
export const SEND_UNCONFIRMED = 'microsoft_send_unconfirmed';
/** The person has to allow larger mails first. */
export const LARGE_SEND_CONSENT_REQUIRED = 'microsoft_large_send_consent_required';

/** Mail programs in several languages put these before the subject of an answer; some count them. */
const REPLY_PREFIXES = /^\s*(?:(?:re|aw|sv|rif|r|res)\s*(?:\[\d+\]\s*)?:\s*)+/i;
const FORWARD_PREFIXES = /^\s*(?:(?:fwd?|tr|wg|rv|enc|i)\s*:\s*)+/i;
const MAX_REFERENCES = 50;

export const replySubject = (subject: string) =>
  `Re: ${subject.replace(REPLY_PREFIXES, '').trim()}`;

export const forwardSubject = (subject: string) =>
  `Fwd: ${subject.replace(REPLY_PREFIXES, '').replace(FORWARD_PREFIXES, '').trim()}`;

/** What tells a recipient from others: the address in "Name <address>", in small letters. */
export function mailAddressOf(recipient: string): string {
  const start = recipient.indexOf('<') + 1;
  const end = recipient.indexOf('>', start);
  const address = start > 0 && end >= 0 ? recipient.slice(start, end) : recipient;
  return address.trim().toLowerCase();
}

/** Who gets the answer. To a mail of one's own it goes to those who got that one. */
export function replyRecipients(
  { from, to, cc }: Pick<AnsweredMail, 'from' | 'to' | 'cc'>,
  mode: ReplyMode,
  ownAddresses: readonly string[],
): { to: string[]; cc: string[] } {
  if (mode === 'forward') return { to: [], cc: [] };
  const seen = new Set(ownAddresses.map(mailAddressOf));
  const first = seen.has(mailAddressOf(from.address)) ? [...to] : [from.address].filter(Boolean);
  if (mode === 'reply') return { to: first, cc: [] };
  for (const recipient of first) seen.add(mailAddressOf(recipient));
  const others = [...to, ...cc].filter((recipient) => {
    const address = mailAddressOf(recipient);
    if (address === '' || seen.has(address)) return false;
    seen.add(address);
    return true;
  });
  return { to: first, cc: others };
}

/** The ids by which mail programs find the conversation that an answer belongs to. */
export function referencesOf({
  messageId,
  references,
}: Pick<AnsweredMail, 'messageId' | 'references'>): string[] {
  const isNew = messageId && !references.includes(messageId);
  return [...references, ...(isNew ? [messageId] : [])].slice(-MAX_REFERENCES);
}

/** What stands below an answer, or is passed on: it begins with the line between them. */
export function quoteOf(
  message: AnsweredMail,
  mode: ReplyMode,
  texts: QuoteTexts,
): { html: string; text: string } {
  const when = message.date ? texts.when(message.date) : '';
  const body = withPlainLineEnds(message.text).trimEnd();
  if (mode === 'forward') {
    const header = [
      texts.forwarded,
      `From: ${senderLine(message)}`,
      ...(when ? [`Date: ${when}`] : []),
      `Subject: ${message.subject}`,
      ...(message.to.length > 0 ? [`To: ${message.to.join(', ')}`] : []),
    ].join('\n');
    return {
      text: `\n\n${header}\n\n${body}`,
      html: `<br><div data-quote="forward">${linesToHtml(`${header}\n\n${body}`)}</div>`,
    };
  }
  const intro = texts.wrote(senderLine(message), when);
  const quoted = body.split('\n').map((line) => (line === '' ? '>' : `> ${line}`));
  return {
    text: `\n\n${intro}\n${quoted.join('\n')}`,
    html: `<br><div data-quote="reply">${escapeHtml(intro)}<br><blockquote style="${QUOTE_STYLE}">${linesToHtml(body)}</blockquote></div>`,
  };
}

/** Mails bring no styles but those of their elements. */
const QUOTE_STYLE = 'margin:0 0 0 0.8ex;border-left:1px solid #ccc;padding-left:1ex';

export function senderLine({ from }: Pick<AnsweredMail, 'from'>): string {
  const name = from.name?.trim();
  return name ? `${name} <${from.address}>` : from.address;
}

export const paragraphsOf = (text: string) =>
  withPlainLineEnds(text)
    .trim()
    .split(/\n{2,}/)
    .filter((paragraph) => paragraph.trim() !== '');

export const textToHtml = (text: string) =>
  paragraphsOf(text)
    .map((paragraph) => `<p>${linesToHtml(paragraph)}</p>`)
    .join('');

/** For what stands between tags or in double quotes. */
export const escapeHtml = (text: string) =>
  text
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
    .replaceAll('"', '&quot;');

const linesToHtml = (text: string) => escapeHtml(text).replaceAll('\n', '<br>');
const withPlainLineEnds = (text: string) => text.replaceAll(/\r\n?/g, '\n');
