import * as v from 'valibot';
import {
  count,
  filledTextOrNull,
  instant,
  instantOrNull,
  text,
  textOrNull,
  trueOnly,
} from '#lib/bridge/channels/members.ts';

/** What automations and agents leave for a person. */
export const ACTIVITY_KINDS = [
  'mail_draft',
  'mail',
  'mail_moved',
  'revision',
  'team',
  'synthesis',
  'rendezvous',
  'watch',
  'letter',
  'agent',
  'program',
  'platform',
  'site',
  'routine',
] as const;
export type ActivityKind = (typeof ACTIVITY_KINDS)[number];

export const ACTIVITY_TIERS = ['active', 'archive', 'trash'] as const;
export type ActivityTier = (typeof ACTIVITY_TIERS)[number];

/** What last happened to an item. */
export const ITEM_EVENTS = [
  'created',
  'reassigned',
  'unassigned',
  'archived',
  'unarchived',
  'removed',
  'restored',
  'answered',
] as const;
export type ItemEvent = (typeof ITEM_EVENTS)[number];

/** What can be done with several items at once. */
export const ITEM_ACTS = ['read', 'unread', 'archive', 'unarchive', 'dismiss', 'restore'] as const;
export type ItemAct = (typeof ITEM_ACTS)[number];

const person = v.object({
  id: text,
  name: text,
  /** The person who reads. */
  self: trueOnly,
  /** They have left. */
  former: trueOnly,
});
export type ActivityPerson = v.InferOutput<typeof person>;
const personOrNull = v.fallback(v.nullable(person), null);

const filledText = v.pipe(
  v.optional(filledTextOrNull),
  v.transform((value) => value ?? undefined),
);

/** What somebody said to an item that was given to them, or to whoever gave it. */
const answer = v.object({ by: personOrNull, text, at: instant });

export const activityItem = v.pipe(
  v.object({
    id: text,
    /** One that nobody here knows is shown as "other". */
    kind: text,
    title: text,
    summary: filledText,
    payload: v.fallback(v.record(v.string(), v.unknown()), () => ({})),
    sourceRunId: filledText,
    sourceThreadId: v.optional(filledTextOrNull, null),
    sourceScheduleId: v.optional(filledTextOrNull, null),
    /** When the person read it; unread without. */
    openedAt: v.pipe(
      v.optional(instantOrNull),
      v.transform((at) => at ?? undefined),
    ),
    archivedAt: v.optional(instantOrNull, null),
    deletedAt: v.optional(instantOrNull, null),
    createdAt: instant,
    lastActivityAt: v.optional(instantOrNull, null),
    lastEvent: v.fallback(v.nullable(v.picklist(ITEM_EVENTS)), null),
    /** Null for an automation. */
    lastEventBy: v.optional(personOrNull, null),
    owner: v.optional(personOrNull, null),
    assignee: v.optional(personOrNull, null),
    assignedAt: v.optional(instantOrNull, null),
    /** The oldest first. */
    answers: v.fallback(v.optional(v.array(answer), []), () => []),
  }),
  v.transform((item) => ({ ...item, lastActivityAt: item.lastActivityAt ?? item.createdAt })),
);
export type ActivityItem = v.InferOutput<typeof activityItem>;

export const tierOf = ({
  archivedAt,
  deletedAt,
}: Pick<ActivityItem, 'archivedAt' | 'deletedAt'>): ActivityTier =>
  deletedAt !== null ? 'trash' : archivedAt !== null ? 'archive' : 'active';

export type WireActivityItem = v.InferInput<typeof activityItem>;

export interface ActivityPage {
  rows: ActivityItem[];
  next: string | null;
  hasMore: boolean;
}

export const activityPage = (answer: unknown, next: string | null): ActivityPage => ({
  rows: v.parse(v.array(activityItem), answer),
  next,
  hasMore: next !== null,
});

export const activityUnread = v.object({
  count: v.number(),
  oldestAt: v.fallback(v.nullable(v.number()), null),
  byKind: v.fallback(v.record(v.string(), v.number()), () => ({})),
  assigned: count,
});
/** How much of the inbox is unread; `oldestAt` is in epoch milliseconds. */
export type ActivityUnread = v.InferOutput<typeof activityUnread>;

/** What asks for a yes. */
export const APPROVAL_TYPES = [
  'action_approval',
  'plan_proposal',
  'purchase_approval',
  'artifact_link',
] as const;
export const APPROVAL_OUTCOMES = ['pending', 'approved', 'denied', 'withdrawn'] as const;
export type ApprovalOutcome = (typeof APPROVAL_OUTCOMES)[number];

export const approval = v.object({
  id: text,
  type: v.fallback(v.picklist(APPROVAL_TYPES), 'action_approval'),
  subject: text,
  tool: textOrNull,
  outcome: v.fallback(v.picklist(APPROVAL_OUTCOMES), 'pending'),
  askedAt: instant,
  answeredAt: instantOrNull,
  threadId: textOrNull,
  threadTitle: textOrNull,
});
export type Approval = v.InferOutput<typeof approval>;
export type WireApproval = v.InferInput<typeof approval>;
