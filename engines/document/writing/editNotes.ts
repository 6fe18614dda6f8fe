import type { NoteReference } from '../notes.ts';
import type { Story } from '../story.ts';
import { firstIn } from './flow.ts';
import { thingOf } from './heldText.ts';
import { newNote, NOTE_BEGINS, NOTES, referenceSign } from './newNotes.ts';
import { replaceRange } from './paragraphsAsOne.ts';
import type { Paragraphs } from './paragraphSpots.ts';
import { putThing } from './putThing.ts';
import { NEW } from './sectionNow.ts';
import { EDIT, targetAt, type BlockPlace, type Writer } from './writer.ts';

/** Begins an empty footnote, and answers the id of its record; nothing where nobody can write. */
export function insertNote(
  writer: Writer,
  place: BlockPlace,
  character: number,
): string | undefined {
  const { changes, styles } = writer;
  const id = newNote();
  const style = styles.idOf('FootnoteText');
  const isPut = putThing(writer, place, character, (beside) => referenceSign(id, beside), {
    also() {
      changes.text(firstIn(id)).insert(0, NOTE_BEGINS);
      if (style !== undefined) changes.set(firstIn(id), 'style', style);
      changes.claim(NOTES, NOTES);
    },
  });
  return isPut ? `footnote ${NEW}${id}` : undefined;
}

/** Takes away the reference. The note goes with it when the file is saved. */
export function deleteNote(writer: Writer, { thing, own }: NoteReference): boolean {
  const { changes, body } = writer;
  const target = targetAt(writer, { story: body, ...own });
  const segment = target?.held.segments.find((one) => thingOf(one) === thing);
  if (!target || !segment) return false;
  changes.edit(EDIT, target.nodes, () =>
    changes.text(segment.node).delete(segment.from, segment.to - segment.from),
  );
  return true;
}

/** Writes only what differs, so that the rest keeps its look, and what others write there stays. */
export function setNoteText(writer: Writer, story: Story, text: string): boolean {
  const read: Paragraphs = () => {
    const { blocks } = story.blocks();
    return blocks.flatMap(({ kind }, block) =>
      kind === 'paragraph' ? [{ story, blocks, block }] : [],
    );
  };
  const whole = Array.from(
    read()
      .map(({ blocks, block }) => story.paragraph(blocks[block]?.node)?.reading.text ?? '')
      .join('\n'),
  );
  const begin = whole.findIndex((letter) => letter.trim() !== '');
  const start = begin < 0 ? whole.length : begin;
  const old = whole.slice(start, whole.findLastIndex((letter) => letter.trim() !== '') + 1);
  const now = Array.from(text.trim());
  let same = 0;
  while (same < old.length && old[same] === now[same]) same += 1;
  let end = 0;
  while (end < Math.min(old.length, now.length) - same && old.at(-1 - end) === now.at(-1 - end)) {
    end += 1;
  }
  const range = [start + same, start + old.length - end] as const;
  const written = now.slice(same, now.length - end).join('');
  return (range[0] === range[1] && written === '') || replaceRange(writer, read, range, written);
}
