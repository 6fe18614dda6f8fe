import type { Node } from '@tiptap/pm/model';
import { carryOver } from './carryOver.ts';
import { isSameNode, pairNodes } from './pairNodes.ts';
import type { MarkdownReader } from './readMarkdown.ts';
import { textOf, type SourceBlock, type SourceText } from './sourceText.ts';
import { blockWriter, isEmptyLine, writeBlocks } from './writeBlock.ts';

/**
 * Writes what the editor holds into the text that it was made of. Blocks that nobody touched keep their source, and so
 * does what stands between them. Of the others only what changed is written anew.
 */
export function writeSource(doc: Node, known: SourceText, read: MarkdownReader): SourceText {
  const nodes = doc.children.filter((node) => !isEmptyLine(node));
  const knownNodes = known.blocks.map(({ node }) => node);
  const origins = new Map(pairNodes(knownNodes, nodes).map(([from, to]) => [to, from]));
  const write = blockWriter(nodes);
  const writeBefore = blockWriter(knownNodes);

  let last = -1;
  let isApart = false;
  const blocks = nodes.map((node, index): SourceBlock => {
    const from = origins.get(index) ?? -1;
    const old = known.blocks[from];
    if (!old) {
      isApart = true;
      return { node, source: withEnds(write(index)), before: index === 0 ? '' : known.lineEnd };
    }
    const gaps = known.blocks.slice(last + 1, from + 1).map((block) => block.before);
    const gap = gapOf(gaps, index === 0);
    const isNeighbour = from === last + 1 && !isApart && old.node.type === node.type;
    last = from;
    isApart = old.node.type !== node.type;
    return {
      node,
      before: index === 0 || isNeighbour || BLANK_LINE.test(gap) ? gap : known.lineEnd + gap,
      source: isSameNode(old.node, node)
        ? old.source
        : rewrite(node, old.source, writeBefore(from), write(index)),
    };
  });
  const tail = gapOf([...known.blocks.slice(last + 1).map(({ before }) => before), known.tail]);
  return { ...known, blocks: closeLines(blocks, tail, known), tail };

  /** Changes as little of the old source as it can without saying something else. */
  function rewrite(node: Node, source: string, before: string, after: string): string {
    const [meaning] = writeBlocks([node], 'tight');
    const end = /(?:\r\n?|\n)?$/.exec(source)?.[0] ?? '';
    const old = source.slice(0, source.length - end.length);
    const changed = (['words', 'lines'] as const)
      .map((unit) => carryOver(unit, old, withEnds(before), withEnds(after)))
      .find((text) => {
        const { children } = read(text, known.definitions).doc;
        return children.length === 1 && writeBlocks(children, 'tight')[0] === meaning;
      });
    return (changed ?? withEnds(after)) + end;
  }

  function withEnds(text: string): string {
    return text.replaceAll('\n', known.lineEnd);
  }
}

const BLANK_LINE = /^[^\S\r\n]*[\r\n]/;

/** Of the gaps around blocks that are gone one is left, and all that stood in them. */
function gapOf(gaps: readonly string[], isFirst = false): string {
  const told = gaps.filter((gap) => gap.trim() !== '');
  return told.length > 0 ? told.join('') : ((isFirst ? gaps[0] : gaps.at(-1)) ?? '');
}

/** Every block ends its line; the last one as the text did. */
function closeLines(
  blocks: readonly SourceBlock[],
  tail: string,
  known: SourceText,
): SourceBlock[] {
  const isOpen = /[^\r\n]$/.test(textOf(known));
  return blocks.map((block, index) => {
    const isLast = index === blocks.length - 1 && tail === '';
    const isClosed = /[\r\n]$/.test(block.source);
    return isClosed || (isLast && isOpen)
      ? block
      : { ...block, source: block.source + known.lineEnd };
  });
}
