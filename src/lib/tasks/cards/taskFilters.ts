import type { ScheduledTask, TaskKind, TaskState } from '../records.ts';

export interface TaskFilters {
  plan: 'all' | TaskKind;
  state: 'all' | TaskState;
  sort: 'next' | 'recent' | 'alpha';
}

export const NO_FILTERS: TaskFilters = { plan: 'all', state: 'all', sort: 'next' };

/** What the filters leave, in the order that was chosen; what has no time stands last. */
export function shownTasks(
  tasks: readonly ScheduledTask[],
  { plan, state, sort }: TaskFilters,
  locale: string,
): ScheduledTask[] {
  const byName = (one: ScheduledTask, other: ScheduledTask) =>
    one.name.localeCompare(other.name, locale, { numeric: true }) || (one.id < other.id ? -1 : 1);
  const rank = ({ nextRunAt, lastOkAt }: ScheduledTask) => {
    if (sort === 'next') return nextRunAt ?? Infinity;
    return sort === 'recent' ? -(lastOkAt ?? -Infinity) : 0;
  };
  return tasks
    .filter((task) => plan === 'all' || task.kind === plan)
    .filter((task) => state === 'all' || task.state === state)
    .toSorted((one, other) => {
      const [first, second] = [rank(one), rank(other)];
      return first === second ? byName(one, other) : first - second;
    });
}
