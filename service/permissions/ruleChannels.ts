import * as v from 'valibot';
import { PERMISSION_BEHAVIORS, refuseRule } from '#lib/bridge/permissions/rules.ts';
import { readRule } from '#lib/bridge/permissions/ruleText.ts';
import {
  PERMISSION_RULE_EXISTS,
  RULE_SCOPES,
  WORKSPACE_RULE_ADMIN_ONLY,
  type PermissionRule,
  type RuleScope,
} from '#lib/bridge/wire/permissionRules.ts';
import { permissionRoutes } from '#lib/settings/channels.ts';
import { iso } from '../common/clock.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import type { WriteConditions } from '../common/etag.ts';
import { listPosition } from '../common/paging.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { projects } from '../projects/projects.ts';
import { nameOf } from '../settings/profile.ts';
import { workspaceOf } from '../settings/workspace.ts';
import { threads } from '../threads/threads.ts';
import { ownRules, rulesOf, workspaceRules, type KeptRule } from './ruleRecords.ts';
import { shadowOf } from './shadow.ts';

const written = {
  text: v.pipe(v.string(), v.trim(), v.maxLength(2000)),
  behavior: v.picklist(PERMISSION_BEHAVIORS),
};
type Written = { text: string; behavior: (typeof PERMISSION_BEHAVIORS)[number] };

const listQuery = v.object({
  scope: v.optional(v.picklist(RULE_SCOPES)),
  place: v.optional(v.pipe(v.string(), v.uuid())),
  start: v.optional(listPosition, '0'),
  limit: v.optional(v.pipe(listPosition, v.minValue(1), v.maxValue(200)), '50'),
});

/** The rules that a person sees and writes. */
export const ruleChannels = answerChannels(permissionRoutes, {
  'permissionRules:list': endpoint({
    query: listQuery,
    handle({ service, account, query: { scope, place, start, limit } }) {
      const found = rulesOf(service, account.id).filter(
        (rule) =>
          (scope === undefined || rule.scope === scope) &&
          (place === undefined || rule.placeId === place),
      );
      const items = found.slice(start, start + limit).map(wireRules(service, account.id));
      return reply({ items, total: found.length, start, limit });
    },
  }),
  'permissionRules:create': endpoint({
    body: v.object({
      ...written,
      scope: v.picklist(RULE_SCOPES),
      placeId: v.optional(v.string()),
    }),
    handle: ({ service, account, body: { scope, placeId, ...rule } }) =>
      service.database.transaction(() => {
        const refused =
          refuseText(rule) ??
          refusePlace(service, account.id, scope, placeId) ??
          refuseTwin(service, account.id, rule, { scope, placeId: placeId ?? null });
        if (refused) return refused;
        const { id } =
          scope === 'workspace'
            ? workspaceRules.create(service, workspaceOf(account.id).id, {
                ...rule,
                createdBy: account.id,
              })
            : ownRules.create(service, account.id, {
                ...rule,
                threadId: scope === 'thread' ? (placeId ?? null) : null,
                projectId: scope === 'project' ? (placeId ?? null) : null,
              });
        return answerWith(service, account.id, id);
      }),
  }),
  'permissionRules:edit': endpoint({
    body: v.object(written),
    handle: ({ service, account, params: { id }, body, ...conditions }) =>
      service.database.transaction(() => {
        const rule = writable(service, account.id, id);
        if ('ok' in rule) return rule;
        const refused = refuseText(body) ?? refuseTwin(service, account.id, body, rule);
        if (refused) return refused;
        const changed =
          rule.scope === 'workspace'
            ? workspaceRules.change(
                service,
                workspaceOf(account.id).id,
                id,
                (data) => ({ ...data, ...body }),
                conditions,
              )
            : ownRules.change(
                service,
                account.id,
                id,
                (data) => ({ ...data, ...body }),
                conditions,
              );
        return changed.ok ? answerWith(service, account.id, id) : changed;
      }),
  }),
  'permissionRules:remove': endpoint({
    handle({ service, account, params: { id }, ...conditions }) {
      const rule = writable(service, account.id, id);
      if ('ok' in rule) return rule;
      const removed = removeRule(service, account.id, rule, conditions);
      return removed.ok ? reply({}) : removed;
    },
  }),
});

