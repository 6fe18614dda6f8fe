import type { Changes } from '../../changes/changes.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { peersOf } from '../../together/peers.ts';
import { W } from '../file/names.ts';
import type { Nodes } from '../text/nodes.ts';
import { flowIn, type Shown } from './flow.ts';
import type { HeldDocument, PartNow } from './heldDocument.ts';
import { paragraphNow, type ParagraphNow, type Sources } from './paragraphNow.ts';

/** What readers are told once there are changes; of what nobody touched they still hear from the file. */
export interface DocumentNow extends Nodes {
  idOf: (node: XmlElement) => string | undefined;
  /** Nothing while it is as the file has it. */
  paragraph: (id: string) => ParagraphNow | undefined;
  /** The body or cell in which a paragraph stands. */
  holderOf: (id: string) => string | undefined;
  /** What stands in a body or a cell. */
  flow: (container: string) => readonly Shown[];
}

interface Flow {
  edition: number;
  shown: readonly Shown[];
  paragraphs: ReadonlyMap<string, Known>;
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
  const elements = new Map<string, XmlElement>();
  const ids = new WeakMap<XmlElement, string>();
  const holders = new Map<string, string>();
  const flows = new Map<string, Flow>();
  const editions = new Map<string, number>();
  /** What a copy brought along counts as a change, since readers have seen the file. */
  const first = peersOf(changes.document.version()).length > 1 ? 1 : 0;
  let last = first;

  const idOf = (node: XmlElement) => nodes.idOf(node) ?? ids.get(node);
  const holderOf = (id: string) => nodes.holderOf(id) ?? holders.get(id);

  changes.onChange((changed) => {
    last += 1;
    for (const id of changed) {
      // A group counts as the node that it belongs to.
      let [node] = id.split('.');
      while (node !== undefined && editions.get(node) !== last) {
        editions.set(node, last);
        node = holderOf(node);
      }
    }
  });

  function elementOf(id: string): XmlElement {
    const known = nodes.elementOf(id) ?? elements.get(id);
    if (known) return known;
    const element = new XmlElement(W, 'p');
    elements.set(id, element);
    ids.set(element, id);
    return element;
  }

  function flowOf(container: string): Flow {
    const edition = editions.get(container) ?? first;
    const before = flows.get(container);
    if (before?.edition === edition) return before;
    const shown = flowIn(container, changes, held);
    const paragraphs = new Map<string, Known>();
    for (const { id, parts } of shown) {
      if (!nodes.holderOf(id)) holders.set(id, container);
      const old = before?.paragraphs.get(id);
      const [own] = parts ?? [];
      if (!parts || !own) continue;
      const isSame = old && isAlike(old.parts, parts);
      paragraphs.set(id, isSame ? old : { edition, parts, now: paragraphNow(own, parts, sources) });
    }
    const flow = { edition, shown, paragraphs };
    flows.set(container, flow);
    return flow;
  }
  const knownAt = (node: XmlElement) => {
    const id = idOf(node);
    const holder = id === undefined ? undefined : holderOf(id);
    return id === undefined || holder === undefined ? undefined : flowOf(holder).paragraphs.get(id);
  };

  return {
    idOf,
    holderOf,
    paragraph: (id) => knownAt(elementOf(id))?.now,
    flow: (container) => flowOf(container).shown,
    edition: (node) =>
      node.is(W, 'p') ? (knownAt(node)?.edition ?? 0) : (editions.get(idOf(node) ?? '') ?? first),
    children(node) {
      const id = idOf(node) ?? '';
      const isTouched = nodes.groupsOf(id).some((group) => changes.isFilled(group));
      return isTouched ? flowOf(id).shown.map((one) => elementOf(one.id)) : read.children(node);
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
