import { parseXml } from '../../../office/parseXml.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { NAMESPACES } from '../../write/deckParts.ts';

const known = new Map<string, XmlElement>();
/** Every new shape is read again at each change of its slide, unless it is still here. */
const KEPT = 500;

/** The element of a text that was written here, with the usual prefixes. It is for reading: copy it to change it. */
export function readFragment(xml: string): XmlElement | undefined {
  const before = known.get(xml);
  if (before) return before;
  const [element] = parseXml(`<x ${NAMESPACES}>${xml}</x>`).root.elements();
  if (element) known.set(xml, element);
  const [oldest] = known.size > KEPT ? known.keys() : [];
  if (oldest !== undefined) known.delete(oldest);
  return element;
}
