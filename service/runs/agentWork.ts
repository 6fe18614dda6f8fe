import { randomUUID } from 'node:crypto';
import type { Fragment } from '#lib/bridge/runs/runFrames.ts';
import { fillTemplate } from '#lib/core/texts/template.ts';
import type { Service } from '../common/service.ts';
import { addMessage } from '../threads/messages.ts';
import { readRequest } from './request.ts';
import type { RunLog } from './runLog.ts';
import { noticeEnd } from './runNotice.ts';
import type { Run } from './runs.ts';
import type { Step, Words } from './scenario.ts';
import { scenarioNamed } from './scenarios/all.ts';
import { tools } from './tools.ts';

/** A run under an agent's hands; what happens to it is stored together, in one transaction. */
export interface Work {
  service: Service;
  log: RunLog;
  run: Run;
}

type StepOf<Does extends Step['does']> = Extract<Step, { does: Does }>;

/** How long the agent takes, in milliseconds: brisk, and slow enough to read along. */
const PACE = { begin: 600, write: 150, between: 400, tool: 1_200 };
/** The least that is written at a time; it goes on to the end of the word. */
const PIECE = 10;

/**
 * Does the next small thing of a run, and gives the wait before the one after it. Everything that
 * it goes by stands in the run, so that a restarted service goes on where the last one was.
 */
export function workOn(work: Work): number | undefined {
  const { run, log, service } = work;
  if (run.stopping) return endRun(work, 'stopped');
  if (run.status === 'queued') {
    run.status = 'in_progress';
    run.startedAt = service.clock.now();
    log.event(run, 'run.started', {});
    return PACE.begin;
  }
  const scenario = scenarioNamed(run.scenario);
  if (!scenario) return failRun(work, { runErrorKind: 'live_restart_refused' });
  const step = scenario.steps[run.step];
  if (!step) return endRun(work, 'completed');
  if (step.does === 'think') return think(work, step);
  if (step.does === 'use') return use(work, step);
  if (step.does === 'ask') return ask(work, step);
  return say(work, step);
}

/** Takes the person's answer to the open question, or null when they give none. */
export function takeAnswer(work: Work, answer: string | null): void {
  const { run, log } = work;
  const step = scenarioNamed(run.scenario)?.steps[run.step];
  if (!run.question) return;
  if (answer !== null && step?.does === 'ask') run.answers[step.answer] = answer;
  const { interruptId } = run.question;
  const response = answer === null ? { cancelled: true } : { inputValue: answer };
  log.event(run, 'interrupt.resolved', { interruptId, response });
  log.event(run, 'run.resumed_from_suspension', {});
  run.question = null;
  run.status = 'in_progress';
  nextStep(run);
}

export function endRun(work: Work, status: 'completed' | 'stopped' | 'killed'): undefined {
  const { run, log } = work;
  finishWriting(work);
  if (status === 'completed') log.event(run, 'run.completed', {});
  else {
    log.event(run, 'run.canceled', { cause: 'person' });
    log.event(run, 'stop.completed', {});
  }
  close(work, status);
}

/** Ends a run that cannot go on; `text` tells the person why. */
export function failRun(
  work: Work,
  failure: { runErrorKind: string; actingTool?: string },
  text?: string,
): undefined {
  finishWriting(work);
  work.log.event(work.run, 'run.failed', failure, text);
  close(work, 'failed');
}

/** What is being written, from its beginning on; nothing between two texts. */
export function openText(run: Run, at: number): Fragment | undefined {
  return run.writing && run.writing.written > 0 ? fragmentOf(run, 0, at) : undefined;
}

function close({ run, log, service }: Work, status: Run['status']): void {
  run.status = status;
  run.question = null;
  run.endedAt = service.clock.now();
  log.end(run);
  noticeEnd(service, run);
}

function think(work: Work, step: StepOf<'think'>): number {
  if (work.run.writing === null) {
    beginWriting(work, 'reasoning', step.words);
    tellStep(work, 'running', { titleKind: 'thinking' });
    return PACE.write;
  }
  return writeOn(work);
}

function say(work: Work, step: StepOf<'say'>): number {
  const { run } = work;
  const { when, unless } = step;
  const given = (name: string) => Object.hasOwn(run.answers, name);
  if ((when !== undefined && !given(when)) || (unless !== undefined && given(unless))) {
    nextStep(run);
    return 0;
  }
  if (run.writing === null) beginWriting(work, 'text', step.words);
  return writeOn(work);
}

