import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import type { Scene, Step } from '../area/scenario.ts';
import type { Taken, ToldEvent, Tool, ToolResult } from '../area/tool.ts';
import type { Service } from '../common/service.ts';
import { isOwnFile } from '../threads/takenFiles.ts';
import { listFiles } from '../threads/threadFiles.ts';
import { failRun } from './endings.ts';
import { handOver, linkTo } from './handOver.ts';
import type { Run } from './runs.ts';
import { nextStep, PACE, stepIdOf, tellStep } from './steps.ts';
import { textOf, valuesOf } from './texts.ts';
import type { Hands, Next, Work } from './work.ts';

type Use = Extract<Step, { does: 'use' }>;

/** Plays a step that uses a tool: tells that the call begins, and carries it out the next time. */
export function use(work: Work, step: Use): Next {
  const { run, service } = work;
  const { tool: name, words, with: given, hands } = step;
  const tool = toolNamed(service, name);
  if (!tool) throw new Error(`No area hands in the tool ${name}`);
  if (run.call !== null) {
    return carryOut(work, name, tool, {
      linkOf: (_, { path }) => (hands && typeof path === 'string' ? path : undefined),
      next: (work, result) => goOn(work, step, result),
    });
  }
  const next = typeof given === 'function' ? given(sceneOf(service, run)) : (given ?? {});
  if (!next) {
    nextStep(run);
    return 0;
  }
  const args = valuesOf(service, run, next);
  const title = textOf(service, run, words);
  run.stepSince = service.clock.now();
  run.call = { title, args, begun: true, allowed: true };
  tellCall(work, name, tool, { title, ...(given && { toolArgs: args }) });
  return PACE.tool;
}

function sceneOf(service: Service, run: Run): Scene {
  const files = listFiles(service, run).map(({ path }) => path);
  const attached = (run.answers[ATTACHED] ?? '').split('\n').filter(Boolean);
  return { files, attached, made: run.calls, known: run.answers, locale: run.locale };
}

/** Under this name a run keeps the paths of the files that came with the person's words. */
const ATTACHED = 'attached';

/** Tells a run which files came with the person's words. */
export function bringFiles(run: Run, attachments: readonly MessageAttachment[] = []): void {
  const paths = new Set(attachments.flatMap(({ relPath }) => relPath ?? []));
  if (paths.size > 0) run.answers[ATTACHED] = [...paths].join('\n');
}

function goOn(work: Work, step: Use, result: ToolResult): Next {
  const { run, service } = work;
  const { tool, with: given, keeps, keepsFailures, failure } = step;
  if (keeps !== undefined && (result.ok || keepsFailures)) {
    const before = run.answers[keeps];
    run.answers[keeps] = before ? `${before}\n\n${result.output}` : result.output;
  }
  if (!result.ok && failure !== undefined) {
    const { runErrorKind = 'backend_refused' } = result;
    return failRun(work, { runErrorKind, actingTool: tool }, textOf(service, run, failure));
  }
  if (typeof given === 'function') {
    run.calls += 1;
    run.stepSince = null;
  } else nextStep(run);
  return PACE.between;
}

/** The tool that an area hands in by this name, or one that the person has connected. */
export function toolNamed({ handedIn }: Service, name: string, accountId?: string) {
  const found = handedIn.find(({ tools }) => tools && Object.hasOwn(tools, name));
  if (found || accountId === undefined) return found?.tools?.[name];
  const own = handedIn.flatMap(({ ownTools }) => ownTools?.(accountId) ?? []);
  return own.find(({ tools }) => Object.hasOwn(tools, name))?.tools[name];
}

/** Tells that the call under way begins; `about` is left out when its step was told of before. */
export function tellCall(
  work: Work,
  name: string,
  tool: Tool,
  about?: Record<string, unknown>,
): void {
  const { run, log, service } = work;
  const { title, args = {} } = run.call ?? {};
  if (about) tellStep(work, 'running', { toolName: name, ...about }, title || name);
  const call = { service, run, stepId: stepIdOf(run) };
  for (const { type, payload } of tool.begins(call, args)) log.event(run, type, payload);
}

