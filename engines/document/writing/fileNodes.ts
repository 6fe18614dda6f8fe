import type { Stretch } from '../../changes/heldFile.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { W } from '../file/names.ts';

/**
 * All that can change in a text, each named by a number that follows from its place. What stands in a body or a table is
 * listed in groups, "12.0", "12.1", …, so that a change touches no list of thousands.
 */
export interface FileNodes {
  idOf: (element: XmlElement) => string | undefined;
  elementOf: (id: string) => XmlElement | undefined;
  /** The groups of what stands in a node; none for a paragraph. */
  groupsOf: (id: string) => readonly string[];
  /** What a group lists in the file. */
  listedIn: (group: string) => readonly string[] | undefined;
  /** The node in which another one stands in the file. */
  holderOf: (id: string) => string | undefined;
  stretchOf: (id: string) => Stretch | undefined;
  /** All nodes in which others stand. */
  holders: () => Iterable<string>;
}

const HOLDERS = new Set(['sdt', 'customXml', 'tbl', 'tr', 'tc']);
const EACH = 100;

export function fileNodes(
  root: XmlElement,
  childrenOf: (node: XmlElement) => readonly XmlElement[],
): FileNodes {
  const elements = new Map<string, XmlElement>();
  const ids = new Map<XmlElement, string>();
  const groups = new Map<string, string[]>();
  const listed = new Map<string, string[]>();
  const holders = new Map<string, string>();
  const stretches = new Map<string, Stretch>();
  let nodes: string[] = [];
  let stretch: Stretch = { number: 1, nodes };

  function put(id: string): string {
    stretches.set(id, stretch);
    nodes.push(id);
    return id;
  }
  function name(element: XmlElement): string {
    const id = put(`${elements.size}`);
    elements.set(id, element);
    ids.set(element, id);
    return id;
  }
  /** A group and all that it lists make part of one stretch. */
  function list(holder: XmlElement, id: string): void {
    const own: string[] = [];
    groups.set(id, own);
    const children = childrenOf(holder);
    for (let at = 0; at === 0 || at < children.length; at += EACH) {
      if (nodes.length >= EACH) stretch = { number: stretch.number + 1, nodes: (nodes = []) };
      const group = put(`${id}.${own.length}`);
      own.push(group);
      const members = children.slice(at, at + EACH).map(name);
      listed.set(group, members);
      for (const member of members) holders.set(member, id);
    }
    for (const child of children) {
      if (child.namespace === W && HOLDERS.has(child.local)) list(child, ids.get(child) ?? '');
    }
  }
  list(root, name(root));

  return {
    idOf: (element) => ids.get(element),
    elementOf: (id) => elements.get(id),
    groupsOf: (id) => groups.get(id) ?? [],
    listedIn: (group) => listed.get(group),
    holderOf: (id) => holders.get(id),
    stretchOf: (id) => stretches.get(id),
    holders: () => groups.keys(),
  };
}
