import * as v from 'valibot';
import { activityPage, type WireActivityItem } from '#lib/activity/records.ts';
import { nextCursorOf, pageQuery, type PageQuery } from '#lib/bridge/channels/paging.ts';
import { route } from '#lib/bridge/channels/route.ts';
import {
  scheduledTask,
  taskRun,
  type ExampleKey,
  type MailGrant,
  type TaskKind,
  type WireTask,
  type WireTaskRun,
} from './records.ts';
import { unreadRoutes } from './unreadRoute.ts';

interface OfTask {
  taskId: string;
}

interface TaskBody {
  name: string;
  objective: string;
  cronExpression: string;
  tz: string;
  enabled: boolean;
  /** Left out of an update, it stays as it was. */
  kind: TaskKind;
  silent: boolean;
  webhookUrl: string | null;
  webhookToken: string;
}

type NewTask = Pick<TaskBody, 'name' | 'objective' | 'cronExpression' | 'tz' | 'enabled' | 'kind'> &
  Partial<Pick<TaskBody, 'silent' | 'webhookUrl' | 'webhookToken'>> & {
    threadId?: string;
    projectId?: string;
    /** The example that it was begun from, as long as its objective is still that of the example. */
    example?: ExampleKey;
    mailGrants?: MailGrant[];
  };

/** A trial has begun, or why not: "rate" when somebody asks too often. */
export type TrialAnswer = { firing: true } | { firing: false; reason: string };

const wireBody = ({ cronExpression, enabled, ...body }: Partial<TaskBody>) => ({
  ...body,
  ...(cronExpression !== undefined && { cron: cronExpression }),
  ...(enabled !== undefined && { state: enabled ? 'active' : 'paused' }),
});

export const taskRoutes = {
  ...unreadRoutes,
  'scheduler:list': route<object, WireTask[]>()({
    method: 'GET',
    address: '/v1/schedules',
    transform: (tasks) => v.parse(v.array(scheduledTask), tasks),
  }),
  'scheduler:create': route<NewTask, WireTask>()({
    method: 'POST',
    address: '/v1/schedules',
    body: ({ threadId, projectId, example, mailGrants, ...task }) => ({
      ...wireBody(task),
      threadId,
      projectId,
      example,
      mailGrants,
    }),
    transform: (task) => v.parse(scheduledTask, task),
  }),
  'scheduler:update': route<OfTask & { updates: Partial<TaskBody> }, WireTask>()({
    method: 'PATCH',
    address: '/v1/schedules/:taskId',
    body: ({ updates }) => wireBody(updates),
    transform: (task) => v.parse(scheduledTask, task),
  }),
  'scheduler:remove': route<OfTask, object>()({
    method: 'DELETE',
    address: '/v1/schedules/:taskId',
  }),
  /** Tries it at once; planned runs stay where they are. */
  'scheduler:runNow': route<OfTask, TrialAnswer>()({
    method: 'POST',
    address: '/v1/schedules/:taskId/trial',
  }),
  /** The latest first. */
  'scheduler:runs': route<OfTask, WireTaskRun[]>()({
    method: 'GET',
    address: '/v1/schedules/:taskId/runs',
    transform: (runs) => v.parse(v.array(taskRun), runs),
  }),
  /** What the runs of a task have left, the newest first. */
  'schedule:results': route<{ scheduleId: string } & PageQuery, WireActivityItem[]>()({
    method: 'GET',
    address: '/v1/schedules/:scheduleId/results',
    query: pageQuery,
    map({ err, res, headers }) {
      if (err) throw err;
      return activityPage(res, nextCursorOf(headers?.link));
    },
  }),
};
