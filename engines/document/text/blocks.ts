import type { XmlElement } from '../../office/xmlNodes.ts';
import { chosenBranch } from '../file/alternatives.ts';
import { MC } from '../../office/names.ts';
import { W } from '../file/names.ts';
import type { Nodes } from './nodes.ts';

export interface Block {
  kind: 'paragraph' | 'table' | 'unreadable';
  node: XmlElement;
  /** Content controls around it, the outermost first. */
  within: readonly XmlElement[];
}

export interface Blocks {
  blocks: readonly Block[];
  /** Bookmarks and ends of comments that stand between them, each with the number of the block that follows. */
  marks: readonly { before: number; mark: XmlElement }[];
}

export function blocksIn(nodes: Nodes, container: XmlElement): Blocks {
  const blocks: Block[] = [];
  const marks: { before: number; mark: XmlElement }[] = [];
  for (const { node, within } of inside(nodes, container)) {
    if (node.is(W, 'p')) blocks.push({ kind: 'paragraph', node, within });
    else if (node.is(W, 'tbl')) blocks.push({ kind: 'table', node, within });
    else if (isMark(node)) marks.push({ before: blocks.length, mark: node });
    else blocks.push({ kind: 'unreadable', node, within });
  }
  return { blocks, marks };
}

export const isMark = ({ namespace, local }: XmlElement) =>
  namespace === W && /(?:Start|End|Pr|Ex|Grid|proofErr)$/.test(local);

const NOWHERE: readonly XmlElement[] = [];

/** What stands in a node, also within content controls and other wrappers. */
export function* inside(
  nodes: Nodes,
  container: XmlElement,
  within = NOWHERE,
): Iterable<{ node: XmlElement; within: readonly XmlElement[] }> {
  const children = container.is(MC, 'AlternateContent')
    ? chosenBranch(container)
    : nodes.children(container);
  for (const node of children) {
    if (node.is(W, 'sdt') || node.is(W, 'customXml')) {
      yield* inside(nodes, node, [...within, node]);
    } else if (node.is(MC, 'AlternateContent')) {
      yield* inside(nodes, node, within);
    } else {
      yield { node, within };
    }
  }
}
