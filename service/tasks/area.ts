import type { Area } from '../area/area.ts';
import { words } from '../area/words.ts';
import { openSeal } from '../settings/seal.ts';
import { taskTimes } from './dueTasks.ts';
import { lookTools, plannedTask } from './examples/plannedTask.ts';
import { followRun } from './followRuns.ts';
import { openRunStarter } from './startRuns.ts';
import { taskMigrations } from './tables.ts';
import { taskChannels } from './taskChannels.ts';
import { taskTools } from './taskTools.ts';
import { openWebhooks } from './webhooks.ts';

const tools = { ...taskTools, ...lookTools };
export type TaskTools = typeof tools;

/** What agents do by the clock, and what came of it. */
export const tasksArea: Area = {
  migrations: [taskMigrations],
  tells: ['schedule.changed'],
  tools,
  toolGroup: { name: 'planned tasks', does: 'have agents work by the clock' },
  examples: [plannedTask],
  onTime: taskTimes,
  onRun: followRun,
  notices: {
    'cadence.result': words(
      'Une tâche planifiée a un résultat.',
      'A planned task has a result.',
      'Eine geplante Aufgabe hat ein Ergebnis.',
      'Un compito pianificato ha un risultato.',
      'Una tarea planificada tiene un resultado.',
      'Uma tarefa planeada tem um resultado.',
    ),
  },
  goesWith: {
    // Its tasks begin a new one.
    thread({ database: { sql } }, accountId, threadId) {
      sql.run`UPDATE scheduled_tasks SET thread_id = NULL
        WHERE account_id = ${accountId} AND thread_id = ${threadId}`;
    },
    project({ database: { sql } }, accountId, projectId) {
      sql.run`UPDATE scheduled_tasks SET project_id = NULL
        WHERE account_id = ${accountId} AND project_id = ${projectId}`;
    },
  },
  open(service) {
    const seal = openSeal(service.folder);
    const background = [openRunStarter(service), openWebhooks(service, seal)];
    return {
      channels: taskChannels(seal),
      stop: () => background.forEach(({ stop }) => stop()),
    };
  },
};
