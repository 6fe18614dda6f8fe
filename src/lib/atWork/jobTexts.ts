import type { Tone } from '@dovrane/ui';
import type { AgentJob } from '#lib/bridge/channels/runs.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

const STATES = {
  running: ['running', 'agents.running'],
  waiting: ['waiting', 'agents.waiting'],
  queued: ['waiting', 'agents.queued'],
  completed: ['good', 'canvas.finished'],
  failed: ['bad', 'common.failed'],
  stopped: ['neutral', 'common.stopped'],
  killed: ['bad', 'common.killed'],
} as const satisfies Record<string, readonly [Tone, string]>;

/** How the state of an agent is drawn; one that this version does not know speaks for itself. */
export function jobStatus(status: string, t: Translate): [tone: Tone | undefined, label: string] {
  const known = Object.entries(STATES).find(([name]) => name === status)?.[1];
  return known ? [known[0], t(known[1])] : [undefined, status];
}

/** How long an agent has worked: "59s", "60m 0s". */
export function jobElapsed(
  { startedAt, completedAt }: Pick<AgentJob, 'startedAt' | 'completedAt'>,
  now: number,
): string {
  const seconds = Math.max(0, Math.floor(((completedAt ?? now) - startedAt) / 1_000));
  return seconds < 60 ? `${seconds}s` : `${Math.floor(seconds / 60)}m ${seconds % 60}s`;
}
