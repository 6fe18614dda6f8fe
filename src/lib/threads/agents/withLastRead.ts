import type { AgentJobData } from '../loadAgentJobPage.ts';

/** What a page shows of a helper: a reload that fails takes nothing off it. */
export function withLastRead(
  jobId: string,
  now: AgentJobData,
  before: AgentJobData | undefined,
): AgentJobData {
  if (before?.agent?.jobId !== jobId) return now;
  return {
    ...now,
    agent: now.agent ?? before.agent,
    steps: now.steps?.ok ? now.steps : (before.steps ?? now.steps),
    report: now.report?.ok ? now.report : (before.report ?? now.report),
  };
}
