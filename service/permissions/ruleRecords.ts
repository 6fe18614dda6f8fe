import * as v from 'valibot';
import {
  PERMISSION_BEHAVIORS,
  readStanding,
  type ReadRule,
} from '#lib/bridge/permissions/rules.ts';
import type { RuleScope } from '#lib/bridge/wire/permissionRules.ts';
import { recordKind, type LiveNote, type Stored } from '../common/records.ts';
import type { Service } from '../common/service.ts';
import { workspaceOf } from '../settings/workspace.ts';

const shared = { text: v.string(), behavior: v.picklist(PERMISSION_BEHAVIORS) };
const tells = (): LiveNote[] => [{ type: 'settings.changed', data: { about: 'rules' } }];

/** What a person has laid down for their own agents. */
export const ownRules = recordKind(
  'permission-rule',
  v.object({
    ...shared,
    /** The one conversation that it holds in. */
    threadId: v.nullable(v.string()),
    /** The project whose conversations it holds in. */
    projectId: v.optional(v.nullable(v.string()), null),
  }),
  tells,
);

/** What holds for all who work in a workspace. */
export const workspaceRules = recordKind(
  'workspace-rule',
  v.object({ ...shared, createdBy: v.string() }),
  tells,
);

/** A rule as it is held against calls, and against other rules. */
export interface KeptRule {
  id: string;
  scope: RuleScope;
  /** The thread or project that it belongs to. */
  placeId: string | null;
  createdBy: string;
  stored: Stored<{ text: string; behavior: ReadRule['behavior'] }>;
  /** Undefined for a text that is no rule any more. */
  read: ReadRule | undefined;
}

/** A command asks at each program that it starts, so what was read stays until something changes. */
const kept = new WeakMap<Service, Map<string, { state: string; rules: readonly KeptRule[] }>>();

/** All rules that can say something to the agents of an account, the newest first. */
export function rulesOf(service: Service, accountId: string): readonly KeptRule[] {
  const state = stateOf(service, accountId);
  const accounts = kept.get(service) ?? new Map();
  kept.set(service, accounts);
  const known = accounts.get(accountId);
  if (known?.state === state) return known.rules;
  const rules = readRules(service, accountId);
  accounts.set(accountId, { state, rules });
  return rules;
}

/** Another text after each change, as the records themselves tell it: what a transaction took back never was. */
function stateOf({ database: { sql } }: Service, accountId: string): string {
  return JSON.stringify(
    sql.all`SELECT kind, COUNT(*), TOTAL(version), TOTAL(created_at) FROM records
      WHERE (account_id = ${accountId} AND kind = 'permission-rule')
      OR (account_id = ${workspaceOf(accountId).id} AND kind = 'workspace-rule') GROUP BY kind`,
  );
}

function readRules(service: Service, accountId: string): KeptRule[] {
  const own = ownRules.all(service, accountId).map((stored): KeptRule => {
    const { threadId, projectId } = stored.data;
    const scope = threadId !== null ? 'thread' : projectId !== null ? 'project' : 'person';
    return keptRule(stored, scope, threadId ?? projectId, accountId);
  });
  const shared = workspaceRules
    .all(service, workspaceOf(accountId).id)
    .map((stored) => keptRule(stored, 'workspace', null, stored.data.createdBy));
  return [...own, ...shared].toSorted(
    (one, other) => other.stored.createdAt - one.stored.createdAt,
  );
}

function keptRule(
  stored: KeptRule['stored'],
  scope: RuleScope,
  placeId: string | null,
  createdBy: string,
): KeptRule {
  return { id: stored.id, scope, placeId, createdBy, stored, read: readStanding(stored.data) };
}
