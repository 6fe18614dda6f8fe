import type { Changes } from '../../changes/changes.ts';
import { W } from '../file/names.ts';
import { isMark } from '../text/blocks.ts';
import { remainsOf } from './cuts.ts';
import type { HeldDocument, PartNow } from './heldDocument.ts';

/** The property of a paragraph whose text goes on where the one before it ends. */
export const JOINED = 'joined';

/** Something that stands in a body or a cell, by its name. */
export interface Shown {
  id: string;
  /** The node of the text that it begins in. */
  node: string;
  /** What a paragraph holds, its own part first; nothing while it is as the file has it. */
  parts?: readonly PartNow[];
}

/** Cuts and joins the paragraphs of a body or a cell, as their texts and properties say. */
export function flowIn(
  container: string,
  changes: Changes<readonly PartNow[]>,
  { nodes, partsAsRead }: HeldDocument,
): Shown[] {
  const shown: (Shown & { parts?: PartNow[] })[] = [];
  /** The paragraph that others can join. */
  let last: (typeof shown)[number] | undefined;
  /** What paragraphs that are gone have left, with none before them. */
  let left: PartNow[] = [];

  function begin(id: string, node: string, part?: PartNow) {
    last = { id, node };
    if (part || left.length > 0) last.parts = [...(part ? [part] : partsAsRead(id)), ...left];
    left = [];
    shown.push(last);
  }
  function join(part: PartNow) {
    if (last) last.parts = [...(last.parts ?? partsAsRead(last.id)), part];
    else left.push(part);
  }

  for (const group of nodes.groupsOf(container)) {
    const listed = nodes.listedIn(group)?.map((id) => ({ id, gone: false, made: undefined }));
    for (const { id, gone, made } of changes.kids(group) ?? listed ?? []) {
      const element = nodes.elementOf(id);
      if (element && !element.is(W, 'p')) {
        if (!gone) shown.push({ id, node: id });
        if (!gone && !isMark(element)) last = undefined;
        continue;
      }
      if (!gone && !made) {
        begin(id, id);
        continue;
      }
      for (const [at, part] of (made ?? partsAsRead(id)).entries()) {
        if (at === 0 ? gone : part.gone) remainsOf(part).forEach(join);
        else if (last && part.set[JOINED]) join(part);
        else begin(part.id, id, part);
      }
    }
  }
  return shown;
}
