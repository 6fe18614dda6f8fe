import type { RunSide } from '#lib/tasks/taskRunPlace.ts';
import type { RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** The draft of a scheduled task that goes on in the thread. It stands on this page alone. */
export interface ScheduleCardRow extends RowBase {
  kind: 'schedulecard';
  threadId: string;
  /** Where the thread is held. */
  threadAt: RunSide;
}

export const scheduleCardKind: Kind<ScheduleCardRow> = {
  look: 'card',
  key: ({ id }) => `sched:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'apart',
  events: {},
};
