import type { Changes } from '../../changes/changes.ts';
import { crc32 } from '../../office/crc32.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, W, W14 } from '../file/names.ts';
import type { Nodes } from '../text/nodes.ts';
import { FILLED, filledControl } from './filledControls.ts';
import { flowIn, ownPart, type Shown } from './flow.ts';
import type { HeldDocument, PartNow } from './heldDocument.ts';
import { paragraphNow, type ParagraphNow, type Sources } from './paragraphNow.ts';
import { isNote, NOTES } from './newNotes.ts';
import { newPictures } from './newPictures.ts';
import { NEW, sectionNow } from './sectionNow.ts';
import { tableNow, type TableNow } from './tableNow.ts';

/** What readers are told once there are changes; of what nobody touched they still hear from the file. */
export interface DocumentNow extends Nodes {
  idOf: (node: XmlElement) => string | undefined;
  /** The text, cell or table in which something stands. */
  holderOf: (id: string) => string | undefined;
  /** Nothing while it is as the file has it. */
  paragraph: (id: string) => ParagraphNow | undefined;
  /** The same, whoever has touched it. */
  paragraphAsRead: (id: string) => ParagraphNow | undefined;
  /** What stands in the texts and cells that somebody has touched. */
  flows: () => ReadonlyMap<string, readonly Shown[]>;
  /** The tables with other rows or columns than in the file. */
  tables: () => ReadonlyMap<string, TableNow>;
  /** The properties of the last section. */
  lastSection: () => XmlElement | undefined;
}

interface Known {
  edition: number;
  parts: readonly PartNow[];
  now: ParagraphNow;
}

