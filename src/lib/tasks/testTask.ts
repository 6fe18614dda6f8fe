import * as v from 'valibot';
import { scheduledTask, type ScheduledTask, type WireTask } from './records.ts';

/** A task as pages have it, for tests. */
export const testTask = (members: Partial<WireTask> = {}): ScheduledTask =>
  v.parse(scheduledTask, {
    id: 'task',
    name: 'Digest',
    objective: 'Sum up the week',
    cron: '0 17 * * 5',
    tz: 'Europe/Zurich',
    kind: 'recurring',
    state: 'active',
    unreadCount: 0,
    ...members,
  });
