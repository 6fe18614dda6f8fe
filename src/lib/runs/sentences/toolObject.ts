import type { FlowRow } from '../kinds/flow/flowKind.ts';
import { argsObjectText } from './argsObjectText.ts';
import { domainsText } from './factFormatters.ts';
import { literal, phrase, type FactText } from './factText.ts';
import { hostName } from './hostName.ts';
import { readableName } from './readableName.ts';
import { skillNamedBy } from './skills.ts';
import { toolWordOf } from './toolWords.ts';

/** What a call is about, where its arguments say it best. */
export function toolObjectText(
  toolName: string,
  toolArgs: FlowRow['toolArgs'],
): FactText | undefined {
  if (!toolArgs) return undefined;
  if (toolName.toLowerCase() === 'skill') return skillText(toolArgs['name']);
  if (toolName === 'web_search') {
    const text = textsOf(toolArgs['query'])[0] ?? textsOf(toolArgs['queries'])[0];
    return text === undefined ? undefined : phrase('common.quoted', { text });
  }
  return toolName === 'web_fetch'
    ? domainsText(textsOf(toolArgs['urls']).map(domainOf))
    : undefined;
}

/** The same for every other tool that has words: the address, the file or the question in its arguments. */
export function argsObject(
  toolName: string,
  toolArgs: FlowRow['toolArgs'] = {},
): FactText | undefined {
  const text = toolWordOf(toolName) && argsObjectText(toolArgs);
  if (!text) return undefined;
  const isQuestion = Boolean(toolArgs['query'] ?? toolArgs['queries']);
  return isQuestion ? phrase('common.quoted', { text }) : literal(text);
}

/**
 * What a step's title adds to the name with which it begins, a tool's or a skill's: "notes.md" in
 * "read_file: notes.md".
 */
export function titleObject(title: string | undefined, name: string): string | undefined {
  if (!title?.toLowerCase().startsWith(`${name.toLowerCase()}:`)) return undefined;
  return title.slice(name.length + 1).trim() || undefined;
}

function textsOf(value: unknown): string[] {
  return [value].flat().flatMap((text) => (typeof text === 'string' && text.trim()) || []);
}

function domainOf(address: string): string {
  return hostName(URL.parse(address)?.host ?? address);
}

function skillText(name: unknown): FactText | undefined {
  if (typeof name !== 'string' || name === '') return undefined;
  const skill = skillNamedBy(name);
  return skill ? phrase(`skill.name.${skill}`) : literal(readableName(name));
}
