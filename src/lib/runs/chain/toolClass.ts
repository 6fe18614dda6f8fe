import type { IconDefinition } from '@dovrane/ui/icons/definition.ts';
import * as icons from '@dovrane/ui/icons/roles.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type french from '../texts/fr/chain.ts';

/** What a tool does by and large, told by its name and by what is said of the call. */
interface ToolClass {
  words: RegExp;
  /** The same with the names that only give an icon. */
  signs: RegExp;
  verb?: keyof (typeof french)['runChain']['tool'];
  icon: IconDefinition;
}

/** The first one that fits counts. */
const TOOL_CLASSES: readonly ToolClass[] = [
  toolClass(
    '',
    String.raw`memory_compaction|compact(?:ed|ing)?(?:\s*(?:context|memory|conversation))?`,
    icons.memory,
  ),
  toolClass('read|view|ls|stat|cat', String.raw`fs\.read`, icons.readFile, 'readFile'),
  toolClass('write|append', String.raw`fs\.write`, icons.writeFile, 'writeFile'),
  toolClass(String.raw`edit|patch[_\s]?file`, String.raw`fs\.edit`, icons.editFile, 'editFile'),
  toolClass('delete|move|rm|unlink|mv', String.raw`fs\.rm`, icons.delete, 'deleteFile'),
  toolClass(String.raw`shell|bash|exec|run[_\s]?cmd`, 'terminal', icons.terminal, 'shell'),
  toolClass(
    String.raw`web[_\s]?search|search[_\s]?web`,
    'google|duckduckgo',
    icons.search,
    'webSearch',
  ),
  toolClass(String.raw`web[_\s]?fetch|http[_\s]?get|fetch[_\s]?url`, 'curl', icons.web, 'webFetch'),
  toolClass('browser|browse|playwright', 'puppeteer', icons.pointer, 'browse'),
  toolClass('todo', '', icons.todo, 'todo'),
];

function toolClass(
  words: string,
  moreSigns: string,
  icon: IconDefinition,
  verb?: ToolClass['verb'],
): ToolClass {
  const all = [words, moreSigns].filter(Boolean).join('|');
  return {
    words: wholeWords(words || '(?!)'),
    signs: wholeWords(all),
    icon,
    ...(verb && { verb }),
  };
}

/** An underscore belongs to a word, so "read_file" does not hold "read". */
function wholeWords(words: string): RegExp {
  return new RegExp(String.raw`(?<![\p{L}\d_])(?:${words})(?![\p{L}\d_])`, 'u');
}

/** What a call does, in a word or two; null for a tool of no known class. */
export function runChainToolVerb(
  name: string | undefined,
  text: string,
  t: Translate,
): string | null {
  const told = toldOf(name, text);
  const verb = TOOL_CLASSES.find(({ words }) => words.test(told))?.verb;
  return verb ? t(`runChain.tool.${verb}`) : null;
}

export function runChainToolIcon(name: string | undefined, text: string): IconDefinition | null {
  const told = toldOf(name, text);
  return TOOL_CLASSES.find(({ signs }) => signs.test(told))?.icon ?? null;
}

function toldOf(name = '', text: string): string {
  return `${name} ${text}`.toLowerCase();
}
