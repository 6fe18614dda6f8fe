import type { OfficePackage } from '@dovrane/engines/office/officePackage.ts';
import { parseXml } from '@dovrane/engines/office/parseXml.ts';
import type { XmlElement } from '@dovrane/engines/office/xmlNodes.ts';

export const BODY = 'word/document.xml';
export const NOTES = 'word/footnotes.xml';
export const NUMBERING = 'word/numbering.xml';

const DRAWING = 'http://schemas.openxmlformats.org/drawingml/2006';
export const W = 'http://schemas.openxmlformats.org/wordprocessingml/2006/main';
const R = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';

/** All parts declare the same names, so that what is written once fits into each. */
export const NAMESPACES = `xmlns:w="${W}" xmlns:r="${R}" xmlns:wp="${DRAWING}/wordprocessingDrawing" xmlns:a="${DRAWING}/main" xmlns:pic="${DRAWING}/picture"`;

/** The outermost element of a part that the file has from its beginning. */
export function rootOf(file: OfficePackage, part: string): XmlElement {
  const root = file.xml(part);
  if (!root) throw new Error(`The document has no part ${part}`);
  return root;
}

/** Puts written elements at the end of another one, or before one of its children. */
export function append(into: XmlElement, xml: string, before?: XmlElement): void {
  const { root } = parseXml(`<w:added ${NAMESPACES}>${xml}</w:added>`);
  for (const element of root.elements()) into.insert(element, before);
}
