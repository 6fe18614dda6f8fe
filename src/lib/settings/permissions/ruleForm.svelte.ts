import type { SubmitFunction } from '$app/forms';
import type { PermissionRuleRefusal } from '#lib/bridge/wire/permissionRules.ts';
import { RULE_REFUSAL_TEXTS } from '../ruleRefusalTexts.ts';
import type { RuleAnswer } from './ruleActions.ts';

/** What becomes of a form about a rule that is sent. What was typed stays. */
export class RuleForm {
  busy = $state(false);
  refusal = $state<PermissionRuleRefusal>();

  readonly send: SubmitFunction<RuleAnswer, RuleAnswer> = ({ cancel }) => {
    if (this.busy) return cancel();
    this.busy = true;
    this.refusal = undefined;
    return async ({ result, update }) => {
      if (result.type === 'failure') this.refusal = result.data?.rule?.refusal ?? 'unknown';
      else await update();
      this.busy = false;
    };
  };
}

/** The refusals that are about the text, and stand at its field. */
export const TEXT_REFUSALS = {
  ...RULE_REFUSAL_TEXTS,
  exists: 'permissions.refusal.exists',
} as const;

/** The others, which stand above the form. */
export const FORM_REFUSALS = {
  admin_only: 'permissions.refusal.adminOnly',
  stale: 'permissions.refusal.stale',
  gone: 'permissions.refusal.gone',
  unknown: 'permissions.refusal.unknown',
} as const satisfies Record<Exclude<PermissionRuleRefusal, keyof typeof TEXT_REFUSALS>, string>;

export const isAboutText = (
  refusal: PermissionRuleRefusal | undefined,
): refusal is keyof typeof TEXT_REFUSALS => refusal !== undefined && refusal in TEXT_REFUSALS;
