import type { MarkedToken, Token } from 'marked';
import { outward } from '../links/outward.ts';
import { safeAddress } from '../links/safeAddress.ts';
import { withoutReferences } from './characterReferences.ts';
import type { FormulaToken } from './formulas.ts';

/** What stands within lines: a text, and then parts that are drawn otherwise, each with the text after it. */
export interface Words {
  text: string;
  parts: (Part & { after: string })[];
}

export type Part =
  | { kind: 'code'; code: string }
  | { kind: 'formula'; source: string }
  | { kind: 'strong' | 'em' | 'del'; inside: Words }
  | { kind: 'link'; href: string; target?: string; rel?: string; inside: Words }
  | { kind: 'image'; path: string; alt: string }
  | { kind: 'break' };

/** Nobody writes so deeply. What is nested deeper stays as it was written. */
export const DEEPEST = 20;

/** In what is `literal`, such as an address in the middle of a text, an ampersand is an ampersand. */
export function wordsOf(tokens: readonly Token[], depth: number, literal = false): Words {
  const words: Words = { text: '', parts: [] };
  if (depth === DEEPEST) words.text = sourceOf(tokens);
  else for (const token of known(tokens)) write(words, token, depth + 1, literal);
  return words;
}

export function textOf({ text, parts }: Words): string {
  return text + parts.map((part) => textIn(part) + part.after).join('');
}

export const sourceOf = (tokens: readonly Token[]) => tokens.map(({ raw }) => raw).join('');

export type KnownToken = MarkedToken | FormulaToken;

/** The lexer knows formulas here, and otherwise makes no other tokens than its own. */
export const known = (tokens: readonly Token[]) => tokens as readonly KnownToken[];

function write(words: Words, token: KnownToken, depth: number, literal: boolean): void {
  switch (token.type) {
    case 'text':
      return say(words, literal ? token.text : withoutReferences(token.text));
    case 'escape':
      return say(words, token.text);
    case 'html':
      // Markup is text like any other, but in a table there is no other way to break a line.
      return BREAK.test(token.raw) ? add(words, { kind: 'break' }) : say(words, token.raw);
    case 'br':
      return add(words, { kind: 'break' });
    case 'codespan':
      return add(words, { kind: 'code', code: token.text });
    case 'formula':
      return add(words, { kind: 'formula', source: token.raw.trim() });
    case 'strong':
    case 'em':
    case 'del':
      return add(words, { kind: token.type, inside: wordsOf(token.tokens, depth) });
    case 'image': {
      const alt = textOf(wordsOf(token.tokens, depth));
      return add(words, { kind: 'image', path: withoutReferences(token.href), alt });
    }
    case 'link': {
      const href = safeAddress(token.autolink ? token.href : withoutReferences(token.href));
      const inside = wordsOf(token.tokens, depth, token.autolink);
      if (href !== null) return add(words, { kind: 'link', href, ...outward(href), inside });
      say(words, inside.text);
      words.parts.push(...inside.parts);
    }
  }
}

const BREAK = /^<br\s*\/?>\s*$/i;

function say(words: Words, text: string): void {
  const last = words.parts.at(-1);
  if (last) last.after += text;
  else words.text += text;
}

function add(words: Words, part: Part): void {
  words.parts.push({ ...part, after: '' });
}

function textIn(part: Part): string {
  switch (part.kind) {
    case 'code':
      return part.code;
    case 'formula':
      return part.source;
    case 'image':
      return part.alt;
    case 'break':
      return '\n';
    default:
      return textOf(part.inside);
  }
}
