import type { Changes } from '../../changes/changes.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { W, W14 } from '../file/names.ts';
import type { Nodes } from '../text/nodes.ts';
import { flowIn, ownPart, type Shown } from './flow.ts';
import type { HeldDocument, PartNow } from './heldDocument.ts';
import { paragraphNow, type ParagraphNow, type Sources } from './paragraphNow.ts';

/** What readers are told once there are changes; of what nobody touched they still hear from the file. */
export interface DocumentNow extends Nodes {
  idOf: (node: XmlElement) => string | undefined;
  /** The body or cell in which something stands. */
  holderOf: (id: string) => string | undefined;
  /** Nothing while it is as the file has it. */
  paragraph: (id: string) => ParagraphNow | undefined;
  /** What stands in the bodies and cells that somebody has touched. */
  flows: () => ReadonlyMap<string, readonly Shown[]>;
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
  /** Paragraphs that were made since. */
  const elements = new Map<string, XmlElement>();
  const ids = new Map<XmlElement, string>();
  const holders = new Map<string, string>();

  const flows = new Map<string, readonly Shown[]>();
  const paragraphs = new Map<XmlElement, Known>();
  const editions = new Map<string, number>();
  let edition = 0;
  const stale = new Set<string>();

  const idOf = (node: XmlElement) => nodes.idOf(node) ?? ids.get(node);
  const holderOf = (id: string) => nodes.holderOf(id) ?? holders.get(id);

  function touch(node: string): void {
    if (nodes.groupsOf(node).length > 0) stale.add(node);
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

  function elementOf(id: string): XmlElement {
    const known = nodes.elementOf(id) ?? elements.get(id);
    if (known) return known;
    const element = new XmlElement(W, 'p');
    // For readers only: comments name paragraphs by it.
    element.set('paraId', paraIdFor(id), W14);
    elements.set(id, element);
    ids.set(element, id);
    return element;
  }

  function refresh(): void {
    for (const holder of stale) {
      const old = new Map<XmlElement, Known>();
      for (const { id, parts } of flows.get(holder) ?? []) {
        const element = parts && elementOf(id);
        const known = element && paragraphs.get(element);
        if (known) old.set(element, known);
        if (element) paragraphs.delete(element);
      }
      const shown = flowIn(holder, changes, held);
      flows.set(holder, shown);
      for (const one of shown) {
        const { id, parts } = one;
        const own = parts && ownPart(one);
        if (!own) continue;
        const element = elementOf(id);
        if (!nodes.elementOf(id)) holders.set(id, holder);
        const known = old.get(element);
        const isSame = known !== undefined && isAlike(known.parts, parts);
        paragraphs.set(
          element,
          isSame ? known : { edition, parts, now: paragraphNow(own, parts, sources) },
        );
      }
    }
    stale.clear();
  }
  const knownAt = (node: XmlElement) => {
    refresh();
    return paragraphs.get(node);
  };

  return {
    idOf,
    holderOf,
    paragraph: (id) => knownAt(elementOf(id))?.now,
    flows() {
      refresh();
      return flows;
    },
    edition: (node) =>
      node.is(W, 'p') ? (knownAt(node)?.edition ?? 0) : (editions.get(idOf(node) ?? '') ?? 0),
    children(node) {
      refresh();
      const shown = flows.get(idOf(node) ?? '');
      return shown?.map(({ id, element }) => element ?? elementOf(id)) ?? read.children(node);
    },
    pieces: (paragraph) => knownAt(paragraph)?.now.pieces ?? read.pieces(paragraph),
    properties(node) {
      const known = knownAt(node);
      return known ? known.now.properties : read.properties(node);
    },
  };
}

const isAlike = (one: readonly PartNow[], other: readonly PartNow[]) =>
  one.length === other.length && one.every((part, at) => part === other[at]);

/** The same for everybody; its first bit is 0, as programs want it. */
const paraIdFor = (id: string) =>
  (Number.parseInt(id.slice(1, 9), 16) & 0x7fffffff).toString(16).toUpperCase().padStart(8, '0');
