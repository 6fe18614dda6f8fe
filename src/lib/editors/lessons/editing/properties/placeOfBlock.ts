import type { Node } from '@tiptap/pm/model';

/** Where the block of an id stands now; one without an id is where it was. Nothing when it is gone. */
export function placeOfBlock(doc: Node, nodeId: string, last: number): number | undefined {
  const isIt = (place: number) => doc.nodeAt(place)?.attrs['nodeId'] === nodeId;
  if (last < doc.content.size && isIt(last)) return last;
  let found: number | undefined;
  if (nodeId)
    doc.descendants((node, place) => {
      if (node.attrs['nodeId'] === nodeId) found = place;
      // Blocks hold no blocks.
      return found === undefined && node.type.name === 'section';
    });
  return found;
}
