import type { RuleRefusal } from '#lib/bridge/permissions/rules.ts';
import type { AreaTexts } from '#lib/core/texts/dictionary.ts';

/** What is wrong with the text of a rule, as keys of texts. */
export const RULE_REFUSAL_TEXTS = {
  syntax: 'interrupt.ruleRefusal.syntax',
  unescaped_parenthesis: 'interrupt.ruleRefusal.unescapedParenthesis',
  empty_prefix: 'interrupt.ruleRefusal.emptyPrefix',
  host_format: 'interrupt.ruleRefusal.hostFormat',
  recipient_format: 'interrupt.ruleRefusal.recipientFormat',
  per_call_tool: 'interrupt.ruleRefusal.perCallTool',
  mail_needs_recipient: 'interrupt.ruleRefusal.mailNeedsRecipient',
  other_tool: 'interrupt.ruleRefusal.otherTool',
} as const satisfies Record<RuleRefusal, string>;

/** For whoever lets people write a rule outside the settings. */
export const ruleRefusalTexts: AreaTexts = {
  fr: () => import('./texts/ruleRefusals/fr.ts'),
  en: () => import('./texts/ruleRefusals/en.ts'),
  de: () => import('./texts/ruleRefusals/de.ts'),
  it: () => import('./texts/ruleRefusals/it.ts'),
  es: () => import('./texts/ruleRefusals/es.ts'),
  pt: () => import('./texts/ruleRefusals/pt.ts'),
};
