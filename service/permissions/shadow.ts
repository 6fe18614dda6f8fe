import { speaksOfAll, type RuleBehavior } from '#lib/bridge/permissions/rules.ts';
import { RULE_SCOPES, type PermissionRule } from '#lib/bridge/wire/permissionRules.ts';
import type { KeptRule } from './ruleRecords.ts';

/** What a rule becomes beside one that says something else, and goes before it. */
const OVERRIDES: Partial<Record<RuleBehavior, 'blocked' | 'asked'>> = {
  deny: 'blocked',
  ask: 'asked',
};
const STRENGTH: Record<RuleBehavior, number> = { allow: 0, ask: 1, deny: 2 };

/** How another rule leaves this one without effect; `projectOf` tells where a conversation belongs. */
export function shadowOf(
  rule: KeptRule,
  all: readonly KeptRule[],
  projectOf: (threadId: string) => string | null | undefined,
): PermissionRule['shadowed'] {
  const { read } = rule;
  if (!read) return null;
  const holdsThere = ({ scope, placeId }: KeptRule) =>
    placeId === null ||
    placeId === rule.placeId ||
    (scope === 'project' && rule.scope === 'thread' && projectOf(rule.placeId ?? '') === placeId);
  const wider = all.filter(
    (other) => other !== rule && other.read && speaksOfAll(other.read, read) && holdsThere(other),
  );
  const [strongest] = wider
    .filter((other) => strengthOf(other) > STRENGTH[read.behavior])
    .toSorted((one, other) => strengthOf(other) - strengthOf(one));
  const kind = strongest?.read && OVERRIDES[strongest.read.behavior];
  if (strongest && kind) return { kind, by: named(strongest) };
  const same = wider.find(
    (other) => other.read?.behavior === read.behavior && makesNeedless(other, rule),
  );
  return same ? { kind: 'redundant', by: named(same) } : null;
}

const strengthOf = ({ read }: KeptRule) => (read ? STRENGTH[read.behavior] : -1);

/** Nobody's own rule makes one of the workspace needless; of two that say the same, the later one is. */
function makesNeedless(other: KeptRule, rule: KeptRule): boolean {
  const further = RULE_SCOPES.indexOf(other.scope) - RULE_SCOPES.indexOf(rule.scope);
  if (further !== 0) return further > 0;
  const saySame = rule.read && other.read && speaksOfAll(rule.read, other.read);
  return !saySame || other.stored.createdAt < rule.stored.createdAt;
}

function named({ id, scope, stored }: KeptRule) {
  return { id, scope, text: stored.data.text };
}
