import * as v from 'valibot';
import {
  count,
  filledTextOrNull,
  instantOrNull,
  text,
  trueOnly,
} from '#lib/bridge/channels/members.ts';

export const TASK_KINDS = ['once', 'recurring', 'watch'] as const;
export type TaskKind = (typeof TASK_KINDS)[number];

/** The person pauses a task, the service slows or blocks it. */
export const TASK_STATES = ['active', 'paused', 'slowed', 'blocked'] as const;
export type TaskState = (typeof TASK_STATES)[number];

/** How a planned run went. */
export const RUN_OUTCOMES = [
  'queued',
  'completed',
  'failed',
  'empty',
  'refused',
  'missed',
  'unfinished',
  'waiting',
] as const;
export type RunOutcome = (typeof RUN_OUTCOMES)[number];

/** Why a run did not take place, or a task is blocked. */
export const BLOCK_REASONS = [
  'too_late',
  'clock_stepped_over',
  'pass_never_returned',
  'no_assistant',
  'thread_not_created',
  'instruction_not_posted',
  'turn_open',
  'still_waiting',
] as const;
export type BlockReason = (typeof BLOCK_REASONS)[number];

/** Those about mails need a mailbox that agents may use. */
export const MAIL_EXAMPLE_KEYS = ['mailMorning', 'mailWatch'] as const;
export type MailExampleKey = (typeof MAIL_EXAMPLE_KEYS)[number];

/** The tasks that come as examples. By its key the service knows what an agent without a model does about one. */
export const EXAMPLE_KEYS = [
  'cardsToday',
  'dayAhead',
  'yesterday',
  'projectWeek',
  'goalsWeek',
  'missedCards',
  'revisionMonth',
  'oldDocuments',
  'quietProjects',
  'oldFind',
  'threeQuestions',
  'oneThing',
  'projectNews',
  'quietDecks',
  'lateSteps',
  ...MAIL_EXAMPLE_KEYS,
] as const;
export type ExampleKey = (typeof EXAMPLE_KEYS)[number];

const reason = v.fallback(v.optional(v.picklist(BLOCK_REASONS)), undefined);
const args = v.fallback(v.record(v.string(), v.unknown()), () => ({}));

const blockedWhy = v.fallback(
  v.optional(v.object({ code: v.picklist(BLOCK_REASONS), args })),
  undefined,
);
export type BlockedWhy = NonNullable<v.InferOutput<typeof blockedWhy>>;

const mailGrant = v.object({ accountId: v.string(), folders: v.array(v.string()) });
/** The folders of a mailbox into which the agent may move mails. */
export type MailGrant = v.InferOutput<typeof mailGrant>;

const machine = v.object({ name: text, online: trueOnly, lastSeenAt: v.fallback(v.string(), '') });
/** The computer that runs a task elsewhere than the service. */
export type TaskMachine = v.InferOutput<typeof machine>;

const instantIfAny = v.pipe(
  v.optional(instantOrNull),
  v.transform((at) => at ?? undefined),
);
const filledText = v.pipe(
  v.optional(filledTextOrNull),
  v.transform((value) => value ?? undefined),
);

const knownOutcomes = (outcomes: readonly unknown[]): RunOutcome[] =>
  outcomes.flatMap((outcome) => RUN_OUTCOMES.find((known) => known === outcome) ?? []);

/** A task as the service answers it, read into what pages hold. */
export const scheduledTask = v.pipe(
  v.object({
    id: text,
    name: text,
    objective: text,
    cron: text,
    tz: v.fallback(v.string(), 'UTC'),
    kind: v.picklist(TASK_KINDS),
    state: v.picklist(TASK_STATES),
    blockedReason: filledText,
    blockedWhy,
    nextRun: v.optional(instantOrNull, null),
    lastOkAt: instantIfAny,
    lastNonemptyAt: instantIfAny,
    unreadCount: count,
    oldestUnreadAt: instantIfAny,
    threadId: filledText,
    webhookUrl: v.optional(filledTextOrNull, null),
    webhookTokenSet: trueOnly,
    silent: trueOnly,
    mailGrants: v.fallback(v.array(mailGrant), () => []),
    machine: v.fallback(v.optional(machine), undefined),
    /** The latest first. */
    recentOutcomes: v.pipe(
      v.fallback(v.array(v.unknown()), () => []),
      v.transform((outcomes) => knownOutcomes(outcomes)),
    ),
  }),
  v.transform(({ cron, nextRun, ...task }) => ({
    ...task,
    cronExpression: cron,
    nextRunAt: nextRun,
    enabled: task.state !== 'paused',
  })),
);
export type ScheduledTask = v.InferOutput<typeof scheduledTask>;
export type WireTask = v.InferInput<typeof scheduledTask>;

export const taskRun = v.object({
  id: text,
  firedAt: v.fallback(instantOrNull, null),
  outcome: v.picklist(RUN_OUTCOMES),
  reasonCode: reason,
  reasonArgs: args,
  detail: filledText,
  /** Somebody asked for it, beside the planned ones. */
  isTrial: trueOnly,
  /** An agent is at it; its outcome is "queued" until then. */
  isWorking: trueOnly,
});
/** One entry in the history of a task. */
export type TaskRun = v.InferOutput<typeof taskRun>;
export type WireTaskRun = v.InferInput<typeof taskRun>;
