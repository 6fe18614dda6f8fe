import type { RuleDecision } from '#lib/bridge/interrupts/answers.ts';
import {
  judgeCall,
  judgeProgram,
  refuseRule,
  type ReadRule,
  type RuleBehavior,
} from '#lib/bridge/permissions/rules.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { threads } from '../threads/threads.ts';
import { ownRules, rulesOf } from './ruleRecords.ts';

/** An agent works for an account in a conversation. */
export interface Working {
  accountId: string;
  threadId: string;
}

export function isAllowing(decision: RuleDecision): boolean {
  return decision === 'always' || decision === 'always-thread';
}

/** Why the texts may not become rules about a tool. */
export function refuseRules(
  decision: RuleDecision,
  texts: readonly string[],
  toolName: string,
): Refusal | undefined {
  const behavior = behaviorOf(decision);
  for (const text of texts) {
    const reason = refuseRule(text, behavior, toolName);
    if (reason) return refuse(422, `“${text}” is no such rule.`, { reason });
  }
  return undefined;
}

/** Keeps what a person has answered for good. */
export function keepRules(
  service: Service,
  { accountId, threadId }: Working,
  decision: RuleDecision,
  texts: readonly string[],
): void {
  const behavior = behaviorOf(decision);
  const place = decision.endsWith('-thread') ? threadId : null;
  const own = ownRules.all(service, accountId);
  for (const text of texts) {
    const rule = { text, behavior, threadId: place, projectId: null };
    const known = own.find(
      ({ data }) => data.text === text && data.threadId === place && data.projectId === null,
    );
    if (!known) ownRules.create(service, accountId, rule);
    // The latest word counts.
    else if (known.data.behavior !== behavior) {
      ownRules.change(service, accountId, known.id, () => rule);
    }
  }
}

/** What the rules say to a call; undefined where none speaks of it. */
export function judge(
  service: Service,
  working: Working,
  toolName: string,
  params: Readonly<Record<string, unknown>>,
): RuleBehavior | undefined {
  return judgeCall(standingFor(service, working), toolName, params);
}

/**
 * Refuses programs of a command in the moment when they start, whatever starts them, with a sentence for the agent.
 * Rules that were made since the command began hold as well.
 */
export function programRules(
  service: Service,
  working: Working,
  toolName: string,
  command: string,
) {
  return (program: { name: string; args: readonly string[] }): string | undefined => {
    const ruled = judgeProgram(standingFor(service, working), toolName, command, program);
    if (ruled === 'deny') return `The person does not allow ${program.name}.`;
    if (ruled === undefined) return undefined;
    return `The person wants to be asked before ${program.name} runs. Call it by itself, not from within another command.`;
  };
}

/** The rules that hold for an agent at this moment. */
function standingFor(service: Service, { accountId, threadId }: Working): ReadRule[] {
  const rules = rulesOf(service, accountId);
  const projectId = rules.some(({ scope }) => scope === 'project')
    ? threads.find(service, accountId, threadId)?.data.projectId
    : null;
  return rules.flatMap(({ read, placeId }) =>
    read && (placeId === null || placeId === threadId || placeId === projectId) ? read : [],
  );
}

function behaviorOf(decision: RuleDecision): RuleBehavior {
  return isAllowing(decision) ? 'allow' : 'deny';
}
