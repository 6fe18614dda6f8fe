import type { Tone } from '@dovrane/ui/chips/tones.ts';
import type { PlainTextKey, Translate } from '#lib/core/texts/dictionary.ts';
import type { BlockReason, ScheduledTask, TaskRun } from '../records.ts';
import type { RunStamp } from '../schedulerView.ts';

const DAY = 24 * 60 * 60 * 1000;

type StateTone = 'ok' | 'off' | 'warn' | 'bad';
/** How the states of tasks stand among all others. */
export const TONES: Readonly<Record<StateTone, Tone>> = {
  ok: 'good',
  off: 'neutral',
  warn: 'warn',
  bad: 'bad',
};

/** The state of a task in a word; the first that holds. */
export function taskPill({
  state,
  unreadCount,
  kind,
}: Pick<ScheduledTask, 'state' | 'unreadCount' | 'kind'>): { tone: StateTone; key: PlainTextKey } {
  if (state === 'blocked') return { tone: 'bad', key: 'scheduler.pillBlocked' };
  if (state === 'paused') return { tone: 'off', key: 'scheduler.pillPaused' };
  if (state === 'slowed') return { tone: 'warn', key: 'scheduler.pillSlowed' };
  if (unreadCount > 0) return { tone: 'warn', key: 'scheduler.pillWaiting' };
  if (kind === 'watch') return { tone: 'ok', key: 'scheduler.pillWatchActive' };
  return { tone: 'ok', key: 'scheduler.pillActive' };
}

/** The same in a sentence, with what it is due to. */
export function taskStateLine(
  task: ScheduledTask,
  t: Translate,
  stamp: RunStamp,
  now = Date.now(),
): { tone: StateTone; text: string } {
  const { state, blockedWhy, tz, unreadCount: count, oldestUnreadAt } = task;
  if (state === 'blocked') {
    const detail = task.blockedReason;
    const why =
      blockedWhy &&
      blockReasonText(t, stamp, tz, { code: blockedWhy.code, args: blockedWhy.args, detail });
    return { tone: 'bad', text: why ?? detail ?? t('scheduler.stateBlocked') };
  }
  if (state === 'paused') return { tone: 'off', text: t('scheduler.statePaused') };
  if (state === 'slowed') return { tone: 'warn', text: t('scheduler.stateSlowed', { count }) };
  if (count > 0) {
    const days = Math.floor((now - (oldestUnreadAt ?? now)) / DAY);
    const text =
      days > 0
        ? t('scheduler.stateUnreadSince', { count, days })
        : t('scheduler.stateUnread', { count });
    return { tone: 'warn', text };
  }
  if (task.lastOkAt === undefined) return { tone: 'ok', text: t('scheduler.stateNeverRun') };
  const checked = stamp(task.lastOkAt, tz);
  const text =
    task.lastNonemptyAt === undefined
      ? t('scheduler.stateChecked', { checked })
      : t('scheduler.stateQuietSince', { checked, since: stamp(task.lastNonemptyAt, tz) });
  return { tone: 'ok', text };
}

interface Reason {
  code: BlockReason | undefined;
  args: Readonly<Record<string, unknown>>;
  /** What the service itself says. */
  detail: string | undefined;
}

const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? value : '';

/** Why a run did not take place, or a task is blocked; times by the clocks of the task. */
export function blockReasonText(
  t: Translate,
  stamp: RunStamp,
  zone: string,
  { code, args, detail }: Reason,
): string | undefined {
  switch (code) {
    case 'too_late':
      return t('scheduler.reasonTooLate', {
        when: stamp(textOf(args['dueAt']), zone),
        minutes: textOf(args['lateMinutes']),
      });
    case 'clock_stepped_over':
      return t('scheduler.reasonClockSteppedOver', {
        tz: textOf(args['tz']),
        wall: textOf(args['wall']),
      });
    case 'pass_never_returned':
      return t('scheduler.reasonPassNeverReturned');
    case 'no_assistant':
      return t('scheduler.reasonNoAssistant');
    case 'thread_not_created':
      return t('scheduler.reasonThreadNotCreated');
    case 'instruction_not_posted':
      return t('scheduler.reasonInstructionNotPosted');
    case 'turn_open':
      return t('scheduler.reasonTurnOpen');
    case 'still_waiting':
      return t('scheduler.reasonStillWaiting');
    case undefined:
      return detail;
  }
}

const BAD: ReadonlySet<string> = new Set(['failed', 'refused', 'missed', 'unfinished']);

export const isBadOutcome = ({ outcome }: Pick<TaskRun, 'outcome'>): boolean => BAD.has(outcome);
