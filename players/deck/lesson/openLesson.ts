import type { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import type { PlayRecord } from '@dovrane/engines/lessons/playing/playState.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { fetchTexts } from '@dovrane/ui/languages/lookup.ts';
import { blockTexts } from '../../words/blocks/editorI18n.ts';
import { Inspector } from '../inspector/inspector.svelte.ts';
import { DeckLesson } from './deckLesson.svelte.ts';
import { hasGameLogic } from './hasLesson.ts';
import LessonResults from './LessonResults.svelte';
import SlideBlocks from './SlideBlocks.svelte';

export interface OpenLesson {
  lesson: DeckLesson;
  SlideBlocks: typeof SlideBlocks;
  LessonResults: typeof LessonResults;
  /** For authors; learners in a course have none. */
  inspector: Inspector | undefined;
}

/** What plays the questions and rules of a deck; decks without them do without it. */
export async function openLesson(
  deck: SnapshotPresentation,
  {
    locale,
    resumed,
    inCourse,
  }: { locale: Locale; resumed: PlayRecord | undefined; inCourse: boolean },
): Promise<OpenLesson> {
  await fetchTexts(locale, blockTexts);
  const lesson = new DeckLesson(deck, resumed);
  const inspector = hasGameLogic(deck) && !inCourse ? new Inspector(deck, lesson) : undefined;
  return { lesson, SlideBlocks, LessonResults, inspector };
}
