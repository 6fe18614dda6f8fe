import { parseXml } from '../../../office/parseXml.ts';
import { XmlElement, type XmlNode, XmlText } from '../../../office/xmlNodes.ts';
import { NAMESPACES } from '../../write/deckParts.ts';

/**
 * An element from a text with the usual prefixes. It belongs to no file yet, so it is written with the names of the one
 * that it comes into, also where that is of the “strict” kind.
 */
export function newElement(xml: string): XmlElement {
  const [element] = parseXml(`<x ${NAMESPACES}>${xml}</x>`).root.elements();
  if (!element) throw new Error('Text without an element');
  return withoutOrigin(element);
}

function withoutOrigin(element: XmlElement): XmlElement {
  const own = new XmlElement(element.namespace, element.local);
  for (const { name, local, namespace, value } of element.attributes) {
    // Writing declares what is needed.
    if (!name?.startsWith('xmlns')) own.set(local, value, namespace);
  }
  for (const child of element.children) own.insert(detached(child));
  return own;
}

const detached = (node: XmlNode) =>
  node instanceof XmlElement ? withoutOrigin(node) : new XmlText(node.source);
