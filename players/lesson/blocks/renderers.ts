import type { FlowBlockType } from '@dovrane/engines/lessons/flow/blocks.ts';
import type { Component } from 'svelte';
import ChoiceQuestion from './checks/ChoiceQuestion.svelte';
import FillBlankCheck from './checks/FillBlankCheck.svelte';
import MatchingCheck from './checks/MatchingCheck.svelte';
import SortingCheck from './checks/SortingCheck.svelte';
import type { LessonBlockProps } from './lessonBlock.ts';

/** What draws each type of block. One without a renderer shows its name, and the lesson goes on. */
export const RENDERERS: Readonly<Partial<Record<FlowBlockType, Component<LessonBlockProps>>>> = {
  mcq: ChoiceQuestion,
  multiple_response: ChoiceQuestion,
  fill_blank: FillBlankCheck,
  matching: MatchingCheck,
  sorting: SortingCheck,
};
