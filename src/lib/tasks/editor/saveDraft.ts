import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { cronOfDraft, exampleOfDraft, type RoutineDraft } from '../draft.ts';
import type { ScheduledTask } from '../records.ts';

/** Stores what somebody wrote; a new task goes on in the conversation, when it is told one. */
export function saveDraft(draft: RoutineDraft, threadId?: string): Promise<ScheduledTask> {
  const { invoke } = getBridge();
  const hookToken = draft.hookToken.trim();
  const webhook = draft.hookUrl.trim();
  const task = {
    name: draft.name.trim(),
    objective: draft.objective.trim(),
    cronExpression: cronOfDraft(draft),
    tz: draft.tz,
    silent: draft.silent,
    ...(hookToken !== '' && { webhookToken: hookToken }),
  };
  const kind = draft.watch ? ('watch' as const) : ('recurring' as const);
  if (draft.id !== null) {
    // A task that runs a single time stays one, unless somebody makes a watch of it.
    const changesKind = draft.watch || !draft.once;
    return invoke('scheduler:update', {
      taskId: draft.id,
      updates: { ...task, ...(changesKind && { kind }), webhookUrl: webhook || null },
    });
  }
  const example = exampleOfDraft(draft);
  return invoke('scheduler:create', {
    ...task,
    ...(example !== undefined && { example }),
    kind,
    enabled: true,
    ...(webhook !== '' && { webhookUrl: webhook }),
    ...(threadId !== undefined && { threadId }),
    ...(draft.projectId !== null && threadId === undefined && { projectId: draft.projectId }),
  });
}
