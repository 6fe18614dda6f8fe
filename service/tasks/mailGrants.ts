import * as v from 'valibot';
import type { MailGrant } from '#lib/tasks/records.ts';
import { notFound, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { findTask, tasksOf } from './tasks.ts';
import { entryOfRun } from './taskRuns.ts';
import { tellTasks } from './tellTasks.ts';

export const mailGrants = v.pipe(
  v.array(
    v.object({ accountId: v.string(), folders: v.pipe(v.array(v.string()), v.maxLength(1000)) }),
  ),
  v.maxLength(100),
);

const grantRows = v.array(
  v.object({
    accountId: v.string(),
    folders: v.pipe(v.string(), v.parseJson(), v.array(v.string())),
  }),
);

/** The folders into which the agent of a task may move mails. */
export const mailGrantsOf = ({ database: { sql } }: Service, taskId: string): MailGrant[] =>
  v.parse(
    grantRows,
    sql.all`SELECT mailbox_id AS accountId, folders FROM mail_grants WHERE task_id = ${taskId}`,
  );

/** The same by the run in which it works; none for other runs. */
export function mailGrantsOfRun(service: Service, runId: string): MailGrant[] {
  const entry = entryOfRun(service, runId);
  return entry ? mailGrantsOf(service, entry.taskId) : [];
}

/** Whether a conversation is that of a task whose agent may move mails. */
export const filesMails = (
  service: Service,
  { accountId, threadId }: { accountId: string; threadId: string },
): boolean =>
  tasksOf(service, accountId).some(
    (task) => task.threadId === threadId && mailGrantsOf(service, task.id).length > 0,
  );

/** Takes the place of all that was granted before. */
export function setMailGrants(
  service: Service,
  accountId: string,
  taskId: string,
  grants: readonly MailGrant[],
): { ok: true } | Refusal {
  if (!findTask(service, accountId, taskId)) return notFound('task');
  const { sql, transaction } = service.database;
  transaction(() => {
    sql.run`DELETE FROM mail_grants WHERE task_id = ${taskId}`;
    for (const { accountId: mailboxId, folders } of grants) {
      if (folders.length === 0) continue;
      sql.run`INSERT OR REPLACE INTO mail_grants
        VALUES (${taskId}, ${mailboxId}, ${JSON.stringify([...new Set(folders)])})`;
    }
    tellTasks(service, accountId);
  });
  return { ok: true };
}

/** The mailbox is there no more. */
export function forgetMailGrants({ database: { sql } }: Service, mailboxId: string): void {
  sql.run`DELETE FROM mail_grants WHERE mailbox_id = ${mailboxId}`;
}
