import type { Step } from '../area/scenario.ts';
import { addMessage } from '../threads/messages.ts';
import { use } from './calls.ts';
import { endRun, failRun } from './endings.ts';
import { recallForRun } from './recallForRun.ts';
import { heedInstructions } from './heedInstructions.ts';
import { passToParent } from './helpers.ts';
import { scenarioNamed } from './play.ts';
import { ask } from './questions.ts';
import { queuePosition } from './queue.ts';
import { writeReport } from './reports.ts';
import { readSays } from './readSays.ts';
import { nextStep, PACE } from './steps.ts';
import { fillersOf, textOf, valuesOf } from './texts.ts';
import { thinkOn } from './thinking/thinkOn.ts';
import type { Next, Work } from './work.ts';
import { write } from './writing.ts';

/**
 * Does the next small thing of a run, and gives what comes after it. Everything that it goes by is
 * stored, so that a restarted service goes on where the last one was.
 */
export function workOn(work: Work): Next {
  const { run, log, service } = work;
  if (run.stopping) return endRun(work, 'stopped', { cause: run.helper?.cause ?? 'person' });
  if (run.status === 'queued') {
    if (queuePosition(service, run) > 0) return PACE.queue;
    run.status = 'in_progress';
    run.startedAt = service.clock.now();
    log.event(run, 'run.started', {});
    recallForRun(work);
    return run.thinking ? 0 : PACE.begin;
  }
  if (run.thinking) return thinkOn(work, run.thinking);
  const reading = readSays(work);
  if (reading !== undefined) return reading;
  const scenario = scenarioNamed(service, run.scenario);
  if (!scenario) return failRun(work, { runErrorKind: 'live_restart_refused' });
  const step = scenario.steps[run.step];
  if (!step) return endRun(work, 'completed');
  if (run.stepSince !== null || applies(work, step)) return take(work, step, scenario.steps);
  nextStep(run);
  return 0;
}

function take(work: Work, step: Step, steps: readonly Step[]): Next {
  const { run, log, service } = work;
  switch (step.does) {
    case 'think': {
      const isFirst = !steps.slice(0, run.step).some((one) => one.does === 'think');
      const heeds = isFirst && run.writing === null ? heedInstructions(work) : '';
      return write(work, 'reasoning', heeds + textOf(service, run, step.words));
    }
    case 'say':
      return write(work, 'text', step.words, () => {
        if (step.takenBack) return 'takenBack';
        const later = steps.slice(run.step + 1);
        return later.some((one) => one.does === 'say' && applies(work, one)) ? 'prose' : 'answer';
      });
    case 'use':
      return use(work, step);
    case 'report':
      return writeReport(work, step);
    case 'ask':
      return ask(work, [step, ...(step.also ?? [])]);
    case 'tell': {
      const { event, payload = {}, words, takes = PACE.event } = step;
      const text = words === undefined ? undefined : textOf(service, run, words);
      const told = valuesOf(service, run, payload);
      log.event(run, event, told, text);
      if (event === 'agent.message_sent') passToParent(work, told);
      nextStep(run);
      return takes;
    }
    case 'note':
      addMessage(service, run.accountId, run.threadId, {
        role: 'system',
        content: textOf(service, run, step.words),
        runId: run.id,
        metadata: valuesOf(service, run, step.metadata),
      });
      nextStep(run);
      return PACE.between;
    case 'stop': {
      const why = valuesOf(service, run, step.why);
      log.event(run, 'stop.requested', why);
      return endRun(work, 'stopped', why, textOf(service, run, step.words));
    }
    case 'fail': {
      const failure = valuesOf(service, run, step.failure);
      return failRun(work, failure, textOf(service, run, step.words));
    }
  }
}

function applies({ service, run }: Work, { when, unless }: Step): boolean {
  if (when === undefined && unless === undefined) return true;
  const fillers = fillersOf(service, run);
  const has = (name: string) => Boolean(fillers[name]);
  return [when ?? []].flat().every(has) && ![unless ?? []].flat().some(has);
}
