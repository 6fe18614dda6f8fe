import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type { BlockEditor } from '../blockEditors.ts';
import ChoiceBlockEditor from './ChoiceBlockEditor.svelte';
import FillBlankBlockEditor from './FillBlankBlockEditor.svelte';
import LabeledGraphicBlockEditor from './LabeledGraphicBlockEditor.svelte';
import MatchingBlockEditor from './MatchingBlockEditor.svelte';
import QuizBlockEditor from './QuizBlockEditor.svelte';
import ReflectionBlockEditor from './ReflectionBlockEditor.svelte';
import ScenarioBlockEditor from './ScenarioBlockEditor.svelte';
import SortingBlockEditor from './SortingBlockEditor.svelte';
import SurveyBlockEditor from './SurveyBlockEditor.svelte';

/** Of blocks that ask learners something. */
export const editors: Readonly<Record<string, BlockEditor>> = {
  mcq: ChoiceBlockEditor,
  multiple_response: ChoiceBlockEditor,
  quiz: QuizBlockEditor,
  fill_blank: FillBlankBlockEditor,
  matching: MatchingBlockEditor,
  sorting: SortingBlockEditor,
  labeled_graphic: LabeledGraphicBlockEditor,
  scenario: ScenarioBlockEditor,
  survey: SurveyBlockEditor,
  reflection_prompt: ReflectionBlockEditor,
};

export const texts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};