/** Others may go on writing while an agent does. */
const MOST_TRIES = 10;
const OVERTAKEN =
  'Others are writing there all the time, so nothing was changed. Try it again later.';

interface Outcome {
  /** The path of the file that is handed to the person. */
  linkOf(work: Work, args: Record<string, unknown>): string | undefined;
  /**
   * Hears what the person would lose by the outcome of an agent that had read what others say. Whoever answers something
   * lets nothing of it be stored.
   */
  holds?(work: Work, taken: readonly Taken[]): { next: Next } | undefined;
  next(work: Work, result: ToolResult): Next;
}

/** Carries out the call under way. What comes of it is stored and told in one transaction. */
export function carryOut(
  work: Work,
  name: string,
  tool: Tool,
  outcome: Outcome,
  tries = 1,
  hadRead = work.run.untrusted,
): Next {
  const { linkOf, holds, next } = outcome;
  const { service, run } = work;
  const { args = {}, answer } = run.call ?? {};
  const path = typeof args['path'] === 'string' ? args['path'] : '';
  // Elsewhere, the same path is another file.
  const readsOwn = tool.reach(args) !== 'outside' && isOwnFile({ service, run }, path);
  run.untrusted ||= !tool.ownWords && !readsOwn;
  const stop = new AbortController();
  let change: Hands['change'] | undefined;
  const call = {
    service,
    run,
    stepId: stepIdOf(run),
    stopped: stop.signal,
    keep: (store: () => readonly ToldEvent[]) =>
      change?.(({ run, log }) => {
        for (const { type, payload } of store()) log.event(run, type, payload);
        return true;
      }) ?? false,
  };
  const acted = tool.act(call, args, answer);
  const settle = (work: Work, { isOvertaken, takes, ...acted }: ToolResult) => {
    const isTooLate = isOvertaken?.() ?? false;
    if (isTooLate && tries < MOST_TRIES) {
      return carryOut(work, name, tool, outcome, tries + 1, hadRead);
    }
    const taken = (hadRead && !isTooLate && takes?.()) || [];
    const held = taken.length > 0 ? holds?.(work, taken) : undefined;
    if (held) return held.next;
    const result: ToolResult = isTooLate ? { ok: false, output: OVERTAKEN } : acted;
    tellOutcome(work, name, result, () => (result.ok ? linkOf(work, args) : undefined));
    return next(work, result);
  };
  if (!(acted instanceof Promise)) return settle(work, acted);
  return async ({ stopped, ...hands }) => {
    change = hands.change;
    const stopping = new Promise<undefined>((resolve) => {
      stopped.addEventListener('abort', () => {
        stop.abort();
        resolve(undefined);
      });
    });
    const result = await Promise.race([acted, stopping]);
    return (work) => (result ? settle(work, result) : 0);
  };
}

function tellOutcome(
  work: Work,
  toolName: string,
  result: ToolResult,
  linkOf: () => string | undefined,
): void {
  const { run, log, service } = work;
  const { ok, store, tells = [], made, joins: _, shows: _2, ...outcome } = result;
  const title = run.call?.title || undefined;
  for (const { type, payload } of [...tells, ...(store?.() ?? [])]) log.event(run, type, payload);
  const ended = ok ? 'tool.call_completed' : 'tool.call_failed';
  // The person reads where nobody asked them.
  const facts = run.call?.judged === 'pass' && { facts: { ...outcome.facts, judged: true } };
  const told = { stepId: stepIdOf(run), toolName, ...outcome, ...facts };
  log.event(run, ended, told, title ?? toolName);
  const path = linkOf();
  const chip = made ? linkTo(run, made) : path && handOver(service, run, path);
  const about = {
    toolName,
    ...(title !== undefined && { title }),
    ...(chip && { chip }),
  };
  tellStep(work, ok ? 'done' : 'failed', about, title ?? toolName);
  run.call = null;
}
