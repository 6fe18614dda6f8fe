import { ROOT } from '../held/heldDeck.ts';
import { stretchesFrom } from '../now/sections.ts';
import { keyAt, type DeckWriter } from '../writer.ts';
import type { LearningRecord } from '../../read/learningLayer.ts';
import { recordsOf } from '../now/learningNow.ts';
import { changeRecord, putRecord } from './records.ts';

// Slides come, go and move: a chapter knows the slides that it begins with and is introduced by, and files their numbers.

export interface ChapterRecord {
  id: string;
  name: string;
  /** Their numbers, up to the next chapter; none when all of them are gone. */
  slides: number[];
  /** One of them. */
  intro?: number;
}

type At = 'start' | 'intro';

function keyOf({ held }: DeckWriter, record: LearningRecord, at: At): string | undefined {
  const own = record[at];
  if (typeof own === 'string') return own;
  const number = at === 'intro' ? own : Object(record['slides'])[0];
  return typeof number === 'number' ? held.file.read(ROOT)?.kids?.[number] : undefined;
}

export function chaptersNow(writer: DeckWriter): ChapterRecord[] {
  const starts = new Map(
    recordsOf(writer, 'chapters').map((record) => [keyOf(writer, record, 'start'), record]),
  );
  return stretchesFrom(writer, (key) => starts.get(key)).map(({ head, slides }) => {
    const numbers = slides.map((key) => writer.now.indexOf(key));
    const intro = writer.now.indexOf(keyOf(writer, head, 'intro') ?? '');
    return {
      id: String(head['id']),
      name: String(head['name'] ?? ''),
      slides: numbers,
      ...(numbers.includes(intro) && { intro }),
    };
  });
}

/**
 * From then on it begins with the first of its slides, wherever that goes, and ends before the next chapter. One with this
 * id is replaced.
 */
export function putChapter(
  writer: DeckWriter,
  { id, name, slides, intro = -1 }: ChapterRecord,
): boolean {
  const [start] = slides.map((slide) => keyAt(writer, slide));
  if (id === '' || start === undefined) return false;
  const introduced = slides.includes(intro) ? keyAt(writer, intro) : undefined;
  putRecord(writer, 'chapters', { name, start, intro: introduced }, id);
  return true;
}

/** When the first slide of a chapter moves away, the chapter begins with the next one. Within an edit. */
export function keepChapter(writer: DeckWriter, key: string): void {
  const number = writer.now.indexOf(key);
  const chapter = chaptersNow(writer).find(({ slides }) => slides[0] === number);
  const next = writer.now.slides()[chapter?.slides[1] ?? -1]?.key;
  if (chapter && next !== undefined) changeRecord(writer, 'chapters', chapter.id, { start: next });
}
