import { aimsOf, type Aim } from './calls.ts';
import { mayBeAllowed, subjectOf } from './ruledTools.ts';
import { readRule, writeRule, type Rule, type RuleFault, type Specifier } from './ruleText.ts';

export type RuleBehavior = 'allow' | 'deny';

/** Why a text may not become a rule. */
export type RuleRefusal = RuleFault | 'per_call_tool' | 'mail_needs_recipient' | 'other_tool';

/** Checks the text of a rule that answers a question about a tool, or of any rule. */
export function refuseRule(
  text: string,
  behavior: RuleBehavior,
  toolName?: string,
): RuleRefusal | undefined {
  const rule = readRule(text);
  if (typeof rule === 'string') return rule;
  if (toolName !== undefined && !isSameTool(rule.tool, toolName)) return 'other_tool';
  if (behavior === 'deny') return undefined;
  if (!mayBeAllowed(rule.tool)) return 'per_call_tool';
  const sendsMail = subjectOf(rule.tool) === 'recipient';
  return sendsMail && !rule.specifier ? 'mail_needs_recipient' : undefined;
}

export interface StandingRule {
  text: string;
  behavior: RuleBehavior;
}

/** What standing rules say to a call; undefined where they leave it to the person. */
export function judgeCall(
  rules: readonly StandingRule[],
  toolName: string,
  params: Readonly<Record<string, unknown>>,
): RuleBehavior | undefined {
  const aims = aimsOf(toolName, params);
  const about = (behavior: RuleBehavior) =>
    rules.flatMap((rule) => {
      if (rule.behavior !== behavior || refuseRule(rule.text, behavior, toolName)) return [];
      const read = readRule(rule.text);
      return typeof read === 'string' ? [] : [read];
    });

  const denied = about('deny').some(({ specifier }) =>
    specifier
      ? aims.some((aim) => covers(specifier, aim) || covers(specifier, undisguised(aim)))
      : true,
  );
  if (denied) return 'deny';

  const allowing = about('allow');
  if (allowing.some(({ specifier }) => !specifier)) return 'allow';
  const covered = (aim: Aim) =>
    !aim.unclear && allowing.some(({ specifier }) => specifier && covers(specifier, aim));
  return aims.length > 0 && aims.every(covered) ? 'allow' : undefined;
}

/** The rules that would let this call, and calls like it, pass; none where it names nothing. */
export function ruleCandidates(
  toolName: string,
  params: Readonly<Record<string, unknown>>,
): (Rule & { text: string })[] {
  const specifiers = aimsOf(toolName, params).flatMap((aim) =>
    aim.unclear ? [] : specifierFor(aim),
  );
  const rules = specifiers.map((specifier) => ({ tool: toolName, specifier }));
  const byText = new Map(rules.map((rule) => [writeRule(rule), rule]));
  return [...byText].map(([text, rule]) => ({ ...rule, text }));
}

function isSameTool(one: string, other: string): boolean {
  return one.toLowerCase() === other.toLowerCase();
}

function specifierFor({ subject, value }: Aim): Specifier | [] {
  switch (subject) {
    case 'command': {
      // "npm test", "git status": a program and what it is to do. Anything else stays as it is.
      const words = /^[a-z][\w-]* [a-z][\w:-]*(?= |$)/.exec(value)?.[0];
      if (words) return { kind: 'command', match: 'prefix', value: words };
      return value.includes('*') ? [] : { kind: 'command', match: 'exact', value };
    }
    case 'path': {
      const folder = value.slice(0, value.lastIndexOf('/') + 1);
      return { kind: 'path', glob: folder === '' ? value : `${folder}**` };
    }
    case 'host':
      return { kind: 'host', host: value };
    case 'recipient':
      return { kind: 'recipient', address: value };
    case 'text':
      return [];
  }
}

function covers(specifier: Specifier, { value }: Aim): boolean {
  switch (specifier.kind) {
    case 'command': {
      const { match, value: wanted } = specifier;
      if (match === 'wildcard') return pattern(wanted, { '*': '.*', '**': '.*' }).test(value);
      return value === wanted || (match === 'prefix' && value.startsWith(`${wanted} `));
    }
    case 'path': {
      const glob = specifier.glob.replace(/^(?:\.?\/)+/, '');
      return pattern(glob, { '**/': '(?:.*/)?', '**': '.*', '*': '[^/]*', '?': '[^/]' }).test(
        value,
      );
    }
    case 'host':
      return value === specifier.host || value.endsWith(`.${specifier.host}`);
    case 'recipient':
      return value === specifier.address;
    case 'text':
      return value === specifier.value;
  }
}

/** A forbidden command stays one behind "NAME=value", in quotes, and with the folder of its program. */
function undisguised(aim: Aim): Aim {
  if (aim.subject !== 'command') return aim;
  const bare = aim.value.replace(/^(?:[A-Za-z_]\w*=\S* )+/, '').replace(/['"\\]/g, '');
  return { ...aim, value: bare.replace(/^\S*\//, '') };
}

function pattern(text: string, signs: Readonly<Record<string, string>>): RegExp {
  const parts = text.split(/(\*\*\/|\*\*|\*|\?)/);
  const source = parts.map(
    (part) => signs[part] ?? part.replace(/[\\^$.*+?()[\]{}|/-]/g, String.raw`\$&`),
  );
  return new RegExp(`^${source.join('')}$`, 's');
}
