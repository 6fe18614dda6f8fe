import { RULE_DECISIONS } from '#lib/bridge/interrupts/answers.ts';
import { NETWORK_ACCESS } from '#lib/bridge/permissions/ruledTools.ts';
import type { Words } from '../../area/scenario.ts';
import type { Tool } from '../../area/tool.ts';
import type { ModelCall } from '../../model/messages.ts';
import { isAllowing } from '../../permissions/permissionRules.ts';
import { findFile } from '../../threads/threadFiles.ts';
import { carryOut, tellCall } from '../calls.ts';
import { failRun } from '../endings.ts';
import { openQuestion } from '../questions.ts';
import type { Run, Thinking } from '../runs.ts';
import { beginStep, nextStep, stepIdOf } from '../steps.ts';
import type { Next, Work } from '../work.ts';
import { beginningOf } from './fitWindow.ts';
import { giveUp } from './giveUp.ts';
import { judgementOf } from './judgement.ts';
import {
  forgetRefusals,
  isAboutHost,
  leaveFor,
  leaveToTake,
  noteLeave,
  type Question,
} from './leave.ts';
import { joinWith, offeredTool, toldTool } from './offeredTools.ts';
import { readArgs } from './readArgs.ts';
import { join } from './toolGroups.ts';
import { addTurn, forgetArguments } from './turns.ts';

/** So many answers in a row may hold calls that make no sense. */
const MOST_UNREAD = 3;

/** Does the next thing about a call of the model: asks for leave, asks its question, carries it out. */
export function useTool(work: Work, thinking: Thinking, call: ModelCall, stepId: string): Next {
  const { run, service } = work;
  const { name, arguments: json } = call.function;
  const tool = offeredTool(service, run, name);
  const read = readArgs(tool, name, json);
  if (tool && !read.ok && joinWith(service, run, thinking, name)) {
    // It could not know how the tool is called.
    skipCall(
      work,
      thinking,
      call,
      stepId,
      `It is called so: ${JSON.stringify(toldTool(name, tool))}`,
    );
    return 0;
  }
  if (!tool || !read.ok) {
    // The model reads of all slips of one answer together.
    if (thinking.unreadIn !== thinking.asked) thinking.unread += 1;
    thinking.unreadIn = thinking.asked;
    skipCall(work, thinking, call, stepId, read.ok ? '' : read.why);
    return thinking.unread < MOST_UNREAD ? 0 : giveUp(work, 'repeated_failure');
  }
  const { args } = read;
  thinking.unread = 0;
  if (run.call?.begun) return goOnAfterLoss(work, thinking, call, tool);

  run.call ??= { title: '', args, stepId, begun: false, allowed: false };
  if (!run.call.allowed) {
    const { answer } = run.call;
    let leave = answer ? answeredLeave(answer) : leaveFor(work, thinking, call, tool, args);
    if (answer) noteLeave(run, leave === 'allow');
    if (answer && leave === 'allow' && isAboutHost(run)) {
      const { answer: _, about: _2, ...asked } = run.call;
      run.call = asked;
      leave = leaveFor(work, thinking, call, tool, args);
    }
    if (typeof leave === 'object') {
      const judgement = judgementOf(work, leave, call, tool, args);
      if (typeof judgement === 'function') return judgement;
      if (judgement === 'pass') leave = 'allow';
    }
    if (leave !== 'allow') return askOrSkip(work, thinking, call, stepId, leave);
    const { answer: _, ...asked } = run.call;
    run.call = { ...asked, allowed: true };
  }
  const question = run.call.answer ? undefined : tool.asks(args);
  if (question) {
    openQuestion(work, question, 'answer', name);
    return undefined;
  }
  if (run.call.answer) forgetRefusals(run);
  return begin(work, thinking, call, tool);
}

/** Asks the person for leave, or goes on without the call. */
function askOrSkip(
  work: Work,
  thinking: Thinking,
  call: ModelCall,
  stepId: string,
  leave: 'deny' | Question,
): Next {
  const { run, service } = work;
  const { name } = call.function;
  const toolArgs = run.call?.args ?? {};
  if (leave === 'deny') {
    const reason = NOT_ALLOWED[run.locale];
    skipCall(work, thinking, call, stepId, REFUSED, { toolArgs, status: 'denied', reason });
    return 0;
  }
  if (run.helper || !run.call) {
    skipCall(work, thinking, call, stepId, NOBODY_ASKED, { toolArgs, status: 'denied' });
    return 0;
  }
  const { about, attachments, reaches } = leave;
  run.call.about = about;
  const asked = reaches
    ? { toolName: NETWORK_ACCESS, toolParams: { ...reaches, command: toolArgs['command'] } }
    : { toolName: name, toolParams: toolArgs };
  const asking = { service, run, stepId };
  const tool = offeredTool(service, run, name);
  const actionDescription = tool?.explains?.(asking, toolArgs);
  const more = tool?.asksWith?.(asking, toolArgs);
  const payload = { type: 'action_approval', ...asked, attachments, actionDescription, ...more };
  openQuestion(work, payload, 'leave', name);
  return undefined;
}

