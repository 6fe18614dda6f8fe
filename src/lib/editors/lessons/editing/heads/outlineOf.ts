import { minutesFor, partsOf, wordsToRead } from '@dovrane/engines/lessons/flow/outline.ts';
import { readFlowBlock } from '@dovrane/engines/lessons/flow/lesson.ts';
import { textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import type { Node } from '@tiptap/pm/model';
import { blockOfNode } from '../document/lessonDocument.ts';

/** What summaries say of a section. */
export interface OutlineEntry {
  i: number;
  title: string;
  /** How many there are. */
  blocks: number;
  part?: string;
  kind?: string;
  minutes?: number;
  /** Where it stands in the document. */
  pos: number;
}

/** Only a block that was touched is read again, so an outline can follow every key. */
const words = new WeakMap<Node, number>();

function wordsOf(block: Node): number {
  const known = words.get(block) ?? wordsToRead(readFlowBlock(blockOfNode(block)));
  words.set(block, known);
  return known;
}

export function outlineOf(doc: Node): OutlineEntry[] {
  const entries: OutlineEntry[] = [];
  doc.forEach((section, pos, i) => {
    const { title, part, kind } = section.attrs;
    entries.push({
      i,
      title: textIn(title),
      blocks: section.childCount,
      part: textIn(part),
      kind: textIn(kind),
      minutes: minutesFor(section.children.reduce((sum, block) => sum + wordsOf(block), 0)),
      pos,
    });
  });
  return entries;
}

/** The entries, with the name of each part before the section that opens it. */
export function withParts(sections: readonly OutlineEntry[]): (OutlineEntry & { opens: string })[] {
  const places = partsOf(sections.map(({ part = '' }) => ({ part })));
  return sections.map((section, at) => {
    const place = places[at];
    return { ...section, opens: place?.opens ? place.part : '' };
  });
}
