import type { XmlElement } from '../../../office/xmlNodes.ts';
import { wholeOf, type DeckWriter } from '../writer.ts';
import { holderOf } from './placeShapes.ts';
import { slideOf } from '../held/heldDeck.ts';

/** The groups around a shape, the outermost first. */
export function groupsAround(writer: DeckWriter, node: string): XmlElement[] {
  const groups: XmlElement[] = [];
  for (let holder = holderOf(writer, wholeOf(node)); holder !== slideOf(node);) {
    const group = writer.now.shape(holder)?.element;
    if (group) groups.unshift(group);
    holder = holderOf(writer, holder);
  }
  return groups;
}
