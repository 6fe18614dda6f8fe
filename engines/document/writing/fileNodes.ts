import type { Stretch } from '../../changes/heldFile.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { W } from '../file/names.ts';
import { MOST_COLUMNS } from '../story.ts';
import { gridOf } from '../tables/grid.ts';
import type { Nodes } from '../text/nodes.ts';

/**
 * All that can change in a file, each named by a number that follows from its place. What stands in a text or a table is
 * listed in groups, "12.0", "12.1", …, so that a change touches no list of thousands. A table also lists its columns,
 * "12c0", "12c1", …, in "12.columns".
 */
export interface FileNodes {
  idOf: (element: XmlElement) => string | undefined;
  elementOf: (id: string) => XmlElement | undefined;
  /** The groups of what stands in a node; none for a paragraph. */
  groupsOf: (id: string) => readonly string[];
  /** What a group lists in the file. */
  listedIn: (group: string) => readonly string[] | undefined;
  /** The group that lists a node. */
  groupOf: (id: string) => string | undefined;
  /** The node in which another one stands in the file. */
  holderOf: (id: string) => string | undefined;
  stretchOf: (id: string) => Stretch | undefined;
  /** All nodes in which others stand. */
  holders: () => Iterable<string>;
}

const HOLDERS = new Set(['sdt', 'customXml', 'tbl', 'tr', 'tc', 'footnote', 'endnote']);
const EACH = 100;

/** Of several texts: those of the first one have the same names whatever follows. */
export function fileNodes(roots: readonly XmlElement[], read: Nodes): FileNodes {
  const elements = new Map<string, XmlElement>();
  const ids = new Map<XmlElement, string>();
  const groups = new Map<string, string[]>();
  const listed = new Map<string, string[]>();
  const listing = new Map<string, string>();
  const holders = new Map<string, string>();
  const stretches = new Map<string, Stretch>();
  let nodes: string[] = [];
  let stretch: Stretch = { number: 0, nodes };

  function put(id: string): string {
    stretches.set(id, stretch);
    nodes.push(id);
    return id;
  }
  function begin(): void {
    stretch = { number: stretch.number + 1, nodes: (nodes = []) };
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
    const children = read.children(holder);
    for (let at = 0; at === 0 || at < children.length; at += EACH) {
      if (nodes.length >= EACH) begin();
      const group = put(`${id}.${own.length}`);
      own.push(group);
      const members = children.slice(at, at + EACH).map(name);
      listed.set(group, members);
      for (const member of members) {
        holders.set(member, id);
        listing.set(member, group);
      }
    }
    if (holder.is(W, 'tbl')) put(columnsIn(id));
    for (const child of children) {
      if (child.namespace === W && HOLDERS.has(child.local)) list(child, ids.get(child) ?? '');
    }
  }
  for (const root of roots) {
    begin();
    list(root, name(root));
  }

  /** Counted when somebody first writes near the table. */
  function listColumns(group: string): readonly string[] | undefined {
    const [id = '', kind] = group.split('.');
    const table = kind === 'columns' ? elements.get(id) : undefined;
    if (!table) return undefined;
    const { columns } = gridOf(read, table);
    // What cannot be shown cannot be changed.
    const found = Array.from(
      { length: columns > MOST_COLUMNS ? 0 : columns },
      (_, column) => `${id}c${column}`,
    );
    listed.set(group, found);
    return found;
  }
  /** The table of a column. */
  const tableOf = (id: string) => /^(\d+)c\d+$/.exec(id)?.[1];

  return {
    idOf: (element) => ids.get(element),
    elementOf: (id) => elements.get(id),
    groupsOf: (id) => groups.get(id) ?? [],
    listedIn: (group) => listed.get(group) ?? listColumns(group),
    groupOf: (id) => listing.get(id),
    holderOf: (id) => holders.get(id) ?? tableOf(id),
    stretchOf: (id) => stretches.get(tableOf(id) ?? id),
    holders: () => groups.keys(),
  };
}

/** The group with the columns of a table. */
export const columnsIn = (table: string) => `${table}.columns`;
