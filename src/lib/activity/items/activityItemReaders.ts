import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';
import * as v from 'valibot';
import { impactHref } from '#lib/core/routes/activity.ts';
import { campaignHref, revisionDeckHref, revisionHref } from '#lib/core/routes/revision.ts';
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

const textAt = ({ payload }: Pick<Item, 'payload'>, name: string): string | null => {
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
