import { readSection } from '@dovrane/engines/lessons/flow/lesson.ts';
import { listIn, recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import {
  idOfBlock,
  withBlockId,
  type BlockJson,
  type SectionJson,
} from '@dovrane/engines/lessons/together/flow.ts';
import { readInline, type Run } from '@dovrane/engines/lessons/markup/inline.ts';
import type { Node } from '@tiptap/pm/model';
import { inlineContent, markupOf, plainContent, wordsOf } from './inlineContent.ts';
import { lessonSchema } from './schema.ts';

const { nodes } = lessonSchema;

/** Blocks with text that takes marks, by the member in which files have it. */
const TEXTS = new Map([
  ['paragraph', 'text'],
  ['quote', 'text'],
  ['callout', 'body'],
]);
const LEVELS = ['h1', 'h2', 'h3', 'h4'];

/** Only what was touched is converted again: a lesson has thousands of blocks, and a key touches one. */
const blocksOfNodes = new WeakMap<Node, BlockJson>();
const nodesOfBlocks = new WeakMap<object, Node>();

const plain = (text: string) => plainContent([{ text, formats: {} }]);

/** The text of a block as its room has it: with formats that the notation of files cannot tell. */
export type RunsOf = (block: object) => readonly Run[] | undefined;

export function flowToEditorDoc(flow: unknown, runsOf?: RunsOf): Node {
  const sections = listIn(recordIn(flow)['sections']);
  const all = sections.length > 0 ? sections : [{ id: 's1' }];
  return nodes.doc.create(
    null,
    all.map((section) => sectionNode(section, runsOf)),
  );
}

function sectionNode(stored: unknown, runsOf?: RunsOf): Node {
  const { id, title, kind } = readSection(stored);
  const own = recordIn(stored);
  const blocks = listIn(own['blocks']);
  return nodes.section.create(
    { id, title, kind, subtitle: own['subtitle'] ?? null, part: own['part'] ?? null },
    blocks.length > 0 ? blocks.map((block) => blockNode(block, runsOf)) : nodes.paragraph.create(),
  );
}

export function blockNode(block: unknown, runsOf?: RunsOf): Node {
  const known = typeof block === 'object' && block ? nodesOfBlocks.get(block) : undefined;
  if (known) return known;
  const own = recordIn(block);
  if (typeof block !== 'object' || !block) return makeNode(own, '');
  const node = makeNode(own, idOfBlock(block) ?? '', runsOf?.(block));
  // What nobody touches is stored as it was, whatever we would write ourselves.
  keepBlock(node, isBlock(own) ? own : { ...own, type: textIn(own['type']) });
  nodesOfBlocks.set(block, node);
  return node;
}

const isBlock = (own: Stored): own is BlockJson => typeof own['type'] === 'string';

/** This node says what that block says. */
export function keepBlock(node: Node, block: BlockJson): void {
  const id = textIn(node.attrs['nodeId']);
  blocksOfNodes.set(node, id ? withBlockId(block, id) : block);
  nodesOfBlocks.set(block, node);
}

function makeNode(block: Stored, nodeId: string, runs?: readonly Run[]): Node {
  const { type: own, variant: look, props: members, ...others } = block;
  const type = textIn(own);
  const variant = look == null ? null : textIn(look);
  const props = recordIn(members);
  const more = Object.keys(others).length > 0 ? others : null;
  const attributes = { nodeId, variant, props, more };
  const member = TEXTS.get(type);
  if (member) {
    const kind = type === 'callout' ? { kind: textIn(props['kind'], 'info') } : {};
    const content = inlineContent(runs ?? readInline(textIn(props[member])));
    return lessonSchema.node(type, { ...attributes, ...kind }, content);
  }
  switch (type) {
    case 'heading': {
      const level = LEVELS.indexOf(variant ?? 'h2') + 1 || 2;
      const content = runs ? plainContent(runs) : plain(textIn(props['text']));
      return nodes.heading.create({ ...attributes, level }, content);
    }
    case 'code_snippet': {
      const language = textIn(props['language'], 'text');
      const content = runs ? plainContent(runs) : plain(textIn(props['code']));
      return nodes.code_block.create({ ...attributes, language }, content);
    }
    case 'image':
    case 'divider':
      return lessonSchema.node(type, attributes);
    default:
      return nodes.interactive.create({ ...attributes, blockType: type });
  }
}

export function editorDocToSections(doc: Node): SectionJson[] {
  return doc.children
    .filter(({ type }) => type === nodes.section)
    .map((section) => {
      const { id, title, kind, subtitle, part } = section.attrs;
      return {
        id: textIn(id),
        title: textIn(title),
        kind: textIn(kind),
        ...(subtitle != null && { subtitle: textIn(subtitle) }),
        ...(part != null && { part: textIn(part) }),
        blocks: section.children.map(blockOfNode),
      };
    });
}

export function blockOfNode(node: Node): BlockJson {
  const known = blocksOfNodes.get(node);
  if (known) return known;
  const block = { ...recordIn(node.attrs['more']), ...makeBlock(node) };
  keepBlock(node, block);
  return block;
}

function makeBlock(node: Node): BlockJson {
  const { variant, props: own, level, kind, language, blockType } = node.attrs;
  const props = recordIn(own);
  const look = variant == null ? {} : { variant: textIn(variant) };
  switch (node.type) {
    case nodes.paragraph:
    case nodes.quote:
      return { type: node.type.name, ...look, props: { ...props, text: markupOf(node) } };
    case nodes.heading:
      return {
        type: 'heading',
        variant: textIn(variant) || (LEVELS[Number(level) - 1] ?? 'h2'),
        props: { ...props, text: wordsOf(node) },
      };
    case nodes.callout:
      return {
        type: 'callout',
        ...look,
        props: { ...props, kind: textIn(kind), body: markupOf(node) },
      };
    case nodes.code_block:
      return {
        type: 'code_snippet',
        ...look,
        props: { ...props, language: textIn(language), code: wordsOf(node) },
      };
    case nodes.image:
    case nodes.divider:
      return { type: node.type.name, ...look, props };
    case nodes.interactive:
      return { type: textIn(blockType), ...look, props };
    default:
      return { type: 'paragraph', props: { text: '' } };
  }
}