function removeRule(
  service: Service,
  accountId: string,
  { id, scope }: KeptRule,
  conditions: WriteConditions,
) {
  return scope === 'workspace'
    ? workspaceRules.remove(service, workspaceOf(accountId).id, id, conditions)
    : ownRules.remove(service, accountId, id, conditions);
}

function writable(service: Service, accountId: string, id: string): KeptRule | Refusal {
  const rule = rulesOf(service, accountId).find((one) => one.id === id);
  if (!rule) return notFound('rule');
  return (rule.scope === 'workspace' ? refuseMember(accountId) : undefined) ?? rule;
}

function refuseMember(accountId: string): Refusal | undefined {
  if (workspaceOf(accountId).administers) return undefined;
  const reason = WORKSPACE_RULE_ADMIN_ONLY;
  return refuse(403, 'Only administrators decide what holds in the workspace.', { reason });
}

function refuseText({ text, behavior }: Written): Refusal | undefined {
  const reason = refuseRule(text, behavior);
  return reason && refuse(422, `“${text}” is no such rule.`, { reason });
}

function refusePlace(
  service: Service,
  accountId: string,
  scope: RuleScope,
  placeId: string | undefined,
): Refusal | undefined {
  switch (scope) {
    case 'thread':
      return threads.find(service, accountId, placeId ?? '') ? undefined : notFound('thread');
    case 'project':
      return projects.find(service, accountId, placeId ?? '') ? undefined : notFound('project');
    case 'workspace':
      return refuseMember(accountId);
    case 'person':
      return undefined;
  }
}

/** The same text has one meaning in one place. */
function refuseTwin(
  service: Service,
  accountId: string,
  { text }: Written,
  { scope, placeId, id }: Pick<KeptRule, 'scope' | 'placeId'> & { id?: string },
): Refusal | undefined {
  const twin = rulesOf(service, accountId).find(
    (other) =>
      other.id !== id &&
      other.scope === scope &&
      other.placeId === placeId &&
      other.stored.data.text === text,
  );
  if (!twin) return undefined;
  return refuse(409, 'There is a rule of this text.', {
    reason: PERMISSION_RULE_EXISTS,
    id: twin.id,
  });
}

function answerWith(service: Service, accountId: string, id: string) {
  const rule = rulesOf(service, accountId).find((one) => one.id === id);
  if (!rule) return notFound('rule');
  return reply(wireRules(service, accountId)(rule), { etag: rule.stored.etag });
}

/** Writes rules as the person of an account sees them. */
function wireRules(service: Service, accountId: string): (rule: KeptRule) => PermissionRule {
  const all = rulesOf(service, accountId);
  const { administers } = workspaceOf(accountId);
  const threadOf = (id: string) => threads.find(service, accountId, id)?.data;
  return (rule) => {
    const { id, scope, placeId, createdBy, stored } = rule;
    const { text, behavior } = stored.data;
    const read = readRule(text);
    const isLocked = scope === 'workspace' && !administers;
    return {
      id,
      behavior,
      text,
      ...(typeof read === 'string' ? { tool: text, specifier: null } : read),
      scope,
      place:
        placeId !== null && (scope === 'thread' || scope === 'project')
          ? {
              kind: scope,
              id: placeId,
              name:
                (scope === 'thread'
                  ? threadOf(placeId)?.title
                  : projects.find(service, accountId, placeId)?.data.name) ?? '',
            }
          : null,
      createdAt: iso(stored.createdAt),
      createdBy: nameOf(service, createdBy),
      editable: !isLocked,
      ...(isLocked && { lockedReason: 'workspace_rule' }),
      etag: stored.etag,
      shadowed: shadowOf(rule, all, (threadId) => threadOf(threadId)?.projectId),
    };
  };
}
