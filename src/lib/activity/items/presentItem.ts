import type { InboxKind } from '@dovrane/ui/inbox/index.ts';
import {
  draft,
  filed,
  program,
  review,
  send,
  synthese,
  warning,
  watch,
} from '@dovrane/ui/icons/roles.ts';
import { OBJECT_FAMILIES } from '#lib/core/objectFamilies.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { unmarked } from '#lib/core/unmarked.ts';
import { isPendingDraft } from '../isPendingDraft.ts';
import type { ActivityItem, ItemEvent } from '../records.ts';
import {
  dueOf,
  effectiveKind,
  numberAt,
  teamCorrection,
  teamNudge,
  teamRecap,
} from './activityItemReaders.ts';

// How an item looks wherever it is listed.

type Item = Pick<ActivityItem, 'kind' | 'payload'>;

const { agenda, agent, mail, routine, site } = OBJECT_FAMILIES;

const BADGES = {
  mail_moved: { icon: filed, hue: 'neutre', key: 'activity.kindMailMoved' },
  revision: { icon: review, hue: 'violet', key: 'activity.kindRevision' },
  team: { icon: review, hue: 'violet', key: 'activity.kindRevision' },
  synthesis: { icon: synthese, hue: 'sarcelle', key: 'activity.kindSynthesis' },
  rendezvous: { icon: agenda.icon, hue: agenda.tint, key: 'activity.kindRendezvous' },
  watch: { icon: watch, hue: 'neutre', key: 'activity.kindWatch' },
  letter: { icon: mail.icon, hue: mail.tint, key: 'activity.kindLetter' },
  agent: { icon: agent.icon, hue: agent.tint, key: 'activity.kindAgent' },
  program: { icon: program, hue: 'systeme', key: 'activity.kindProgram' },
  platform: { icon: warning, hue: 'systeme', key: 'activity.kindPlatform' },
  site: { icon: site.icon, hue: site.tint, key: 'activity.kindSite' },
  routine: { icon: routine.icon, hue: routine.tint, key: 'activity.kindRoutine' },
} as const;

const isBadged = (kind: string): kind is keyof typeof BADGES => Object.hasOwn(BADGES, kind);

export function kindBadge(item: Item, t: Translate): InboxKind {
  if (isPendingDraft(item)) return { icon: draft, hue: 'ambre', word: t('activity.kindMailDraft') };
  const kind = effectiveKind(item);
  if (kind === 'mail') {
    const isReply = typeof item.payload['inReplyTo'] === 'string';
    const word = t(isReply ? 'activity.badgeReplied' : 'activity.badgeSent');
    return { icon: send, hue: 'vert', word };
  }
  if (!isBadged(kind)) return { icon: filed, hue: 'neutre', word: t('activity.kindOther') };
  const { key, ...badge } = BADGES[kind];
  return { ...badge, word: t(key) };
}

export interface StateChip {
  text: string;
  tone: 'warn' | 'neutral';
}

const warn = (text: string): StateChip => ({ text, tone: 'warn' });
const neutral = (text: string): StateChip => ({ text, tone: 'neutral' });

/** What an item still asks for, in a word. */
export function itemStateChip(item: Item, t: Translate): StateChip | undefined {
  const { kind, payload } = item;
  if (isPendingDraft(item)) return warn(t('activity.stateToValidate'));
  switch (kind) {
    case 'revision':
    case 'team':
      return dueOf(item) > 0 ? warn(t('activity.stateToReview')) : undefined;
    case 'rendezvous': {
      const n = numberAt(item, 'minutesBefore');
      if (payload['booked'] === true || n === null) return undefined;
      return warn(t('activity.stateInMinutes', { n }));
    }
    case 'agent':
      if (payload['outcome'] === 'cancelled') return neutral(t('activity.stateCancelled'));
      return payload['outcome'] === 'failed' ? warn(t('activity.stateToRelaunch')) : undefined;
    case 'program':
      return warn(t('activity.stateToAnswer'));
    case 'platform':
      return payload['status'] === 'resolved'
        ? neutral(t('activity.stateResolved'))
        : warn(t('activity.stateToCheck'));
    case 'site':
      return payload['outcome'] === 'failed' ? warn(t('activity.stateToRelaunch')) : undefined;
    default:
      return undefined;
  }
}

