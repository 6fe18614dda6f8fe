import { attribute } from './file/names.ts';
import { marksIn } from './places.ts';
import type { BookmarkRecord, HeadingRecord } from './records.ts';
import type { Story } from './story.ts';
import { isDeletion } from './text/revisions.ts';

/** What gives a document its outline, without the words that somebody proposes to take out. */
export function headingsOf(story: Story): HeadingRecord[] {
  return story.blocks().blocks.flatMap(({ node }, block) => {
    const paragraph = story.paragraph(node);
    if (!paragraph) return [];
    const { look, reading } = paragraph;
    const named = /^Heading([1-9])$/.exec(look.style)?.[1];
    const level = (look.format.outline ?? Number(named ?? 10) - 1) + 1;
    if (level > 9) return [];
    const text = reading.stretches
      .filter(({ piece }) => !piece.within.some(isDeletion))
      .map((stretch) => stretch.text)
      .join('')
      .replaceAll(/\s+/g, ' ')
      .trim();
    return text !== '' ? [{ block, text, level }] : [];
  });
}

/** Where the links within a document lead. */
export function bookmarksOf(story: Story): Map<string, BookmarkRecord> {
  const found = new Map<string, BookmarkRecord>();
  for (const { before, mark } of story.blocks().marks) {
    const name = attribute(mark, 'name');
    if (name !== undefined) found.set(name, { block: before, off: 0 });
  }
  for (const { thing, block, cell, off } of marksIn(story, new Set(['bookmarkStart']))) {
    found.set(attribute(thing, 'name') ?? '', { block, off: cell ? 0 : off });
  }
  return found;
}