function use(work: Work, { tool, words, failure }: StepOf<'use'>): number | undefined {
  const { run, log, service } = work;
  const title = wordsOf(run, words);
  const about = { toolName: tool, title };
  if (run.stepSince === null) {
    run.stepSince = service.clock.now();
    tellStep(work, 'running', about, title);
    return PACE.tool;
  }
  const result = tools[tool](service, run);
  const call = { stepId: stepIdOf(run), toolName: tool };
  if (!result.ok) {
    const { runErrorKind } = result;
    log.event(run, 'tool.call_failed', { ...call, runErrorKind }, title);
    tellStep(work, 'failed', about, title);
    return failRun(work, { runErrorKind, actingTool: tool }, wordsOf(run, failure));
  }
  log.event(run, 'tool.call_completed', { ...call, facts: result.facts }, title);
  tellStep(work, 'done', about, title);
  nextStep(run);
  return PACE.between;
}

function ask({ run, log, service }: Work, step: StepOf<'ask'>): undefined {
  const interruptId = randomUUID();
  const description = wordsOf(run, step.words);
  const payload = { type: 'input_request', inputType: 'text', description };
  run.question = { interruptId, payload, since: service.clock.now() };
  run.status = 'suspended';
  log.event(run, 'interrupt.requested', { interruptId, payload }, description);
}

function nextStep(run: Run): void {
  run.step += 1;
  run.stepSince = null;
}

function beginWriting({ run, service }: Work, kind: Fragment['kind'], words: Words): void {
  run.stepSince = service.clock.now();
  run.writing = { kind, text: wordsOf(run, words), written: 0 };
}

/** Writes the next few words; after the last ones the step is done. */
function writeOn(work: Work): number {
  const { run, log, service } = work;
  if (run.writing && run.writing.written < run.writing.text.length) {
    const { text, written } = run.writing;
    const end = text.indexOf(' ', written + PIECE);
    run.writing.written = end === -1 ? text.length : end;
    log.fragment(run, fragmentOf(run, written, service.clock.now()));
    return PACE.write;
  }
  finishWriting(work);
  nextStep(run);
  return PACE.between;
}

/** Keeps what was written, also when it was broken off: the history holds what the stream told. */
function finishWriting(work: Work): void {
  const { run, log, service } = work;
  if (run.writing === null) return;
  const { kind, text, written } = run.writing;
  const content = text.slice(0, written);
  const stepId = stepIdOf(run);
  if (kind === 'reasoning') {
    log.event(run, 'thought.emitted', { stepId, content });
    tellStep(work, 'done', { titleKind: 'thinking' });
  } else if (content !== '') {
    const metadata = { proseStepId: stepId, proseSegment: SEGMENT, nodeIds: [stepId] };
    addMessage(service, run.accountId, run.threadId, {
      role: 'assistant',
      content,
      runId: run.id,
      metadata,
    });
  }
  run.writing = null;
}

/** Each step writes one text. */
const SEGMENT = 0;

function fragmentOf(run: Run, from: number, at: number): Fragment {
  const { kind, text, written } = run.writing ?? { kind: 'text', text: '', written: 0 };
  return {
    agentId: run.id,
    runId: run.id,
    stepId: stepIdOf(run),
    kind,
    delta: text.slice(from, written),
    accumulatedLength: written,
    segment: SEGMENT,
    segmentAt: run.stepSince ?? at,
    at,
  };
}

function tellStep(
  { run, log, service }: Work,
  status: 'running' | 'done' | 'failed',
  about: Record<string, unknown>,
  text?: string,
): void {
  const completedAt = status === 'running' ? {} : { completedAt: service.clock.now() };
  const payload = { stepId: stepIdOf(run), status, ...about, startedAt: run.stepSince };
  log.event(run, 'step.update', { ...payload, ...completedAt }, text);
}

function stepIdOf(run: Run): string {
  return `${run.id}-${run.step}`;
}

function wordsOf(run: Run, words: Words): string {
  const { topic, heading, address = '' } = readRequest(run.subject, run.locale);
  return fillTemplate(words[run.locale], run.locale, { topic, heading, address, ...run.answers });
}
