import type { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import type { PlayRecord } from '@dovrane/engines/lessons/playing/playState.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { fetchTexts } from '@dovrane/ui/languages/lookup.ts';
import { blockTexts } from '../../words/blocks/editorI18n.ts';
import { DeckLesson } from './deckLesson.svelte.ts';
import LessonResults from './LessonResults.svelte';
import SlideBlocks from './SlideBlocks.svelte';

export interface OpenLesson {
  lesson: DeckLesson;
  SlideBlocks: typeof SlideBlocks;
  LessonResults: typeof LessonResults;
}

/** What plays the questions and rules of a deck; decks without them do without it. */
export async function openLesson(
  deck: SnapshotPresentation,
  { locale, resumed }: { locale: Locale; resumed: PlayRecord | undefined },
): Promise<OpenLesson> {
  await fetchTexts(locale, blockTexts);
  return { lesson: new DeckLesson(deck, resumed), SlideBlocks, LessonResults };
}
