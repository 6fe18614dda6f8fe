import { noteOutcome } from '../activity/approvals.ts';
import type { Work } from './work.ts';
import { contextUse } from './contextUse.ts';
import { tellEnd } from './helpers.ts';
import { scenarioNamed } from './play.ts';
import { keepSaid } from './keepSaid.ts';
import { finishReport } from './reports.ts';
import { noticeEnd } from './runNotice.ts';
import { isHelper, type Run } from './runs.ts';
import { endTasksOf } from './tasks.ts';
import { endCutAnswer } from './thinking/cutAnswer.ts';
import { finishWriting } from './writing.ts';

/**
 * Ends a run; `why` says who or what stopped it. A line in the conversation says so too: whoever reads
 * an answer that breaks off then knows why.
 */
export function endRun(
  work: Work,
  status: 'completed' | 'stopped' | 'killed',
  why: Record<string, unknown> = { cause: 'person' },
  text = 'Stopped',
): undefined {
  const { run, log } = work;
  breakOff(work);
  if (status === 'completed') {
    log.event(run, 'context.snapshot', contextUse(work.service, run));
    log.event(run, 'run.completed', {});
  } else {
    log.event(run, 'run.canceled', why, text);
    log.event(run, 'stop.completed', {});
  }
  close(work, status);
}

/** Ends a run that cannot go on; `text` tells the person why, where the failure has no known cause. */
export function failRun(
  work: Work,
  failure: Record<string, unknown>,
  text: string | undefined = 'The run broke off',
): undefined {
  breakOff(work);
  work.log.event(work.run, 'run.failed', failure, text);
  close(work, 'failed');
}

/** Keeps what the person has said for good, and what there is of a text or a report that was being written. */
function breakOff(work: Work): void {
  keepSaid(work);
  const { run, service } = work;
  if (run.thinking) endCutAnswer(work, run.thinking);
  finishWriting(work);
  const step = scenarioNamed(service, run.scenario)?.steps[run.step];
  if (step?.does === 'report') finishReport(work, step, true);
}

function close(work: Work, status: Run['status']): void {
  const { run, log, service } = work;
  run.status = status;
  for (const { interruptId } of run.questions)
    noteOutcome(service, run.accountId, interruptId, 'withdrawn');
  run.questions = [];
  run.endedAt = service.clock.now();
  log.end(run);
  if (status !== 'completed') endTasksOf(service, run.id);
  if (isHelper(run)) tellEnd(work, run);
  // Whoever planned a run tells of it.
  else if (!run.task) noticeEnd(service, run);
}
