import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_MAILBOXES, DEP_PROJECTS, DEP_SCHEDULER } from '#lib/core/loadKeys.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import type { ScheduledTask } from './records.ts';

export interface TaskProject {
  id: string;
  name: string;
}

export interface SchedulerData {
  tasks: ScheduledTask[];
  projects: TaskProject[];
  /** What the first mailbox is called that agents may use. */
  mailbox?: string | undefined;
  /** Why the tasks could not be read. */
  error: string | null;
}

export async function loadSchedulerLayout({
  fetch,
  depends,
}: Pick<LoadEvent, 'fetch' | 'depends'>): Promise<SchedulerData> {
  depends(DEP_SCHEDULER, DEP_PROJECTS, DEP_MAILBOXES);
  await bridgeReady;
  const none = { tasks: [], projects: [], error: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return none;
  try {
    const [tasks, projects, mailboxes] = await Promise.all([
      bridge.invoke('scheduler:list', {}),
      // Examples then name none.
      bridge.invoke('project:list', {}).catch(() => []),
      bridge.invoke('email:list', {}).catch(() => []),
    ]);
    const mailbox = mailboxes.find(({ delegated }) => delegated);
    return {
      tasks,
      projects: projects.flatMap(({ id, name }) => (name ? { id, name } : [])),
      mailbox: mailbox && (mailbox.label || mailbox.email),
      error: null,
    };
  } catch (failure) {
    return { ...none, error: loadErrorText(failure) };
  }
}
