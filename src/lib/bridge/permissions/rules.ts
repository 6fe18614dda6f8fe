import { aimsOf, type Aim } from './calls.ts';
import { commandPattern, pathPattern } from './patterns.ts';
import { mayBeAllowed, subjectOf } from './ruledTools.ts';
import { readRule, writeRule, type Rule, type RuleFault, type Specifier } from './ruleText.ts';

/** In the order in which people choose among them. */
export const PERMISSION_BEHAVIORS = ['allow', 'ask', 'deny'] as const;
export type RuleBehavior = (typeof PERMISSION_BEHAVIORS)[number];

/** Why a text may not become a rule. */
export type RuleRefusal = RuleFault | 'per_call_tool' | 'mail_needs_recipient' | 'other_tool';

/** Checks the text of a rule that answers a question about a tool, or of any rule. */
export function refuseRule(
  text: string,
  behavior: RuleBehavior,
  toolName?: string,
): RuleRefusal | undefined {
  const rule = readRule(text);
  return typeof rule === 'string' ? rule : refuseRead(rule, behavior, toolName);
}

function refuseRead(
  { tool, specifier }: Rule,
  behavior: RuleBehavior,
  toolName?: string,
): RuleRefusal | undefined {
  if (toolName !== undefined && !isSameTool(tool, toolName)) return 'other_tool';
  if (behavior !== 'allow') return undefined;
  if (!mayBeAllowed(tool)) return 'per_call_tool';
  return subjectOf(tool) === 'recipient' && !specifier ? 'mail_needs_recipient' : undefined;
}

export interface StandingRule {
  text: string;
  behavior: RuleBehavior;
}

/** A rule that was read, to be held against many calls. */
export interface ReadRule extends Rule {
  behavior: RuleBehavior;
  /** The tool, however its name was written. */
  about: string;
  /** The shortest and the widest of what it speaks of, by which rules are compared. */
  examples: readonly string[];
  /** Whether it speaks of this, for a rule that does not speak of the whole tool. */
  covers(value: string): boolean;
}

/** Undefined for a text that is no such rule, or none any more. */
export function readStanding({ text, behavior }: StandingRule): ReadRule | undefined {
  const rule = readRule(text);
  if (typeof rule === 'string' || refuseRead(rule, behavior)) return undefined;
  const { tool, specifier } = rule;
  return {
    ...rule,
    behavior,
    about: tool.toLowerCase(),
    examples: specifier ? examplesOf(specifier) : [],
    covers: specifier ? covering(specifier) : () => true,
  };
}

/**
 * What standing rules say to a call; undefined where none speaks of it. One that forbids goes before all, then one that
 * wants a question.
 */
export function judgeCall(
  rules: readonly ReadRule[],
  toolName: string,
  params: Readonly<Record<string, unknown>>,
): RuleBehavior | undefined {
  const wanted = toolName.toLowerCase();
  const about = rules.filter((rule) => rule.about === wanted);
  if (about.length === 0) return undefined;
  const aims = aimsOf(toolName, params);
  const forms = formsOf(aims);
  const speaking = about.filter((rule) => speaksOf(rule, forms));
  if (speaking.some(({ behavior }) => behavior === 'deny')) return 'deny';
  if (speaking.some(({ behavior }) => behavior === 'ask')) return 'ask';

  const allowing = about.filter(({ behavior }) => behavior === 'allow');
  if (allowing.some(({ specifier }) => !specifier)) return 'allow';
  const isAllowed = (aim: Aim) => !aim.unclear && allowing.some((rule) => rule.covers(aim.value));
  return aims.length > 0 && aims.every(isAllowed) ? 'allow' : undefined;
}

/** Whatever a call touches, as it is written and as it is meant. */
const formsOf = (aims: readonly Aim[]): ReadonlySet<string> =>
  new Set(aims.flatMap((aim) => [aim.value, undisguised(aim)]));

function speaksOf({ specifier, covers }: ReadRule, forms: ReadonlySet<string>): boolean {
  return !specifier || forms.values().some(covers);
}

/**
 * What rules say to a program of a command in the moment when it starts, whatever started it. One that wants a question
 * has nothing to say where the person was asked about it before.
 */
export function judgeProgram(
  rules: readonly ReadRule[],
  toolName: string,
  command: string,
  program: { name: string; args: readonly string[] },
): 'deny' | 'ask' | undefined {
  const value = [program.name, ...program.args].join(' ').replace(/\s+/g, ' ').trim();
  const wanted = toolName.toLowerCase();
  const started = rules.filter(
    ({ about, specifier, behavior, covers }) =>
      about === wanted && behavior !== 'allow' && specifier && covers(value),
  );
  if (started.some(({ behavior }) => behavior === 'deny')) return 'deny';
  if (started.length === 0) return undefined;
  const forms = formsOf(aimsOf(toolName, { command }));
  return started.every((rule) => speaksOf(rule, forms)) ? undefined : 'ask';
}

/** Whether everything that one rule speaks of is spoken of by the other too, whatever the two say. */
export function speaksOfAll(wider: ReadRule, { about, specifier, examples }: ReadRule): boolean {
  if (wider.about !== about) return false;
  if (!wider.specifier) return true;
  return specifier !== null && examples.every((example) => wider.covers(example));
}

/** Stands in examples for a text that nobody can have thought of. */
const ANY = '\u0001'.repeat(9);

function examplesOf(specifier: Specifier): string[] {
  switch (specifier.kind) {
    case 'command': {
      const { match, value } = specifier;
      if (match === 'exact') return [value];
      if (match === 'prefix') return [value, `${value} ${ANY}`];
      return ['', ANY].map((text) => value.replace(/\*+/g, text).trim());
    }
    case 'path':
      return ['', `${ANY}/${ANY}/`].map((folders) =>
        plainGlob(specifier.glob)
          .replaceAll('**/', folders)
          .replaceAll('**', `${folders}${ANY}`)
          .replaceAll('*', ANY)
          .replaceAll('?', ANY.charAt(0)),
      );
    case 'host':
      return [specifier.host, `${ANY}.${specifier.host}`];
    case 'recipient':
      return [specifier.address];
    case 'text':
      return [specifier.value];
  }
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

function covering(specifier: Specifier): (value: string) => boolean {
  switch (specifier.kind) {
    case 'command': {
      const { match, value: wanted } = specifier;
      if (match === 'wildcard') return commandPattern(wanted);
      const beginning = `${wanted} `;
      return (value) => value === wanted || (match === 'prefix' && value.startsWith(beginning));
    }
    case 'path':
      return pathPattern(plainGlob(specifier.glob));
    case 'host':
      return (value) => value === specifier.host || value.endsWith(`.${specifier.host}`);
    case 'recipient':
      return (value) => value === specifier.address;
    case 'text':
      return (value) => value === specifier.value;
  }
}

const plainGlob = (glob: string) => glob.replace(/^(?:\.?\/)+/, '');

/** Words that stand before a program and start it, or that only say when it runs. */
const BEFORE =
  /^(?:(?:do|then|else|elif|if|while|until|!|\{|time|exec|command|env|nohup|xargs|[A-Za-z_]\w*=\S*) )+/;

/** A command stays what it is behind "NAME=value" or "do", in quotes, and with the folder of its program. */
function undisguised({ subject, value }: Aim): string {
  if (subject !== 'command') return value;
  const bare = value.replace(BEFORE, '').replace(/['"\\]/g, '');
  return bare.replace(/^\S*\//, '');
}
