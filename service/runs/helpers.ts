import type { ThreadAgent } from '#lib/bridge/channels/threadAgents.ts';
import { skillPhaseSchema } from '#lib/bridge/runEvents/skillPhase.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import * as v from 'valibot';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import { addMessage } from '../threads/messages.ts';
import { findFile, writeFile } from '../threads/threadFiles.ts';
import { helpersOfThread, isActive, readRun, type HelperRun, type Run } from './runs.ts';
import type { Work } from './work.ts';
import type { Lasting } from './writing.ts';

/** The helpers of a thread as pages get them, the newest first. */
export function listHelpers(service: Service, accountId: string, threadId: string): ThreadAgent[] {
  const runs = helpersOfThread(service, accountId, threadId);
  return runs.map((run) => wireHelper(service, run, isReplaced(run, runs)));
}

/** A new attempt has taken its place. */
export function isReplaced({ helper }: HelperRun, among: readonly HelperRun[]): boolean {
  return among.some(
    ({ helper: other }) => isSameTask(helper, other) && other.attempt > helper.attempt,
  );
}

type Place = Pick<HelperRun['helper'], 'parentId' | 'stepId' | 'place'>;

export function isSameTask(one: Place, other: Place): boolean {
  return (
    one.parentId === other.parentId && one.stepId === other.stepId && one.place === other.place
  );
}

function wireHelper(service: Service, run: HelperRun, replaced: boolean): ThreadAgent {
  const { id, name: title, status, startedAt, endedAt, createdAt, helper } = run;
  const active = isActive(run);
  const phase = active ? v.safeParse(skillPhaseSchema, helper.phase) : undefined;
  return {
    jobId: id,
    runId: id,
    status: status === 'in_progress' || status === 'suspended' ? 'running' : status,
    title,
    agentType: helper.agentType,
    ...(!active && { ending: endingOf(run) }),
    startedAt: startedAt ?? createdAt,
    lastActivityAt: endedAt ?? run.stepSince ?? startedAt ?? createdAt,
    ...(findFile(service, run, helper.reportPath) && { reportPath: helper.reportPath }),
    ...(phase?.success && { phase: phase.output }),
    canRetry: !active && status !== 'completed' && !replaced,
  };
}

function endingOf({ status, helper: { cause } }: HelperRun): { kind: string; cause?: string } {
  switch (status) {
    case 'completed':
      return { kind: 'reported' };
    case 'failed':
      return { kind: 'unreported', cause: cause ?? 'run_error' };
    case 'killed':
      return { kind: 'stopped', cause: 'killed' };
    default:
      return { kind: 'stopped', cause: cause ?? 'person_stopped' };
  }
}

/** What lists of helpers show of one, to find out whether there is news. */
export function shownOf({ status, helper }: Run): string {
  return JSON.stringify([status, helper?.phase]);
}

/** Tells pages how a helper stands. */
export function noteHelper(service: Service, run: HelperRun): void {
  const { accountId, threadId } = run;
  const at = iso(service.clock.now());
  const agent = wireHelper(service, run, false);
  service.events.note(accountId, 'thread.agent', { threadId, at, ...agent });
}

/** What a helper writes to the agent that started it reaches that one. */
export function passToParent({ service, log, run }: Work, message: Record<string, unknown>): void {
  const parent = run.helper && readRun(service, run.helper.parentId);
  if (parent && isActive(parent)) {
    log.event(parent, 'agent.message_sent', { ...message, taskId: run.id });
  }
}

/**
 * Tells that a helper has ended: the agent that started it, or, when that one has ended before, the
 * person. Who was ended with its parent says nothing.
 */
export function tellEnd({ service, log }: Work, run: HelperRun): void {
  const { id, accountId, threadId, status, name: title, startedAt, helper } = run;
  const parent = readRun(service, helper.parentId);
  if (parent && isActive(parent)) {
    log.event(parent, 'task.notification_ready', { taskId: id, status });
    return;
  }
  if (!parent || status === 'killed' || helper.cause === 'turn_ended') return;
  const { agentType, attempt, reportPath } = helper;
  const reported = findFile(service, run, reportPath) !== undefined;
  addMessage(service, accountId, threadId, {
    role: 'system',
    content: '',
    runId: parent.id,
    metadata: {
      kind: 'agent_notification',
      agentJobId: id,
      agentType,
      status,
      title,
      ending: { ending: endingOf(run), via: reported ? 'report' : 'nothing', result: '' },
      attempt,
      ...(reported && { reportPath }),
      startedAt,
    },
  });
}

/**
 * Keeps what a helper says: it stands among its steps, apart from the conversation. The last words of
 * one that wrote no report are its report.
 */
export function keepWords(
  { service, log }: Work,
  run: HelperRun,
  content: string,
  stepId: string,
  lasting: Lasting,
): void {
  log.event(run, 'thought.emitted', { stepId, content });
  const { reportPath: path } = run.helper;
  if (lasting !== 'answer' || findFile(service, run, path)) return;
  const { sha256, size: sizeBytes } = writeFile(
    service,
    run,
    path,
    `# ${run.name}\n\n${content}\n`,
    { isPerson: false, runId: run.id },
  );
  log.event(run, 'sandbox.files_pushed', {
    files: [{ relPath: path, sha256, sizeBytes, mimeType: sentTypeOf(path) }],
    skipped: { ignored: 0, tooLarge: 0 },
  });
}
