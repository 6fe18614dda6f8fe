import type { Step } from '../area/scenario.ts';
import type { Tool } from '../area/tool.ts';
import type { ToolName } from '../areas.ts';
import type { Service } from '../common/service.ts';
import { listFiles } from '../threads/threadFiles.ts';
import type { Work } from './agentWork.ts';
import { failRun } from './endings.ts';
import { nextStep, PACE, stepIdOf, tellStep } from './steps.ts';
import { chipOf, textOf, valuesOf } from './texts.ts';

type Use = Extract<Step, { does: 'use' }>;

/** Tells that a call begins, and carries it out the next time. */
export function use(work: Work, step: Use): number | undefined {
  return work.run.call === null ? beginCall(work, step) : carryOut(work, step, work.run.call);
}

function beginCall(work: Work, { tool: toolName, words, with: given }: Use): number {
  const { run, log, service } = work;
  const files = listFiles(service, run).map(({ path }) => path);
  const next = typeof given === 'function' ? given({ files, locale: run.locale }) : (given ?? {});
  if (!next) {
    nextStep(run);
    return 0;
  }
  const toolArgs = valuesOf(service, run, next);
  const title = textOf(service, run, words);
  run.stepSince = service.clock.now();
  run.call = { title, args: toolArgs };
  tellStep(work, 'running', { toolName, title, ...(given && { toolArgs }) }, title);
  const call = { service, run, stepId: stepIdOf(run) };
  for (const { type, payload } of toolNamed(service, toolName).begins(call, toolArgs)) {
    log.event(run, type, payload);
  }
  return PACE.tool;
}

function carryOut(
  work: Work,
  { tool: toolName, with: given, keeps, hands, failure }: Use,
  { title, args }: NonNullable<Work['run']['call']>,
): number | undefined {
  const { run, log, service } = work;
  const stepId = stepIdOf(run);
  const result = toolNamed(service, toolName).act({ service, run, stepId }, args);
  const { ok, tells = [], ...outcome } = result;
  run.call = null;
  for (const { type, payload } of tells) log.event(run, type, payload);
  const ended = ok ? 'tool.call_completed' : 'tool.call_failed';
  log.event(run, ended, { stepId, toolName, ...outcome }, title);
  const { path } = args;
  const chip = ok && hands && typeof path === 'string' ? { chip: chipOf(run, hands, path) } : {};
  tellStep(work, ok ? 'done' : 'failed', { toolName, title, ...chip }, title);
  if (ok && keeps !== undefined) run.answers[keeps] = result.output;
  if (!result.ok && failure !== undefined) {
    const { runErrorKind = 'backend_refused' } = result;
    return failRun(work, { runErrorKind, actingTool: toolName }, textOf(service, run, failure));
  }
  if (typeof given === 'function') {
    run.calls += 1;
    run.stepSince = null;
  } else nextStep(run);
  return PACE.between;
}

/** The tool that an area hands in by this name. */
function toolNamed({ handedIn }: Service, name: ToolName): Tool {
  const [tool] = handedIn.flatMap(({ tools }) => tools?.[name] ?? []);
  if (!tool) throw new Error(`No area hands in the tool ${name}`);
  return tool;
}
