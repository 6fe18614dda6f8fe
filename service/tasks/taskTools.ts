import * as v from 'valibot';
import { TASK_KINDS } from '#lib/tasks/records.ts';
import { fileItem } from '../activity/items.ts';
import { tool, type CallingRun, type Made } from '../area/tool.ts';
import { reachable } from '../artifacts/assets.ts';
import { handOverFile } from '../artifacts/handedFiles.ts';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { findFile } from '../threads/threadFiles.ts';
import { cadenceWords } from './cadenceWords.ts';
import { createTask, removeTask } from './changeTasks.ts';
import { nextRunOf } from './planning.ts';
import { entryOfRun } from './taskRuns.ts';
import { findTask, tasksOf } from './tasks.ts';

const text = v.string();
/** Pages show no more. */
const MOST_DOCUMENTS = 20;

/** Short, since a model reads them with every question of a planned run. */
export const taskTools = {
  schedule_task: tool({
    does: 'Plans a task by cron. The objective must say all.',
    args: v.object({ name: text, objective: text, cron: text, kind: v.picklist(TASK_KINDS) }),
    ownWords: true,
    changes: 'outside',
    explains: ({ run }, { objective, cron }) => `${cadenceWords(cron, run.locale)}\n${objective}`,
    act({ service, run }, asked) {
      const { accountId, threadId } = run;
      const tz = zoneOfAccount(service, accountId);
      const made = createTask(service, accountId, { ...asked, tz, threadId });
      if ('ok' in made) return { ok: false, output: made.detail };
      const next = iso(nextRunOf(service, made));
      return { ok: true, output: `Planned. Its id is ${made.id}, its first run ${next}.` };
    },
  }),

  schedule_list: tool({
    does: 'Lists planned tasks.',
    args: v.object({}),
    ownWords: true,
    act({ service, run }) {
      const tasks = tasksOf(service, run.accountId).map((task) => {
        const { id, name, objective, cron, zone, kind, paused } = task;
        return {
          id,
          name,
          objective,
          cron,
          zone,
          kind,
          paused,
          next: iso(nextRunOf(service, task)),
        };
      });
      return { ok: true, output: tasks.length > 0 ? JSON.stringify(tasks) : 'There is none.' };
    },
  }),

  schedule_delete: tool({
    does: 'Deletes one.',
    args: v.object({ id: text }),
    ownWords: true,
    changes: 'outside',
    explains: ({ service, run }, { id }) => findTask(service, run.accountId, id)?.name ?? '',
    act({ service, run }, { id }) {
      const removed = removeTask(service, run.accountId, id);
      if ('ok' in removed) return { ok: false, output: removed.detail };
      return { ok: true, output: `“${removed.name}” is deleted.` };
    },
  }),

  task_report: tool({
    does: 'Files your result. documents: paths or ids',
    args: v.object({ title: text, summary: text, documents: v.optional(v.array(text)) }),
    ownWords: true,
    act({ service, run }, { title, summary, documents = [] }) {
      const entry = entryOfRun(service, run.id);
      const task = entry && findTask(service, run.accountId, entry.taskId);
      if (!task) return { ok: false, output: 'Only planned runs file results.' };
      if (entry.result) return { ok: false, output: 'This run has filed its result already.' };
      const missing = documents.find((one) => !isThere(service, run, one));
      if (missing !== undefined) return { ok: false, output: `There is no document ${missing}.` };
      return {
        ok: true,
        output: 'It lies in the inbox of the person.',
        store() {
          const { id: runId, accountId, threadId } = run;
          const about = service.handedIn.flatMap(
            ({ reportsAs }) => reportsAs?.(service, run) ?? [],
          );
          const itemId = fileItem(service, accountId, {
            kind: task.kind === 'watch' ? 'watch' : (about[0]?.kind ?? 'routine'),
            title: title.trim() || task.name,
            summary,
            payload: {
              ...about[0]?.payload,
              documents: documents
                .slice(0, MOST_DOCUMENTS)
                .flatMap((one) => documentAt(service, run, one) ?? []),
            },
            source: { runId, threadId, scheduleId: task.id },
          });
          const result = { itemId, title: title.trim() || task.name, summary };
          service.database.sql.run`UPDATE scheduled_runs SET result = ${JSON.stringify(result)}
            WHERE id = ${entry.id}`;
          return [];
        },
      };
    },
  }),
};

const isThere = (service: Service, run: CallingRun, document: string): boolean =>
  findFile(service, run, document) !== undefined ||
  reachable(service, run.accountId, document) !== undefined;

/** A file of the conversation becomes an artefact, so that it can be read where the result is. */
function documentAt(service: Service, run: CallingRun, document: string): Made | undefined {
  const known = reachable(service, run.accountId, document)?.artifact;
  if (known) return { artifactId: known.id, kind: known.kind, title: known.title };
  return handOverFile(service, run, document);
}
