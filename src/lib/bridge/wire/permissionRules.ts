import * as v from 'valibot';
import { PERMISSION_BEHAVIORS, type RuleRefusal } from '../permissions/rules.ts';

/** Where a rule can hold; those of a run are held by its agent alone. */
export const PERMISSION_SCOPES = ['run', 'thread', 'project', 'person', 'workspace'] as const;
export const RULE_SCOPES = ['thread', 'project', 'person', 'workspace'] as const;
export type RuleScope = (typeof RULE_SCOPES)[number];
/** The scopes of a rule that belongs to one thing. */
export const PLACE_SCOPES = ['thread', 'project'] as const;
export type PlaceScope = (typeof PLACE_SCOPES)[number];

const specifierSchema = v.variant('kind', [
  v.object({
    kind: v.literal('command'),
    match: v.picklist(['prefix', 'wildcard', 'exact']),
    value: v.string(),
  }),
  v.object({ kind: v.literal('path'), glob: v.string() }),
  v.object({ kind: v.literal('host'), host: v.string() }),
  v.object({ kind: v.literal('recipient'), address: v.string() }),
  v.object({ kind: v.literal('text'), value: v.string() }),
]);

export const permissionRuleSchema = v.object({
  id: v.pipe(v.string(), v.uuid()),
  behavior: v.picklist(PERMISSION_BEHAVIORS),
  /** As it is written. */
  text: v.string(),
  tool: v.string(),
  /** Null for a rule about every call of the tool. */
  specifier: v.nullable(specifierSchema),
  scope: v.picklist(RULE_SCOPES),
  place: v.nullable(
    v.object({
      kind: v.picklist(PLACE_SCOPES),
      id: v.pipe(v.string(), v.uuid()),
      name: v.string(),
    }),
  ),
  createdAt: v.pipe(v.string(), v.isoTimestamp()),
  createdBy: v.nullable(v.object({ id: v.string(), name: v.string() })),
  editable: v.boolean(),
  lockedReason: v.optional(v.literal('workspace_rule')),
  etag: v.string(),
  /** How another rule leaves this one without effect. */
  shadowed: v.nullable(
    v.object({
      kind: v.picklist(['blocked', 'asked', 'redundant']),
      by: v.object({
        id: v.pipe(v.string(), v.uuid()),
        text: v.string(),
        scope: v.picklist(RULE_SCOPES),
      }),
    }),
  ),
});
export type PermissionRule = v.InferOutput<typeof permissionRuleSchema>;

export const permissionRulePageSchema = v.object({
  items: v.array(permissionRuleSchema),
  total: v.number(),
  start: v.number(),
  limit: v.number(),
});
export type PermissionRulePage = v.InferOutput<typeof permissionRulePageSchema>;

/** What is wrong with the text of a rule. */
export const PERMISSION_REASONS = [
  'syntax',
  'unescaped_parenthesis',
  'empty_prefix',
  'host_format',
  'recipient_format',
  'per_call_tool',
  'mail_needs_recipient',
  'other_tool',
] as const satisfies readonly RuleRefusal[];

export const WORKSPACE_RULE_ADMIN_ONLY = 'workspace_rule_admin_only';
export const PERMISSION_RULE_EXISTS = 'permission_rule_exists';

/** Why a rule was not written. */
export type PermissionRuleRefusal =
  RuleRefusal | 'admin_only' | 'exists' | 'stale' | 'gone' | 'unknown';

const problemSchema = v.object({ reason: v.optional(v.string()) });

/** Names the refusal by the status and the body of an answer. */
export function permissionRuleRefusal(status: number, body: unknown): PermissionRuleRefusal {
  const problem = v.safeParse(problemSchema, body);
  const reason = problem.success ? problem.output.reason : undefined;
  const known = PERMISSION_REASONS.find((one) => one === reason);
  if (known) return known;
  if (reason === WORKSPACE_RULE_ADMIN_ONLY) return 'admin_only';
  if (reason === PERMISSION_RULE_EXISTS) return 'exists';
  if (status === 412) return 'stale';
  return status === 404 ? 'gone' : 'unknown';
}
