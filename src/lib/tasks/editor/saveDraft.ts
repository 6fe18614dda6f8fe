import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { cronOfDraft, exampleOfDraft, type RoutineDraft } from '../draft.ts';
import type { ScheduledTask } from '../records.ts';

interface Around {
  /** The conversation in which a new task goes on. */
  threadId?: string | undefined;
  /** The person could say into which folders mails may be moved. */
  asksMail?: boolean;
}

/** Stores what somebody wrote, but for what a stored task may do with mails. */
export function saveDraft(
  draft: RoutineDraft,
  { threadId, asksMail = false }: Around = {},
): Promise<ScheduledTask> {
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
  const mailGrants = asksMail ? filledGrants(draft) : [];
  return invoke('scheduler:create', {
    ...task,
    ...(example !== undefined && { example }),
    kind,
    enabled: true,
    ...(webhook !== '' && { webhookUrl: webhook }),
    ...(mailGrants.length > 0 && { mailGrants }),
    ...(threadId !== undefined && { threadId }),
    ...(draft.projectId !== null && threadId === undefined && { projectId: draft.projectId }),
  });
}

/** What a stored task may do with mails from now on; none withdraws all. */
export async function saveMailGrants(draft: RoutineDraft): Promise<void> {
  if (draft.id === null) return;
  const mailGrants = filledGrants(draft);
  await getBridge().invoke('scheduler:setMailGrants', { taskId: draft.id, mailGrants });
}

const filledGrants = ({ mailGrants }: RoutineDraft) =>
  mailGrants.filter(({ folders }) => folders.length > 0);
