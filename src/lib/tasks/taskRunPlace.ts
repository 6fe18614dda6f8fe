import type { ScheduledTask } from './records.ts';

/** Where a task runs, as the person is told. */
export type TaskRunPlace =
  | { kind: 'cloud' }
  | { kind: 'device'; name: string }
  /** Its computer is off, and a run waits for it; `since` is when somebody last heard of it. */
  | { kind: 'waiting'; name: string; since: number | null };

type Placed = Pick<ScheduledTask, 'machine' | 'recentOutcomes'>;

export function taskRunPlaceOf({ machine, recentOutcomes }: Placed): TaskRunPlace {
  if (!machine) return { kind: 'cloud' };
  const { name, online, lastSeenAt } = machine;
  const [latest] = recentOutcomes;
  if (online || (latest !== 'queued' && latest !== 'waiting')) return { kind: 'device', name };
  const since = Date.parse(lastSeenAt);
  return { kind: 'waiting', name, since: Number.isNaN(since) ? null : since };
}

export const allTasksInCloud = (tasks: readonly Pick<ScheduledTask, 'machine'>[]): boolean =>
  tasks.every(({ machine }) => !machine);

/** Where a conversation is held, and where a new task is to run. */
export type RunSide = 'cloud' | 'here';

/** A task can run on this computer where the application does, for a conversation that is held here. */
export const runPlaceChoices = (place: RunSide, runsHere: boolean): RunSide[] =>
  runsHere && place === 'here' ? ['cloud', 'here'] : ['cloud'];

/** The conversation in which a task was begun, as long as it is held where the task is to run. */
export const threadForPlace = (
  threadId: string | undefined,
  threadAt: RunSide,
  chosen: RunSide,
): string | undefined => (threadAt === chosen ? threadId : undefined);
