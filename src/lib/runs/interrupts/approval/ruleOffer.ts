import { isRuleChosen, mayBeAllowed } from '#lib/bridge/permissions/ruledTools.ts';
import { refuseRule, ruleCandidates, type RuleRefusal } from '#lib/bridge/permissions/rules.ts';

/** What a person may make a standing rule of when they answer a question about a tool. */
export interface RuleOffer {
  texts: readonly string[];
  /** The rule may be typed; otherwise it covers what `names` says. */
  editable: boolean;
  /** Recipients, hosts, or what the tool is called. */
  names: readonly string[];
  /** A rule may allow the tool. */
  allows: boolean;
  /** A rule may always forbid it. */
  denies: true;
  /** The question that the texts are checked against. */
  card: { type: 'action_approval'; payload: { toolName: string } };
}

export function ruleOfferFor(
  toolName: string,
  params: Readonly<Record<string, unknown>>,
  suggestedRules: readonly string[],
  label: (toolName: string) => string = (name) => name,
): RuleOffer {
  const candidates = ruleCandidates(toolName, params);
  const found = suggestedRules.length > 0 ? suggestedRules : candidates.map(({ text }) => text);
  const allows = mayBeAllowed(toolName);
  const editable = allows && !isRuleChosen(toolName);
  const covered = candidates.flatMap(({ specifier }) => {
    if (specifier?.kind === 'recipient') return [specifier.address];
    return specifier?.kind === 'host' ? [specifier.host] : [];
  });
  return {
    texts: found.length > 0 ? found : [toolName],
    editable,
    names: editable ? [] : covered.length > 0 ? covered : [label(toolName)],
    allows,
    denies: true,
    card: { type: 'action_approval', payload: { toolName } },
  };
}

/** Why the texts may not become rules that allow, or that forbid. */
export function ruleRefusals(
  { allows, card }: RuleOffer,
  texts: readonly string[],
): Record<'allow' | 'deny', RuleRefusal | undefined> {
  const { toolName } = card.payload;
  const first = (behavior: 'allow' | 'deny') =>
    texts.map((text) => refuseRule(text, behavior, toolName)).find((refusal) => refusal);
  return { allow: allows ? first('allow') : undefined, deny: first('deny') };
}
