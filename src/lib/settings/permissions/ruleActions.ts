import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { failureReason, failureStatus } from '#lib/bridge/failures/failure.ts';
import {
  PERMISSION_BEHAVIORS,
  refuseRule,
  type RuleBehavior,
} from '#lib/bridge/permissions/rules.ts';
import {
  permissionRuleRefusal,
  PLACE_SCOPES,
  RULE_SCOPES,
  type PermissionRuleRefusal,
  type RuleScope,
} from '#lib/bridge/wire/permissionRules.ts';
import { DEP_PERMISSION_RULES } from '#lib/core/loadKeys.ts';
import { settingsHref } from '#lib/core/routes/settings.ts';
import type { ActionOutcome, BridgedAction } from '#lib/loading/formAction.ts';
import { dialogHref } from './ruleQuery.ts';

/** What a form about a rule comes back with when it is refused. */
export interface RuleAnswer extends Record<string, unknown> {
  rule?: {
    form: 'create' | 'edit' | 'remove';
    id: string | null;
    /** As it was typed. */
    text: string;
    refusal: PermissionRuleRefusal;
  };
}

type Form = NonNullable<RuleAnswer['rule']>['form'];
interface Refused {
  status: number;
  refusal: PermissionRuleRefusal;
}

export const createRuleAction = ruleAction('create', async (form, bridge) => {
  const rule = readWritten(form);
  if ('refusal' in rule) return rule;
  const placeId = textOf(form, 'placeId') || undefined;
  const isPlaced = PLACE_SCOPES.some((scope) => scope === rule.scope);
  if (isPlaced !== (placeId !== undefined)) return { status: 400, refusal: 'unknown' };
  const refused = refuseText(rule);
  if (refused) return refused;
  await bridge.invoke('permissionRules:create', { ...rule, placeId });
  return undefined;
});

export const editRuleAction = ruleAction('edit', async (form, bridge) => {
  const rule = readWritten(form);
  if ('refusal' in rule) return rule;
  const refused = refuseText(rule);
  if (refused) return refused;
  const { text, behavior } = rule;
  const [id, etag] = [textOf(form, 'id'), textOf(form, 'etag')];
  await bridge.invoke('permissionRules:edit', { id, etag, text, behavior });
  return undefined;
});

export const removeRuleAction = ruleAction('remove', async (form, bridge) => {
  const [id, etag] = [textOf(form, 'id'), textOf(form, 'etag')];
  await bridge.invoke('permissionRules:remove', { id, etag });
  return undefined;
});

function ruleAction(
  name: Form,
  act: (form: FormData, bridge: Bridge) => Promise<Refused | undefined>,
): BridgedAction {
  return {
    success: () => settingsHref('permissions'),
    invalidates: DEP_PERMISSION_RULES,
    async submit(form, bridge, action): Promise<ActionOutcome> {
      const refused = await act(form, bridge).catch((failure: unknown): Refused => {
        const status = failureStatus(failure);
        const refusal = permissionRuleRefusal(status, { reason: failureReason(failure) });
        return { status, refusal };
      });
      if (!refused) return { ok: true, location: dialogHref(action) };
      const { status, refusal } = refused;
      const [id, text] = [textOf(form, 'id') || null, textOf(form, 'text')];
      const data: RuleAnswer = { rule: { form: name, id, text, refusal } };
      return { ok: false, status, data };
    },
  };
}

interface Written {
  text: string;
  behavior: RuleBehavior;
  scope: RuleScope;
}

function readWritten(form: FormData): Written | Refused {
  const behavior = PERMISSION_BEHAVIORS.find((known) => known === form.get('behavior'));
  const scope = RULE_SCOPES.find((known) => known === form.get('scope'));
  if (!behavior || !scope) return { status: 400, refusal: 'syntax' };
  return { text: textOf(form, 'text'), behavior, scope };
}

function refuseText({ text, behavior }: Written): Refused | undefined {
  const refusal = refuseRule(text, behavior);
  return refusal && { status: 422, refusal };
}

function textOf(form: FormData, member: string): string {
  const value = form.get(member);
  return typeof value === 'string' ? value.trim() : '';
}