const percent = (value: number | null) => (value === null ? '—' : `${value} %`);

/** One line of what it says. */
export function itemSummaryLine(
  item: Item & Pick<ActivityItem, 'summary'>,
  t: Translate,
): string | undefined {
  const { payload, summary } = item;
  if (item.kind === 'mail_draft' && !isPendingDraft(item)) return undefined;
  if (item.kind === 'team' && payload['reason'] === 'revealed') {
    const { liftedBy, statedReason } = payload;
    return t('activity.revealed', {
      by: typeof liftedBy === 'string' ? liftedBy : '—',
      reason: typeof statedReason === 'string' ? statedReason : '',
    });
  }
  const recap = teamRecap(item);
  if (recap) {
    const { retention, adherence, atRisk: n } = recap;
    return t('activity.recap', {
      retention: percent(retention),
      adherence: percent(adherence),
      n,
    });
  }
  const corrected = teamCorrection(item);
  if (corrected) return t('activity.corrected', { n: corrected.cards });
  const nudge = teamNudge(item);
  if (nudge) return nudgeLine(nudge, t);
  return summary;
}

/** The same in a single line, for a list. */
export const itemPreview = (...asked: Parameters<typeof itemSummaryLine>): string =>
  unmarked(itemSummaryLine(...asked) ?? '')
    .split('\n')
    .map((line) => line.replace(/^\s*-\s/, '').trim())
    .filter(Boolean)
    .join(' · ');

/** Who has an item that was given to somebody: for them, from whom it is. */
export function heldByLine(
  { owner, assignee }: Pick<ActivityItem, 'owner' | 'assignee'>,
  t: Translate,
): string | undefined {
  if (!assignee || assignee.id === owner?.id) return undefined;
  const nameOf = (person: typeof owner) => person?.name || t('activity.byFormer');
  return assignee.self
    ? t('activity.event.reassignedToYou', { by: nameOf(owner) })
    : t('activity.assignedTo', { name: nameOf(assignee) });
}

function nudgeLine({ due: n, session }: { due: number; session: boolean }, t: Translate): string {
  if (session) return t(n > 1 ? 'activity.sessionPlural' : 'activity.session', { n });
  if (n === 0) return t('activity.nudgeNone');
  return t(n > 1 ? 'activity.nudgePlural' : 'activity.nudge', { n });
}

export type EventAuthor =
  { kind: 'you' | 'former' | 'automation' } | { kind: 'person'; name: string };

/** What last happened to an item; nothing for one that merely came. */
export function lastEventLine({
  lastEvent,
  lastEventBy,
  lastActivityAt: at,
  assignee,
}: Pick<ActivityItem, 'lastEvent' | 'lastEventBy' | 'lastActivityAt' | 'assignee'>):
  | {
      key: `activity.event.${Exclude<ItemEvent, 'created'> | 'reassignedToYou'}`;
      at: number;
      by: EventAuthor;
    }
  | undefined {
  if (lastEvent === null || lastEvent === 'created') return undefined;
  const isGiven = lastEvent === 'reassigned' && assignee?.self === true && !lastEventBy?.self;
  const event = isGiven ? 'reassignedToYou' : lastEvent;
  return { key: `activity.event.${event}`, at, by: authorOf(lastEventBy) };
}

function authorOf(person: ActivityItem['lastEventBy']): EventAuthor {
  if (!person) return { kind: 'automation' };
  if (person.self) return { kind: 'you' };
  return person.former ? { kind: 'former' } : { kind: 'person', name: person.name };
}
