import { DOMSerializer, type Node } from '@tiptap/pm/model';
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

export const copiedBlocks = new Plugin({ props: { clipboardSerializer: serializer } });
