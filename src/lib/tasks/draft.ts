import {
  cadenceProblem,
  cronOfShape,
  shapeOfCron,
  type CadenceShape,
} from '#lib/core/cron/cronRules.ts';
import { deviceZone } from '#lib/core/dates/zones.ts';
import type { ExampleKey, MailGrant, ScheduledTask } from './records.ts';

/** A task as somebody writes it. */
export interface RoutineDraft {
  /** Null for a new task. */
  id: string | null;
  name: string;
  objective: string;
  /** The example that a new task was begun from, with its words. */
  example: { key: ExampleKey; objective: string } | null;
  /** The project in which a new task works. */
  projectId: string | null;
  hookUrl: string;
  /** Typed anew; a stored one never comes back. */
  hookToken: string;
  hookTokenSet: boolean;
  mailGrants: MailGrant[];
  shape: CadenceShape;
  /** An expression that no shape stands for, until somebody chooses one. */
  kept: string | null;
  tz: string;
  watch: boolean;
  silent: boolean;
  /** The stored task runs a single time. */
  once: boolean;
}

/** The zone of the device. */
export const browserZone = (): string => deviceZone() || 'UTC';

const EVERY_MORNING: CadenceShape = { every: 'day', hour: 8, minute: 0 };

export const newDraft = (): RoutineDraft => ({
  id: null,
  name: '',
  objective: '',
  example: null,
  projectId: null,
  hookUrl: '',
  hookToken: '',
  hookTokenSet: false,
  mailGrants: [],
  shape: { ...EVERY_MORNING },
  kept: null,
  tz: browserZone(),
  watch: false,
  silent: false,
  once: false,
});

export const draftOfTask = (task: ScheduledTask): RoutineDraft => ({
  ...newDraft(),
  ...shapeOfTask(task),
  id: task.id,
  name: task.name,
  objective: task.objective,
  tz: task.tz || browserZone(),
  watch: task.kind === 'watch',
  silent: task.silent,
  once: task.kind === 'once',
  hookUrl: task.webhookUrl ?? '',
  hookTokenSet: task.webhookTokenSet,
  mailGrants: task.mailGrants.map(({ accountId, folders }) => ({
    accountId,
    folders: [...folders],
  })),
});

export function shapeOfTask({
  cronExpression,
}: Pick<ScheduledTask, 'cronExpression'>): Pick<RoutineDraft, 'shape' | 'kept'> {
  const shape = cadenceProblem(cronExpression) === null ? shapeOfCron(cronExpression) : null;
  return shape ? { shape, kept: null } : { shape: { ...EVERY_MORNING }, kept: cronExpression };
}

export const cronOfDraft = ({ kept, shape }: Pick<RoutineDraft, 'kept' | 'shape'>): string =>
  kept ?? cronOfShape(shape);

/** It has a name, says what to do, and comes at times that tasks may have. */
export const isReady = (draft: RoutineDraft): boolean =>
  draft.name.trim() !== '' &&
  draft.objective.trim() !== '' &&
  cadenceProblem(cronOfDraft(draft)) === null;

/** The example that a draft still is: one with other words is a task like any other. */
export const exampleOfDraft = ({ example, objective }: RoutineDraft): ExampleKey | undefined =>
  example?.objective === objective.trim() ? example.key : undefined;
