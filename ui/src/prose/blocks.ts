import type { Token, Tokens } from 'marked';
import { contentLang } from '../text/contentLang.ts';
import { DEEPEST, known, sourceOf, wordsOf, type KnownToken, type Words } from './words.ts';

/** A text as it is drawn: plain records in which nothing is left that could do harm. */
export type Block = Body & {
  /** It holds Chinese, Japanese or Korean, whose glyphs depend on the language. */
  cjk: boolean;
};

type Body =
  | { kind: 'paragraph'; words: Words }
  | { kind: 'heading'; depth: number; words: Words }
  | { kind: 'quote'; inside: Block[] }
  | ({ kind: 'list' } & List)
  | { kind: 'code'; code: string; language: string }
  | ({ kind: 'table' } & Table)
  | { kind: 'rule' };

export interface List {
  /** The first number, where there are numbers. */
  start: number | undefined;
  items: {
    /** Given for what is to be done, and was or was not. */
    done: boolean | undefined;
    /** In a list without air its items begin with mere words. */
    words: Words;
    inside: Block[];
  }[];
}

export interface Table {
  align: ('left' | 'center' | 'right' | null)[];
  head: Words[];
  rows: Words[][];
}

export function blocksOf(tokens: readonly Token[], depth = 0): Block[] {
  if (depth === DEEPEST) return [asWritten(sourceOf(tokens))];
  return known(tokens).flatMap((token) => {
    const body = bodyOf(token, depth + 1);
    return body ? { ...body, cjk: isCjk(token.raw) } : [];
  });
}

/** A text that is not read as markdown. */
export function asWritten(text: string): Block {
  return { kind: 'paragraph', words: { text, parts: [] }, cjk: isCjk(text) };
}

const isCjk = (text: string) => contentLang(text) !== undefined;

function bodyOf(token: KnownToken, depth: number): Body | undefined {
  switch (token.type) {
    case 'paragraph':
      return { kind: 'paragraph', words: wordsOf(token.tokens, depth) };
    case 'text':
      return { kind: 'paragraph', words: wordsOf(token.tokens ?? [token], depth) };
    case 'html':
    case 'formula':
      return { kind: 'paragraph', words: wordsOf([token], depth) };
    case 'heading':
      return { kind: 'heading', depth: token.depth, words: wordsOf(token.tokens, depth) };
    case 'blockquote':
      return { kind: 'quote', inside: blocksOf(token.tokens, depth) };
    case 'list':
      return listOf(token, depth);
    case 'code':
      return { kind: 'code', code: token.text, language: token.lang?.match(/\S+/)?.[0] ?? '' };
    case 'table':
      return tableOf(token, depth);
    case 'hr':
      return { kind: 'rule' };
    default:
      return undefined;
  }
}

function listOf({ ordered, start, items }: Tokens.List, depth: number): Body {
  return {
    kind: 'list',
    start: ordered ? Number(start) : undefined,
    items: items.map(({ task, checked, tokens }) => {
      const [first, ...others] = known(tokens).filter(({ type }) => type !== 'checkbox');
      const begins = first?.type === 'text';
      return {
        done: task ? checked === true : undefined,
        words: wordsOf(begins ? (first.tokens ?? [first]) : [], depth),
        inside: blocksOf(begins ? others : tokens, depth),
      };
    }),
  };
}

function tableOf({ align, header, rows }: Tokens.Table, depth: number): Body {
  const cells = (row: Tokens.TableCell[]) => row.map(({ tokens }) => wordsOf(tokens, depth));
  return { kind: 'table', align, head: cells(header), rows: rows.map(cells) };
}
