import type { Component } from 'svelte';
import type { BlockViewProps } from './blockView.ts';
import type { LiveKind } from './liveKinds.ts';
import DragDropBoard from './questions/DragDropBoard.svelte';
import FillBlank from './questions/FillBlank.svelte';
import HotText from './questions/HotText.svelte';
import ImageQuiz from './questions/ImageQuiz.svelte';
import Matching from './questions/Matching.svelte';
import OptionList from './questions/OptionList.svelte';
import SliderQuiz from './questions/SliderQuiz.svelte';
import Sorting from './questions/Sorting.svelte';

export const VIEWS: Readonly<Record<LiveKind, Component<BlockViewProps>>> = {
  mcq: OptionList,
  trueFalse: OptionList,
  fillBlank: FillBlank,
  matching: Matching,
  sorting: Sorting,
  sliderQuiz: SliderQuiz,
  hotText: HotText,
  dragDrop: DragDropBoard,
  imageHotspot: ImageQuiz,
};
