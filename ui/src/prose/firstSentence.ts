import type { Block } from './blocks.ts';
import { MarkdownReader } from './reader.ts';
import { textOf } from './words.ts';

/** How a text begins, without its markdown; empty when it begins with something that is no sentence. */
export function firstSentence(markdown: string, locale: string): string {
  const first = new MarkdownReader().read(markdown).map(lineOf).find(Boolean);
  if (!first) return '';
  const [sentence] = new Intl.Segmenter(locale, { granularity: 'sentence' }).segment(first);
  return sentence?.segment.trim() ?? '';
}

function lineOf(block: Block): string {
  if (block.kind === 'list') return block.items[0] ? textOf(block.items[0].words) : '';
  if (block.kind === 'quote') return block.inside.map(lineOf).find(Boolean) ?? '';
  return 'words' in block ? textOf(block.words) : '';
}
