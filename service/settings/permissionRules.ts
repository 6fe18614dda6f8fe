import * as v from 'valibot';
import type { RuleDecision } from '#lib/bridge/interrupts/answers.ts';
import { judgeCall, refuseRule, type RuleBehavior } from '#lib/bridge/permissions/rules.ts';
import { recordKind } from '../common/records.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';

/** What people have allowed or forbidden their agents for good. */
const rules = recordKind(
  'permission-rule',
  v.object({
    text: v.string(),
    behavior: v.picklist(['allow', 'deny']),
    /** Null for a rule that holds everywhere. */
    threadId: v.nullable(v.string()),
  }),
  () => [],
);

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

export function keepRules(
  service: Service,
  accountId: string,
  threadId: string,
  decision: RuleDecision,
  texts: readonly string[],
): void {
  const kept = {
    behavior: behaviorOf(decision),
    threadId: decision.endsWith('-thread') ? threadId : null,
  };
  const known = new Set(rules.all(service, accountId).map(({ data }) => JSON.stringify(data)));
  for (const text of texts) {
    const rule = { text, ...kept };
    if (!known.has(JSON.stringify(rule))) rules.create(service, accountId, rule);
  }
}

/** What the rules of an account say to a call in a thread; undefined where the person decides. */
export function judge(
  service: Service,
  accountId: string,
  threadId: string,
  toolName: string,
  params: Readonly<Record<string, unknown>>,
): RuleBehavior | undefined {
  const standing = rules
    .all(service, accountId)
    .map(({ data }) => data)
    .filter((rule) => rule.threadId === null || rule.threadId === threadId);
  return judgeCall(standing, toolName, params);
}

/** The rules of a conversation go with it. */
export function forgetRules(service: Service, accountId: string, threadId: string): void {
  for (const { id, data } of rules.all(service, accountId)) {
    if (data.threadId === threadId) rules.remove(service, accountId, id);
  }
}

function behaviorOf(decision: RuleDecision): RuleBehavior {
  return isAllowing(decision) ? 'allow' : 'deny';
}
