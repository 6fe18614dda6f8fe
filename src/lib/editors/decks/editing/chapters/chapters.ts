import { putChapter, type ChapterRecord } from '@dovrane/engines/deck/edit/learning/chapters.ts';
import { removeRecord } from '@dovrane/engines/deck/edit/learning/records.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';

/** A chapter by the slide that it begins with; it ends before the next one. */
export interface ChapterStart {
  id: string;
  name: string;
  start: number;
  /** The slide that introduces it. */
  intro?: number | undefined;
}

type Deck = Pick<PresentationEditor, 'slideCount' | 'current' | 'chapters' | 'edit'>;

/** A chapter whose slides are all gone begins nowhere. */
export const startsOf = (chapters: readonly ChapterRecord[]): ChapterStart[] =>
  chapters.flatMap(({ id, name, slides: [start], intro }) =>
    start === undefined ? [] : [{ id, name, start, intro }],
  );

/** Divides the deck anew. What stays as it was is not written again: others may be changing it. */
export function rebuildChapters(
  editor: Pick<Deck, 'slideCount' | 'edit'>,
  current: readonly ChapterRecord[],
  starts: readonly ChapterStart[],
): boolean {
  const { slideCount } = editor;
  const sorted = starts.toSorted((one, other) => one.start - other.start);
  const wanted = sorted.flatMap((chapter, at) => {
    const { start, intro = -1 } = chapter;
    const end = Math.min(slideCount, sorted[at + 1]?.start ?? slideCount);
    if (start >= end) return [];
    return [{ ...chapter, end, intro: intro >= start && intro < end ? intro : -1 }];
  });
  const known = new Map(startsOf(current).map((chapter) => [chapter.id, chapter]));
  return editor.edit((core) => {
    const kept = new Set(wanted.map(({ id }) => id));
    const changes = [
      ...current
        .filter(({ id }) => !kept.has(id))
        .map(({ id }) => removeRecord(core, 'chapters', id)),
      ...wanted.map(({ id, name, start, end, intro }) => {
        const before = known.get(id);
        const isSame =
          before?.name === name && before.start === start && (before.intro ?? -1) === intro;
        const slides = Array.from({ length: end - start }, (_, order) => start + order);
        return !isSame && putChapter(core, { id, name, slides, intro });
      }),
    ];
    return changes.includes(true);
  });
}

/** Begins a chapter with the slide in sight; where one begins already, that one is meant. Answers its id. */
export function startChapter(
  editor: Deck,
  t: EditorTranslator,
  { name = '', intro }: { name?: string; intro?: number | undefined } = {},
): string {
  const chapters = editor.chapters();
  const starts = startsOf(chapters);
  const here = starts.find(({ start }) => start === editor.current);
  const id = here?.id ?? crypto.randomUUID();
  const usual = here?.name ?? t('pnlChapterN', { n: chapters.length + 1 });
  const chapter = { id, name: name || usual, start: editor.current, intro: intro ?? here?.intro };
  rebuildChapters(editor, chapters, [...starts.filter((one) => one !== here), chapter]);
  return id;
}
