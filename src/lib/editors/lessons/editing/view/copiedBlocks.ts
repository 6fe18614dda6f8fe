import { DOMSerializer, Fragment, Slice, type Node } from '@tiptap/pm/model';
import { Plugin } from '@tiptap/pm/state';
import { copiedAs } from '../document/pastedBlocks.ts';
import { lessonSchema } from '../document/schema.ts';

/** A block is copied with all that it is, not only with what one sees of it. */
class BlockSerializer extends DOMSerializer {
  override serializeNode(node: Node, options?: { document?: Document }) {
    const element = super.serializeNode(node, options);
    if (element instanceof Element && 'nodeId' in node.attrs) {
      for (const [name, value] of Object.entries(copiedAs(node))) element.setAttribute(name, value);
    }
    return element;
  }
}

const serializer = new BlockSerializer(
  DOMSerializer.nodesFromSchema(lessonSchema),
  DOMSerializer.marksFromSchema(lessonSchema),
);

/** Words that wait to be deleted are not taken along. */
const staying = (content: Fragment): Fragment =>
  Fragment.fromArray(
    content.content.flatMap((node) => {
      if (lessonSchema.marks.deleted.isInSet(node.marks)) return [];
      return node.isLeaf ? node : node.copy(staying(node.content));
    }),
  );

export const copiedBlocks = new Plugin({
  props: {
    clipboardSerializer: serializer,
    transformCopied: ({ content, openStart, openEnd }) =>
      new Slice(staying(content), openStart, openEnd),
  },
});
