import type { Form } from '../../together/copy.ts';
import { openDocument, seedDocument, type SharedDocument } from '../../together/document.ts';
import type { LoroDoc, LoroTreeNode } from '../../together/loro.ts';
import { listIn, recordIn, textIn, type Stored } from '../kinds/members.ts';
import { keyOf } from './flow.ts';
import { writeBlock } from './heldBlock.ts';
import { blockIdsOf, fillSection } from './heldSection.ts';
import { textsIn, writeRecord, type Spares } from './nodes.ts';

/** A lesson that several people write at once. */
export const LESSON: Form = { letters: 'FLOW', major: 1, minor: 0 };

/** What suggestions stand in, which speak of another lesson. */
export const NO_LESSON: Stored = { sections: [] };

/** From a stored copy or the room's; nothing when it cannot be read, or holds no lesson. */
export function openLesson(copy: Uint8Array): SharedDocument | undefined {
  const document = openDocument(LESSON, copy);
  if (!document || holdsLesson(document)) return document;
  document.free();
  return undefined;
}

export const holdsLesson = ({ loro }: SharedDocument): boolean =>
  loro.getMap('roots').get('gone') !== undefined;

/** From the stored file: equal on every page and in the service, so that all of them merge into one. */
export function seedLesson(flow: Stored): SharedDocument {
  const ids = blockIdsOf(flow);
  const own = keyOf(flow);
  const content = ids.some((id) => id !== undefined) ? `${own} ${JSON.stringify(ids)}` : own;
  // Its members in one order, whatever that of the file.
  const sorted = recordIn(JSON.parse(own));
  return seedDocument(LESSON, { content, rises: 1, write: (loro) => write(loro, sorted, ids) });
}

function write(loro: LoroDoc, { sections, ...about }: Stored, ids: (string | undefined)[]): void {
  const tree = loro.getTree('lesson');
  tree.enableFractionalIndex(0);
  const [own, gone] = [tree.createNode(), tree.createNode()];
  loro.getMap('roots').set('about', own.id);
  loro.getMap('roots').set('gone', gone.id);
  const spares: Spares = {
    make(fill) {
      const node = gone.createNode();
      fill(node);
      return node;
    },
    texts: textsIn(loro),
    hide: (node) => node.move(gone),
  };
  writeRecord(spares, own, about);
  let count = 0;
  const bring = (block: Stored): LoroTreeNode =>
    spares.make((node) => {
      node.data.set('id', ids[count++] ?? `b${count}`);
      writeBlock(spares, node, block);
    });
  for (const section of withSectionIds(listIn(sections))) {
    fillSection(spares, tree.createNode(), section, bring);
  }
}

/** Sections are known by their ids: one without is called after its place. */
export const withSectionIds = (sections: readonly unknown[]): (Stored & { id: string })[] =>
  sections.map((stored, at) => {
    const section = recordIn(stored);
    return { ...section, id: textIn(section['id']) || `s${at + 1}` };
  });
