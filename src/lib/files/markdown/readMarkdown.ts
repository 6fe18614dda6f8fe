import type { Node, Schema } from '@tiptap/pm/model';
import { MarkdownParser, type ParseSpec } from 'prosemirror-markdown';
import { tokenizer, type Definitions, type Reading, type Token } from './markdownTokens.ts';

export interface ReadMarkdown {
  doc: Node;
  places: Reading['places'];
  definitions: Definitions;
}

export type MarkdownReader = (text: string, known?: Definitions) => ReadMarkdown;

const list = (block: string, getAttrs?: (token: Token) => object): ParseSpec => ({
  block,
  getAttrs: (token) => ({
    marker: token.markup,
    tight: token.attrGet('loose') === null,
    ...getAttrs?.(token),
  }),
});

const cell = (block: string): ParseSpec => ({
  block,
  getAttrs: (token) => ({ align: /text-align:(\w+)/.exec(token.attrGet('style') ?? '')?.[1] }),
});

const picture = (node: string): ParseSpec => ({
  node,
  getAttrs: (token) => ({
    src: token.attrGet('src'),
    title: token.attrGet('title'),
    alt: token.children?.map(({ content }) => content).join('') || null,
  }),
});

/** What becomes of each kind of token. */
const NODES: Record<string, ParseSpec> = {
  paragraph: { block: 'paragraph' },
  heading: { block: 'heading', getAttrs: ({ tag }) => ({ level: Number(tag.slice(1)) }) },
  blockquote: { block: 'blockquote' },
  hr: { node: 'horizontalRule' },
  fence: {
    block: 'codeBlock',
    getAttrs: ({ info }) => ({ language: info.trim() || null }),
  },
  code_block: { block: 'codeBlock' },
  bullet_list: list('bulletList'),
  ordered_list: list('orderedList', (token) => ({ start: Number(token.attrGet('start') ?? 1) })),
  list_item: { block: 'listItem' },
  task_list: list('taskList'),
  task_item: {
    block: 'taskItem',
    getAttrs: (token) => ({ checked: BOXES[token.attrGet('checked') ?? ''] ?? null }),
  },
  table: { block: 'table' },
  thead: { ignore: true },
  tbody: { ignore: true },
  tr: { block: 'tableRow' },
  th: cell('tableHeader'),
  td: cell('tableCell'),
  picture: picture('image'),
  image: picture('inlineImage'),
  hardbreak: { node: 'hardBreak' },
  softbreak: { node: 'hardBreak' },
  strong: { mark: 'bold' },
  em: { mark: 'italic' },
  s: { mark: 'strike' },
  highlight: { mark: 'highlight' },
  code_inline: { mark: 'code' },
  link: {
    mark: 'link',
    getAttrs: (token) => ({ href: token.attrGet('href'), title: token.attrGet('title') }),
  },
};

const BOXES: Readonly<Record<string, boolean>> = { true: true, false: false };

/** Reads texts as documents with these nodes. */
export function markdownReader(schema: Schema): MarkdownReader {
  const parser = new MarkdownParser(schema, tokenizer, NODES);
  return (text, known) => {
    const reading: Reading = { references: { ...known }, places: [] };
    const doc = parser.parse(text, reading);
    return { doc, places: reading.places, definitions: reading.references };
  };
}
