import type { OfficePackage } from '../../office/officePackage.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Distinct } from '../formats/distinct.ts';
import { childOf } from '../file/names.ts';
import { piecesOf, type Piece } from './pieces.ts';

/**
 * All that readers ask of a node. The file answers from its tree, which never changes; whoever keeps changes answers
 * for the nodes that were touched, and asks the file for all others. While a paragraph is as it was, so are its
 * pieces and its properties: the same objects, since readers keep with them what follows from them.
 */
export interface Nodes {
  /** Another one whenever a node or something within it has changed; 0 as long as nothing has. */
  edition: (node: XmlElement) => number;
  /** What stands in a body, a content control, a table, a row, a cell. */
  children: (node: XmlElement) => readonly XmlElement[];
  /** The text of a paragraph. */
  pieces: (paragraph: XmlElement) => readonly Piece[];
  /** The element with the properties of a paragraph, a table, a row, a cell. */
  properties: (node: XmlElement) => XmlElement | undefined;
  /** The outermost element of a header or footer, by its part, or of a note that people made. */
  text: (part: string) => XmlElement | undefined;
  /** Whether people have made notes. */
  hasNewNotes: () => boolean;
  /** The bytes of a picture that people put in, by the id that its drawing names. */
  newPicture: (id: string) => Uint8Array | undefined;
}

const PROPERTIES: Readonly<Record<string, string>> = {
  p: 'pPr',
  tbl: 'tblPr',
  tr: 'trPr',
  tc: 'tcPr',
  sdt: 'sdtPr',
};

export function nodesOfFile(distinct: Distinct, parts: OfficePackage): Nodes {
  const known = new WeakMap<XmlElement, readonly Piece[]>();
  return {
    edition: () => 0,
    children: (node) => (childOf(node, 'sdtContent') ?? node).elements(),
    properties: (node) => childOf(node, PROPERTIES[node.local] ?? ''),
    text: (part) => parts.xml(part),
    hasNewNotes: () => false,
    newPicture: () => undefined,
    pieces(paragraph) {
      let pieces = known.get(paragraph);
      if (!pieces) known.set(paragraph, (pieces = piecesOf(paragraph, distinct)));
      return pieces;
    },
  };
}