export function documentNow(
  changes: Changes<readonly PartNow[]>,
  held: HeldDocument,
  sources: Sources,
  read: Nodes,
): DocumentNow {
  const { nodes } = held;
  /** What was made since, by its names. */
  const elements = new Map<string, XmlElement>();
  const ids = new Map<XmlElement, string>();
  const holders = new Map<string, string>();

  const flows = new Map<string, readonly Shown[]>();
  const tables = new Map<string, TableNow>();
  /** Rows and cells of these tables. */
  const inTables = new WeakMap<XmlElement, string>();
  const paragraphs = new Map<XmlElement, Known>();
  const editions = new Map<string, number>();
  let edition = 0;
  const stale = new Set<string>();
  const [body = ''] = Array.from(held.texts.values(), (root) => nodes.idOf(root));
  const sectionInFile = read.children(nodes.elementOf(body) ?? new XmlElement(W, 'body'));
  const lastInFile = sectionInFile.findLast((node) => node.is(W, 'sectPr'));
  let last = lastInFile;

  const idOf = (node: XmlElement) => nodes.idOf(node) ?? ids.get(node) ?? inTables.get(node);
  const holderOf = (id: string) => nodes.holderOf(id) ?? holders.get(id);

  function touch(node: string): void {
    if (nodes.groupsOf(node).length > 0 || flows.has(node) || tables.has(node)) stale.add(node);
    for (let at: string | undefined = node; at !== undefined; at = holderOf(at)) {
      if (editions.get(at) === edition) break;
      editions.set(at, edition);
    }
  }
  changes.onChange((changed) => {
    edition += 1;
    for (const id of changed) {
      // A group counts as the node that it belongs to.
      const [node = ''] = id.split('.');
      touch(node);
      const holder = holderOf(node);
      if (holder !== undefined) touch(holder);
    }
  });
  // A copy has brought changes along.
  for (const holder of nodes.holders()) {
    if (nodes.groupsOf(holder).some(changes.isFilled)) {
      edition = 1;
      touch(holder);
    }
  }

  function elementOf(id: string, name = 'p'): XmlElement {
    const known = nodes.elementOf(id) ?? elements.get(id);
    if (known) return known;
    const element = new XmlElement(W, name);
    // For readers only: comments name paragraphs by it.
    if (name === 'p') element.set('paraId', paraIdFor(id), W14);
    elements.set(id, element);
    ids.set(element, id);
    return element;
  }
  const shownAs = ({ id, element, isTable }: Shown) =>
    element ?? elementOf(id, isTable ? 'tbl' : 'p');

  /** The table whose rows or columns these are; nothing for what holds text. */
  function tableOf(holder: string): string | undefined {
    if (tables.has(holder)) return holder;
    for (let id: string | undefined = holder; id !== undefined; id = nodes.holderOf(id)) {
      const local = nodes.elementOf(id)?.local;
      if (local === 'tbl') return id;
      if (local !== 'tr' && local !== 'sdt' && local !== 'customXml') return undefined;
    }
    return undefined;
  }

  function refreshTable(id: string): void {
    const now = tableNow({ changes, nodes, read }, id);
    if (!now) {
      tables.delete(id);
      return;
    }
    tables.set(id, now);
    for (const [element, name] of now.names) {
      inTables.set(element, name);
      if (nodes.holderOf(name) === undefined) holders.set(name, id);
    }
    for (const cell of now.made) if (!flows.has(cell)) stale.add(cell);
  }

  function refreshFlow(holder: string): void {
    const old = new Map<XmlElement, Known>();
    for (const shown of flows.get(holder) ?? []) {
      const element = shown.parts && shownAs(shown);
      const known = element && paragraphs.get(element);
      if (known) old.set(element, known);
      if (element) paragraphs.delete(element);
    }
    const all = flowIn(holder, changes, held);
    flows.set(holder, all);
    for (const one of all) {
      const { id, parts, isTable } = one;
      if (!nodes.elementOf(id)) holders.set(id, holder);
      if (isTable && !tables.has(id)) refreshTable(id);
      const own = parts && ownPart(one);
      if (!own) continue;
      const element = shownAs(one);
      const known = old.get(element);
      const isSame = known !== undefined && isAlike(known.parts, parts);
      paragraphs.set(
        element,
        isSame ? known : { edition, parts, now: paragraphNow(own, parts, sources) },
      );
    }
    if (holder === body) last = sectionNow(lastInFile, body, changes.get(body));
  }

  function refresh(): void {
    // New tables and their cells come while this goes on.
    for (const holder of stale) {
      const table = tableOf(holder);
      if (table === undefined) refreshFlow(holder);
      else refreshTable(table);
    }
    stale.clear();
  }
  const knownAt = (node: XmlElement) => {
    refresh();
    return paragraphs.get(node);
  };

  function childrenOf(node: XmlElement): readonly XmlElement[] {
    const id = idOf(node) ?? '';
    const table = tables.get(id);
    if (table) return table.children;
    // A cell of a changed table holds what it holds in the file.
    const source = node.is(W, 'tc') ? (nodes.elementOf(id) ?? node) : node;
    let all = flows.get(id)?.map(shownAs) ?? read.children(source);
    // Two people have taken away its last rows at once.
    const emptied = [...tables].filter(([, { names }]) => names.size === 0);
    if (emptied.length > 0) {
      const gone = new Set(emptied.map(([name]) => elementOf(name)));
      all = all.filter((one) => !gone.has(one));
    }
    if (id !== body || last === lastInFile) return all;
    return [...all.filter((one) => one !== lastInFile), ...(last ? [last] : [])];
  }

  return {
    idOf,
    holderOf,
    paragraph: (id) => knownAt(elementOf(id))?.now,
    paragraphAsRead(id) {
      const parts = held.partsAsRead(id);
      return parts[0] && paragraphNow(parts[0], parts, sources);
    },
    flows() {
      refresh();
      return flows;
    },
    tables() {
      refresh();
      return tables;
    },
    lastSection() {
      refresh();
      return last;
    },
    edition: (node) =>
      node.is(W, 'p') ? (knownAt(node)?.edition ?? 0) : (editions.get(idOf(node) ?? '') ?? 0),
    children(node) {
      refresh();
      return childrenOf(node);
    },
    pieces: (paragraph) => knownAt(paragraph)?.now.pieces ?? read.pieces(paragraph),
    properties(node) {
      const known = knownAt(node);
      if (known) return known.now.properties;
      if (node.is(W, 'sdt') && changes.get(idOf(node) ?? '')[FILLED]) {
        return childOf(filledControl(node), 'sdtPr');
      }
      const table = tables.get(ids.get(node) ?? '');
      return table ? table.children.find((child) => child.is(W, 'tblPr')) : read.properties(node);
    },
    hasNewNotes: () => changes.get(NOTES)[NOTES] !== undefined,
    newPicture: newPictures(changes.get),
    text(part) {
      if (!part.startsWith(NEW)) return read.text(part);
      const id = part.slice(NEW.length);
      if (!flows.has(id)) stale.add(id);
      return elementOf(id, isNote(id) ? 'footnote' : id.includes('-header-') ? 'hdr' : 'ftr');
    },
  };
}

const isAlike = (one: readonly PartNow[], other: readonly PartNow[]) =>
  one.length === other.length && one.every((part, at) => part === other[at]);

/** The same for everybody; its first bit is 0, as programs want it. */
const paraIdFor = (id: string) =>
  (crc32(new TextEncoder().encode(id)) & 0x7fffffff).toString(16).toUpperCase().padStart(8, '0');