/** For the person, beside the call that did not happen. */
const NOT_ALLOWED: Words = {
  en: 'Not carried out: you did not allow it.',
  fr: 'Non exécuté : vous ne l’avez pas autorisé.',
  de: 'Nicht ausgeführt: Sie haben es nicht erlaubt.',
  it: 'Non eseguito: non l’hai consentito.',
  es: 'No se ha hecho: no lo has permitido.',
  pt: 'Não foi feito: faltou a autorização.',
};

const REFUSED =
  'The person does not allow this. Do not try it in another way: go on without it, or ask what they want instead.';
const NOBODY_ASKED =
  'It needs the leave of the person, whom a helper cannot ask. Go on without it, and say in your report what is left to do.';
const INTERRUPTED =
  'The service was restarted in the middle of this call. The change may have been made or not: look first.';

/** A call that is not carried out has a result too; `about` tells of it, unless nobody needs to know. */
function skipCall(
  work: Work,
  thinking: Thinking,
  call: ModelCall,
  stepId: string,
  why: string,
  about?: Record<string, unknown>,
): void {
  const { run, log } = work;
  const { name: toolName } = call.function;
  if (about || thinking.announced.some((one) => one.stepId === stepId)) {
    log.event(run, 'step.update', { stepId, toolName, status: 'not_run', ...about }, toolName);
  }
  endCall(work, thinking, call, stepId, `Not carried out. ${why}`);
}

/** In letters. More is in nobody's window, and would be read again with each further turn. */
const LONGEST_RESULT = 1024 * 1024;

function endCall(
  { run, service }: Work,
  thinking: Thinking,
  { id }: ModelCall,
  stepId: string,
  content: string,
): void {
  const kept = beginningOf(content, LONGEST_RESULT);
  addTurn(service, run.id, { role: 'tool', tool_call_id: id, content: kept });
  thinking.announced = thinking.announced.filter((one) => one.stepId !== stepId);
  run.call = null;
  nextStep(run);
}

function answeredLeave({ approved, decision }: NonNullable<NonNullable<Run['call']>['answer']>) {
  const rule = RULE_DECISIONS.find((known) => known === decision);
  return approved === true || (rule && isAllowing(rule)) ? 'allow' : 'deny';
}

function begin(work: Work, thinking: Thinking, call: ModelCall, tool: Tool): Next {
  const { run } = work;
  if (!run.call) return 0;
  const { name } = call.function;
  const stepId = stepIdOf(run);
  const told = thinking.announced.find((one) => one.stepId === stepId);
  run.stepSince = told?.since ?? beginStep(work);
  run.call.begun = true;
  const toolArgs = tool.forgetsArgs ? {} : run.call.args;
  tellCall(work, name, tool, told ? undefined : { toolArgs });
  return act(work, call, tool);
}

function act(work: Work, call: ModelCall, tool: Tool): Next {
  const stepId = stepIdOf(work.run);
  return carryOut(work, call.function.name, tool, {
    linkOf: (work, args) => newFileAt(work, args['path']),
    holds(work, taken) {
      const { run } = work;
      if (!run.thinking || !run.call) return undefined;
      const leave = leaveToTake(work, call.function.name, run.call.args, taken);
      if (leave === 'allow') return undefined;
      // After a yes it is carried out once more: the files may have changed until then.
      const { answer: _, ...asked } = run.call;
      run.call = { ...asked, begun: false, allowed: false };
      return { next: askOrSkip(work, run.thinking, call, stepId, leave) };
    },
    next(work, { ok, output, joins, shows }) {
      const { run } = work;
      if (!run.thinking) return undefined;
      if (joins !== undefined) join(run.thinking, [joins]);
      if (tool.forgetsArgs) forgetArguments(work.service, run.id, call.id);
      endCall(work, run.thinking, call, stepId, `${ok ? '' : 'Failed. '}${output}` || 'Done.');
      // Most servers take no pictures in the results of tools.
      const content = `(Here is ${shows?.name}, at which you wanted to look.)`;
      if (shows) addTurn(work.service, run.id, { role: 'user', content, pictures: [shows] });
      return 0;
    },
  });
}

/** The person gets one link to each file that the run has written. */
function newFileAt({ run, service }: Work, path: unknown) {
  const { thinking } = run;
  if (!thinking || typeof path !== 'string' || thinking.handed.includes(path)) return undefined;
  const file = findFile(service, run, path);
  if (!file || file.writtenAt < run.createdAt) return undefined;
  thinking.handed.push(path);
  return path;
}

/** The service was restarted in the middle of a call. */
function goOnAfterLoss(work: Work, thinking: Thinking, call: ModelCall, tool: Tool): Next {
  const { run } = work;
  const { name: actingTool } = call.function;
  switch (tool.reach(run.call?.args)) {
    case 'nothing':
      return act(work, call, tool);
    case 'files':
      skipCall(work, thinking, call, stepIdOf(run), INTERRUPTED, {});
      return 0;
    case 'outside':
      return failRun(work, { runErrorKind: 'died_in_acting_call', actingTool });
  }
}
