import { subjectOf } from './ruledTools.ts';

/**
 * The text of a permission rule: a tool, and in parentheses what it applies to.
 *
 *     bash                          every call of the tool
 *     bash(npm test)                exactly this command
 *     bash(npm test:*)              commands that begin with these words
 *     bash(npm * --silent)          any text in the place of the star
 *     write(docs/**)                files; a single star stays within a folder
 *     web_fetch(domain:example.org) a host and those below it
 *     mail_send(to:ada@example.org) a recipient
 *
 * A parenthesis or a backslash that belongs to the text has a backslash before it.
 */
export interface Rule {
  tool: string;
  specifier: Specifier | null;
}

export type Specifier =
  | { kind: 'command'; match: 'prefix' | 'wildcard' | 'exact'; value: string }
  | { kind: 'path'; glob: string }
  | { kind: 'host'; host: string }
  | { kind: 'recipient'; address: string }
  | { kind: 'text'; value: string };

/** What is wrong with the form of a text. */
export type RuleFault =
  'syntax' | 'unescaped_parenthesis' | 'empty_prefix' | 'host_format' | 'recipient_format';

const TOOL = /^[A-Za-z][\w.-]*$/;
const HOST =
  /^(?=.{1,253}$)(?:[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?\.)*[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?$/;
const MAIL_ADDRESS = /^[^\s@<>(),;:"]+@[^\s@<>(),;:"]+\.[^\s@<>(),;:"]+$/;
const PREFIX_END = ':*';

export function readRule(text: string): Rule | RuleFault {
  const rule = text.trim();
  const open = rule.indexOf('(');
  if (open === -1) return TOOL.test(rule) ? { tool: rule, specifier: null } : 'syntax';
  const tool = rule.slice(0, open);
  if (!TOOL.test(tool) || !rule.endsWith(')')) return 'syntax';
  const value = unescaped(rule.slice(open + 1, -1));
  if (value === undefined) return 'unescaped_parenthesis';
  if (value.trim() === '') return 'syntax';
  const specifier = readSpecifier(tool, value.trim());
  return typeof specifier === 'string' ? specifier : { tool, specifier };
}

export function writeRule({ tool, specifier }: Rule): string {
  return specifier ? `${tool}(${escaped(valueOf(specifier))})` : tool;
}

function readSpecifier(tool: string, value: string): Specifier | RuleFault {
  switch (subjectOf(tool)) {
    case 'command': {
      if (value.endsWith(PREFIX_END)) {
        const prefix = value.slice(0, -PREFIX_END.length).trim();
        return prefix === '' ? 'empty_prefix' : { kind: 'command', match: 'prefix', value: prefix };
      }
      return { kind: 'command', match: value.includes('*') ? 'wildcard' : 'exact', value };
    }
    case 'path':
      return { kind: 'path', glob: value };
    case 'host': {
      const host = /^domain:(.*)$/.exec(value)?.[1]?.toLowerCase() ?? '';
      return HOST.test(host) ? { kind: 'host', host } : 'host_format';
    }
    case 'recipient': {
      const address = /^to:(.*)$/.exec(value)?.[1]?.toLowerCase() ?? '';
      return MAIL_ADDRESS.test(address) ? { kind: 'recipient', address } : 'recipient_format';
    }
    case 'text':
      return { kind: 'text', value };
  }
}

function valueOf(specifier: Specifier): string {
  switch (specifier.kind) {
    case 'command':
      return specifier.match === 'prefix' ? specifier.value + PREFIX_END : specifier.value;
    case 'path':
      return specifier.glob;
    case 'host':
      return `domain:${specifier.host}`;
    case 'recipient':
      return `to:${specifier.address}`;
    case 'text':
      return specifier.value;
  }
}

function escaped(value: string): string {
  return value.replace(/[\\()]/g, String.raw`\$&`);
}

/** Undefined when a parenthesis stands without its backslash. */
function unescaped(written: string): string | undefined {
  if (/[()]/.test(written.replace(/\\[^]/g, ''))) return undefined;
  return written.replace(/\\([\\()])/g, '$1');
}
