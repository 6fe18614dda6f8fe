import type { Node } from '@tiptap/pm/model';
import { linesOf } from './carryOver.ts';
import type { Definitions } from './markdownTokens.ts';
import type { MarkdownReader } from './readMarkdown.ts';

/** A block, and the words that it was made of. */
export interface SourceBlock {
  node: Node;
  source: string;
  /** What stands between the block before it and this one, such as blank lines and definitions. */
  before: string;
}

/** A text as it is stored, block by block. Put together again, it is the same to the last byte. */
export interface SourceText {
  /** What the editor does not show: the byte-order mark and the front matter. */
  head: string;
  blocks: readonly SourceBlock[];
  tail: string;
  lineEnd: string;
  definitions: Definitions;
}

/** A rule above a blank line is one; what has names and values under it is no part of the text. */
const FRONT_MATTER =
  /^---[^\S\r\n]*(?:\r\n?|\n)(?![^\S\r\n]*[\r\n])(?:[^]*?(?:\r\n?|\n))??---[^\S\r\n]*(?:\r\n?|\n|$)/;

export function frontMatterOf(text: string): string {
  return FRONT_MATTER.exec(text)?.[0] ?? '';
}

export function readSource(text: string, read: MarkdownReader): SourceText {
  const mark = text.startsWith('\uFEFF') ? '\uFEFF' : '';
  const head = mark + frontMatterOf(text.slice(mark.length));
  const body = text.slice(head.length);
  const { doc, places, definitions } = read(body);
  const lines = linesOf(body);
  const cut = (from: number, to?: number) => lines.slice(from, to).join('');

  let last = 0;
  const blocks = places.map(([from, end], index) => {
    const node = doc.child(index);
    let to = end;
    // The blank lines after a list are not its own.
    while (node.type.name.endsWith('List') && lines[to - 1]?.trim() === '') to -= 1;
    const block = { node, source: cut(from, to), before: cut(last, from) };
    last = to;
    return block;
  });
  const lineEnd = /\r\n?|\n/.exec(text)?.[0] ?? '\n';
  return { head, blocks, tail: cut(last), lineEnd, definitions };
}

export function textOf({ head, blocks, tail }: SourceText): string {
  return head + blocks.map(({ before, source }) => before + source).join('') + tail;
}
