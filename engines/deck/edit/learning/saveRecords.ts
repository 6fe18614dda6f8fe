import type { OfficePackage } from '../../../office/officePackage.ts';
import { ROOT } from '../held/heldDeck.ts';
import type { DeckWriter } from '../writer.ts';
import { chaptersNow } from './chapters.ts';
import { saveLearning } from './learningPart.ts';
import { entriesOf, isChanged } from './records.ts';

const KINDS = ['objects', 'vars', 'events'] as const;

/** Writes the layer into the file once it has changed. What people said to each other is not for those who get the file. */
export function saveRecords(writer: DeckWriter, saved: OfficePackage): void {
  const chapters = chaptersNow(writer).filter(({ slides }) => slides.length > 0);
  // Their slides have other numbers when some were moved.
  const isSorted = chapters.length > 0 && writer.changes.made(ROOT);
  if (!isSorted && ![...KINDS, 'chapters' as const].some((kind) => isChanged(writer, kind))) return;
  saveLearning(writer.deck, saved, {
    ...Object.fromEntries(KINDS.map((kind) => [kind, Object.fromEntries(entriesOf(writer, kind))])),
    chapters: Object.fromEntries(
      chapters.map(({ id, ...chapter }, order) => [id, { ...chapter, order }]),
    ),
  });
}
