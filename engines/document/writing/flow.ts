import type { Changes } from '../../changes/changes.ts';
import type { Kid } from '../../changes/heldFile.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { W } from '../file/names.ts';
import { isMark } from '../text/blocks.ts';
import { remainsOf } from './cuts.ts';
import { isUnbegun, type HeldDocument, type PartNow } from './heldDocument.ts';
import { isTable } from './tableNow.ts';

/** The property of a paragraph whose text goes on where the one before it ends. */
export const JOINED = 'joined';
/** That of an empty one which was taken away: it is there again if somebody was just writing in it. */
export const EMPTY = 'empty';

/** Something that stands in a body or a cell. */
export interface Shown {
  id: string;
  /** Nothing for a paragraph that was made since. */
  element: XmlElement | undefined;
  /** The node of the file with which it is written. */
  node: string;
  /** What a paragraph holds; nothing while it is as the file has it. */
  parts?: readonly PartNow[];
  /** A new table. */
  isTable?: boolean;
}

/** Texts that were made since begin with a paragraph of this name. */
export const firstIn = (holder: string) => `${holder}-p`;

/** The part that a paragraph begins with; others have come to it. */
export const ownPart = ({ parts }: Shown) => parts?.find(({ gone }) => !gone);

/** Cuts and joins the paragraphs of a body or a cell, as their texts and properties say. */
export function flowIn(
  holder: string,
  changes: Changes<readonly PartNow[]>,
  { nodes, partsAsRead, groupAsRead }: HeldDocument,
): readonly Shown[] {
  const shown: Shown[] = [];
  /** The place of the paragraph that others can join. */
  let last = -1;
  /** What paragraphs that are gone have left, with none before them. */
  let left: PartNow[] = [];

  function begin(one: Shown) {
    const own = one.parts ?? (left.length > 0 ? partsAsRead(one.id) : undefined);
    last = shown.push(own ? { ...one, parts: [...left, ...own] } : one) - 1;
    left = [];
  }
  function join(part: PartNow) {
    const one = shown[last];
    if (one) shown[last] = { ...one, parts: [...(one.parts ?? partsAsRead(one.id)), part] };
    else left.push(part);
  }
  function add(one: Shown) {
    if (one.element?.is(W, 'p')) return begin(one);
    shown.push(one);
    if (one.element && !isMark(one.element)) last = -1;
  }

  function addKid({ id, gone, made }: Kid<readonly PartNow[]>, node = id) {
    const element = nodes.elementOf(id);
    const isText = !element || element.is(W, 'p');
    if (!gone && (!isText || !made)) return add({ id, element, node });
    if (!isText) return undefined;
    for (const [at, part] of (made ?? partsAsRead(id)).entries()) {
      const isEmpty = part.set[EMPTY] === true && part.segments.every(({ text }) => text === '');
      if (isEmpty || (at === 0 ? gone : part.gone)) remainsOf(part).forEach(join);
      else if (last >= 0 && (part.set[JOINED] || isUnbegun(part))) join(part);
      else begin({ id: part.id, element: at === 0 ? element : undefined, node, parts: [part] });
      for (const one of part.behind) {
        if (isTable(one.made?.[0]?.set)) addTable(one, node);
        else addKid(one, node);
      }
    }
    return undefined;
  }
  function addTable({ id, gone }: Kid<readonly PartNow[]>, node: string) {
    if (gone) return;
    shown.push({ id, element: undefined, node, isTable: true });
    last = -1;
  }

  const groups = nodes.groupsOf(holder);
  for (const group of groups) {
    const kids = changes.kids(group);
    if (kids) kids.forEach((kid) => addKid(kid));
    else groupAsRead(group).forEach(add);
  }
  if (groups.length === 0) {
    const first = firstIn(holder);
    addKid({ id: first, gone: changes.get(first)['gone'] === true, made: changes.made(first) });
  }
  return shown;
}
