import type { RiskOperation } from '#lib/bridge/interrupts/operations.ts';
import { NETWORK_ACCESS } from '#lib/bridge/permissions/ruledTools.ts';
import type { Reaching, Taken, Tool } from '../../area/tool.ts';
import { reachable } from '../../artifacts/assets.ts';
import type { ModelCall } from '../../model/messages.ts';
import { judge } from '../../permissions/permissionRules.ts';
import { nameOf } from '../../settings/profile.ts';
import { hasLeave, type Run, type Thinking } from '../runs.ts';
import type { Work } from '../work.ts';
import { offeredTool } from './offeredTools.ts';
import { readArgs } from './readArgs.ts';
import { callsAfter, turnsOf } from './turns.ts';

/** What the person is asked before a call is carried out. */
export interface Question {
  /** What the answer holds for, beside the call. */
  about: string[];
  attachments?: RiskOperation;
  /** A rule of the person wants it. */
  isWanted?: boolean;
  /** It is about a host, and not yet about the call. */
  reaches?: Reaching;
}

/**
 * Rules decide first; without one, what the call changes, and for an agent that has read what others say, whose that
 * is: an order may stand there.
 */
export function leaveFor(
  work: Work,
  { permissionMode }: Thinking,
  call: ModelCall,
  tool: Tool,
  args: Record<string, unknown>,
): 'allow' | 'deny' | Question {
  const { run, service } = work;
  const ruled = judge(service, run, call.function.name, args);
  if (ruled === 'deny') return ruled;
  const reached = tool.reaches?.({ service, run, stepId: '' }, args);
  const toHosts = leaveToReach(work, reached ?? []);
  if (toHosts !== 'allow') return toHosts;
  if (ruled === 'allow') return ruled;
  // About its hosts the person has decided then.
  const reach = reached?.length ? 'files' : tool.reach(args);
  const asksAnyway =
    ruled === 'ask' || reach === 'outside' || (reach === 'files' && permissionMode === 'askEdits');
  const question = run.untrusted
    ? (lossOf(work, call, tool, args) ?? intrusionOf(work, tool, args))
    : undefined;
  if (question?.about.some((thing) => run.leave[thing] === false)) return 'deny';
  if (asksAnyway) return { about: [], ...question, isWanted: ruled === 'ask' };
  return question?.about.some((thing) => run.leave[thing] === undefined) ? question : 'allow';
}

/** Whoever has said yes to a host is asked again only when other secrets go there. */
function leaveToReach(
  { run, service }: Work,
  reached: readonly Reaching[],
): 'allow' | 'deny' | Question {
  for (const one of reached) {
    const ruled = judge(service, run, NETWORK_ACCESS, { host: one.host });
    const about = [HOST, one.host, ...one.secrets].join(' ');
    if (ruled === 'deny' || run.leave[about] === false) return 'deny';
    if (ruled !== 'allow' && !run.leave[about]) return { about: [about], reaches: one };
  }
  return 'allow';
}

const HOST = 'reach';

/** Whether the person has just been asked about a host only: then the call itself is still to be decided. */
export const isAboutHost = ({ call }: Run) => call?.about?.[0]?.startsWith(`${HOST} `) ?? false;

/** The same for what only the work itself has shown. */
export function leaveToTake(
  { run, service }: Work,
  toolName: string,
  args: Record<string, unknown>,
  taken: readonly Taken[],
): 'allow' | 'deny' | Question {
  if (judge(service, run, toolName, args) === 'allow') return 'allow';
  const question = questionAbout(taken);
  if (question.about.some((thing) => run.leave[thing] === false)) return 'deny';
  return question.about.some((thing) => run.leave[thing] === undefined) ? question : 'allow';
}

/** The answer holds for the rest of the run, so that nobody is asked twice. */
export function noteLeave(run: Run, isGiven: boolean): void {
  const { about = [] } = run.call ?? {};
  run.leave = { ...run.leave, ...Object.fromEntries(about.map((thing) => [thing, isGiven])) };
}

/** Whoever says something may think otherwise by now, and is asked again. */
export function forgetRefusals(run: Run): void {
  run.leave = Object.fromEntries(Object.entries(run.leave).filter(([, isGiven]) => isGiven));
}

/** What the person would lose, by this call and by those that the model made with it: one question for all. */
function lossOf(
  { run, service }: Work,
  call: ModelCall,
  tool: Tool,
  args: Record<string, unknown>,
): Question | undefined {
  const about = { service, run, stepId: '' };
  const taken = tool.takes(about, args);
  if (taken.length === 0) return undefined;
  const later = callsAfter(turnsOf(service, run.id), call).flatMap(
    ({ function: { name, arguments: json } }) => {
      const next = offeredTool(service, run, name);
      const read = readArgs(next, name, json);
      const isRuled = read.ok && judge(service, run, name, read.args);
      return next && read.ok && !isRuled ? next.takes(about, read.args) : [];
    },
  );
  return questionAbout([...taken, ...later]);
}

function questionAbout(taken: readonly Taken[]): Question {
  const things = new Map(taken.map((one) => [keyOf(one), one]));
  return { about: [...things.keys()], attachments: { kind: 'loss', things: [...things.values()] } };
}

const keyOf = ({ name, how }: Taken) => `${how}:${name}`;

/** What belongs to somebody else. A yes holds for the conversation: people go on working on the same thing. */
function intrusionOf(
  { run, service }: Work,
  tool: Tool,
  args: Record<string, unknown>,
): Question | undefined {
  const id = tool.changedArtifact(args);
  const found = id === undefined ? undefined : reachable(service, run.accountId, id);
  // The tool itself says that the person may only read it.
  if (!found?.access.canComment || found.access.permission === 'owner') return undefined;
  const { artifact } = found;
  if (hasLeave(service, run, artifact.id)) return undefined;
  const owner = nameOf(service, artifact.ownerId)?.name ?? null;
  return { about: [artifact.id], attachments: { kind: 'intrusion', name: artifact.title, owner } };
}
