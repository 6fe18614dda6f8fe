import { minutesToRead, partsOf } from '@dovrane/engines/lessons/flow/outline.ts';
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

/** Only a section that was touched is read again. */
const minutesOf = new WeakMap<Node, number>();

function minutesIn(section: Node): number {
  const known = minutesOf.get(section);
  if (known !== undefined) return known;
  const blocks = section.children.map((block) => readFlowBlock(blockOfNode(block)));
  const minutes = minutesToRead({ blocks });
  minutesOf.set(section, minutes);
  return minutes;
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
      minutes: minutesIn(section),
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
