import type { RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** The draft of a scheduled task that starts from the thread at this moment. */
export interface ScheduleCardRow extends RowBase {
  kind: 'schedulecard';
  threadId: string;
  threadAt: number;
}

export const scheduleCardKind: Kind<ScheduleCardRow> = {
  look: 'line',
  key: ({ id }) => `sched:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'apart',
  events: {},
};
