import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';
import * as v from 'valibot';
import { impactHref } from '#lib/core/routes/activity.ts';
import { zonedDay } from '#lib/core/dates/dateTexts.ts';
import { campaignHref, revisionDeckHref, revisionHref } from '#lib/core/routes/revision.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { isPendingDraft } from '../isPendingDraft.ts';
import type { ActivityItem } from '../records.ts';

// What the payload of an item says. Agents write payloads, so a member of another type counts as missing.

type Item = Pick<ActivityItem, 'kind' | 'payload'>;

export const DOCUMENTS_MAX = 20;

const itemDocument = v.object({
  artifactId: v.pipe(v.string(), v.uuid()),
  title: v.string(),
  kind: v.string(),
});
const documents = v.pipe(v.array(itemDocument), v.maxLength(DOCUMENTS_MAX));
export type ItemDocument = v.InferOutput<typeof itemDocument>;

/** All of them or none: with one that cannot be read, nobody knows what the list was to say. */
export const itemDocuments = ({ payload }: Pick<Item, 'payload'>): ItemDocument[] =>
  v.is(documents, payload['documents']) ? payload['documents'] : [];

const mailFile = v.object({
  sha256: v.string(),
  name: v.string(),
  mimeType: v.string(),
  size: v.number(),
});
export type MailFile = v.InferOutput<typeof mailFile>;
const mailFiles = v.fallback(v.array(mailFile), []);

/** What a mail carries beside its words. */
export const itemAttachments = ({ payload }: Pick<Item, 'payload'>): readonly MailFile[] =>
  v.parse(mailFiles, payload['attachments']);

export const textAt = ({ payload }: Pick<Item, 'payload'>, name: string): string | null => {
  const value = payload[name];
  return typeof value === 'string' && value !== '' ? value : null;
};
export const numberAt = ({ payload }: Pick<Item, 'payload'>, name: string): number | null => {
  const value = payload[name];
  return typeof value === 'number' ? value : null;
};

/** A path of this application or a web address. */
function addressAt(item: Pick<Item, 'payload'>, name: string): string | null {
  const address = safeAddress(textAt(item, name));
  return address === null || /^mailto:/i.test(address) ? null : address;
}

export const itemThreadHref = (item: Pick<Item, 'payload'>): string | null =>
  addressAt(item, 'threadHref');

export const watchImpactId = (item: Item): string | null =>
  item.kind === 'watch' ? textAt(item, 'impactId') : null;

const reasonOf = (item: Item) => (item.kind === 'team' ? item.payload['reason'] : undefined);

export interface TeamNudge {
  deckId: string | null;
  due: number;
  /** A session of the whole group, else a reminder of one's own. */
  session: boolean;
}

export function teamNudge(item: Item): TeamNudge | null {
  const reason = reasonOf(item);
  if (reason !== 'nudge' && reason !== 'session') return null;
  return {
    deckId: textAt(item, 'deckId'),
    due: numberAt(item, 'due') ?? 0,
    session: reason === 'session',
  };
}

export const teamCorrection = (item: Item): { deckId: string | null; cards: number } | null =>
  reasonOf(item) === 'corrected'
    ? { deckId: textAt(item, 'deckId'), cards: numberAt(item, 'cards') ?? 0 }
    : null;

export interface TeamRecap {
  campaignId: string;
  retention: number | null;
  adherence: number | null;
  atRisk: number;
}

export function teamRecap(item: Item): TeamRecap | null {
  const campaignId = textAt(item, 'campaignId');
  if (reasonOf(item) !== 'recap' || campaignId === null) return null;
  return {
    campaignId,
    retention: numberAt(item, 'retention'),
    adherence: numberAt(item, 'adherence'),
    atRisk: numberAt(item, 'atRisk') ?? 0,
  };
}

export interface MailMove {
  subject: string | null;
  /** The folders. */
  from: string;
  to: string;
  sender: string | null;
  messageId: string | null;
}

/** The mails that an agent has filed away; they may be more than the item names. */
export function mailMoves(item: Item): { count: number; moves: MailMove[] } | null {
  if (item.kind !== 'mail_moved') return null;
  const { moves: told } = item.payload;
  const moves = (Array.isArray(told) ? told : []).map((one: unknown) => {
    const move = { payload: { ...Object(one) } };
    return {
      subject: textAt(move, 'subject'),
      from: textAt(move, 'from') ?? '',
      to: textAt(move, 'to') ?? '',
      sender: textAt(move, 'sender'),
      messageId: textAt(move, 'messageId'),
    };
  });
  return { count: numberAt(item, 'count') ?? moves.length, moves };
}

function instantAt(item: Item, name: string): number | null {
  const instant = Date.parse(textAt(item, name) ?? '');
  return Number.isNaN(instant) ? null : instant;
}

/** How much an item sums up, and of which time. */
export const synthesisSpan = (
  item: Item,
): { n: number; from: number | null; to: number | null } | null =>
  item.kind === 'synthesis'
    ? {
        n: numberAt(item, 'entries') ?? 0,
        from: instantAt(item, 'from'),
        to: instantAt(item, 'to'),
      }
    : null;

const COUNTED = ['concerns', 'episodes', 'messages'] as const;
export type SynthesisCounts = Record<(typeof COUNTED)[number], number>;

/** Null when it says nothing of what it was made of. */
export function synthesisCounts(item: Item): SynthesisCounts | null {
  if (item.kind !== 'synthesis') return null;
  if (COUNTED.every((name) => numberAt(item, name) === null)) return null;
  const countOf = (name: (typeof COUNTED)[number]) => Math.max(0, numberAt(item, name) ?? 0);
  return {
    concerns: countOf('concerns'),
    episodes: countOf('episodes'),
    messages: countOf('messages'),
  };
}

/** Names the time that it sums up, where both ends are known. */
export function synthesisTitle(
  item: Item,
  t: Translate,
  locale: string,
  zone: string,
): string | null {
  const span = synthesisSpan(item);
  if (!span) return null;
  const { n } = span;
  if (span.from === null || span.to === null) return t('activity.synthesisTitle', { n });
  const from = zonedDay(span.from, locale, zone);
  const to = zonedDay(span.to, locale, zone);
  return from === to
    ? t('activity.synthesisTitleDay', { n, day: to })
    : t('activity.synthesisTitleSpan', { n, from, to });
}

/** How many cards an item of revision says are due. */
export const dueOf = (item: Item): number =>
  numberAt(item, 'dueCount') ?? numberAt(item, 'due') ?? 0;

/** A draft that was sent, or that another one has replaced, is a mail like others. */
export const effectiveKind = (item: Item): string =>
  item.kind === 'mail_draft' && !isPendingDraft(item) ? 'mail' : item.kind;

/** The page that an item leads to. */
export function itemTargetHref(item: Item): string | null {
  const own = addressAt(item, 'href');
  if (own) return own;
  if (item.kind === 'revision') return revisionHref();
  const deckId = teamNudge(item)?.deckId ?? teamCorrection(item)?.deckId;
  if (deckId) return revisionDeckHref(deckId);
  const recap = teamRecap(item);
  if (recap) return campaignHref(recap.campaignId);
  const impactId = watchImpactId(item);
  return impactId && impactHref(impactId);
}
