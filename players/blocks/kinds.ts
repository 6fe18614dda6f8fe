import type { Block } from '@dovrane/engines/lessons/blocks/block.ts';
import { isGradedBlock } from '@dovrane/engines/lessons/blocks/judge.ts';
import { isJudgedKind } from '@dovrane/engines/lessons/kinds/judgedKinds.ts';
import type { Component } from 'svelte';
import Likert from './asking/Likert.svelte';
import OpenQuestion from './asking/OpenQuestion.svelte';
import QuizCards from './asking/QuizCards.svelte';
import Reflection from './asking/Reflection.svelte';
import Scenario from './asking/Scenario.svelte';
import Survey from './asking/Survey.svelte';
import type { BlockViewProps } from './blockView.ts';
import Accordion from './content/Accordion.svelte';
import BeforeAfter from './content/BeforeAfter.svelte';
import Carousel from './content/Carousel.svelte';
import CodeLines from './content/CodeLines.svelte';
import Flashcards from './content/Flashcards.svelte';
import FlipCard from './content/FlipCard.svelte';
import Steps from './content/Steps.svelte';
import Tabs from './content/Tabs.svelte';
import Counter from './data/Counter.svelte';
import Divider from './data/Divider.svelte';
import Gauge from './data/Gauge.svelte';
import ProgressBar from './data/ProgressBar.svelte';
import ReportedEvent from './data/ReportedEvent.svelte';
import Score from './data/Score.svelte';
import ButtonStack from './leading/ButtonStack.svelte';
import Hotspot from './leading/Hotspot.svelte';
import LinkButton from './leading/LinkButton.svelte';
import NavArrows from './leading/NavArrows.svelte';
import Timer from './leading/Timer.svelte';
import Tooltip from './leading/Tooltip.svelte';
import { isLiveKind, type LiveKind } from './liveKinds.ts';
import Draggable from './moving/Draggable.svelte';
import DropZone from './moving/DropZone.svelte';
import DragDropBoard from './questions/DragDropBoard.svelte';
import FillBlank from './questions/FillBlank.svelte';
import HotText from './questions/HotText.svelte';
import ImageQuiz from './questions/ImageQuiz.svelte';
import Matching from './questions/Matching.svelte';
import OptionList from './questions/OptionList.svelte';
import SliderQuiz from './questions/SliderQuiz.svelte';
import Sorting from './questions/Sorting.svelte';

const VIEWS: Readonly<Record<LiveKind, Component<BlockViewProps>>> = {
  mcq: OptionList,
  trueFalse: OptionList,
  fillBlank: FillBlank,
  matching: Matching,
  sorting: Sorting,
  sliderQuiz: SliderQuiz,
  hotText: HotText,
  dragDrop: DragDropBoard,
  imageHotspot: ImageQuiz,
  flipCard: FlipCard,
  accordion: Accordion,
  tabs: Tabs,
  carousel: Carousel,
  flashcards: Flashcards,
  timeline: Steps,
  beforeAfter: BeforeAfter,
  process: Steps,
  code: CodeLines,
  openQuestion: OpenQuestion,
  likert: Likert,
  survey: Survey,
  quiz: QuizCards,
  scenario: Scenario,
  reflection: Reflection,
  button: LinkButton,
  navArrows: NavArrows,
  timer: Timer,
  buttonStack: ButtonStack,
  hotspot: Hotspot,
  tooltip: Tooltip,
  draggable: Draggable,
  dropZone: DropZone,
  gauge: Gauge,
  counter: Counter,
  progressBar: ProgressBar,
  result: Score,
  divider: Divider,
  xapiEvent: ReportedEvent,
};

/** Whatever has options is judged by them, though its kind usually is not. */
export function viewOf(block: Block): Component<BlockViewProps> | undefined {
  if (!isLiveKind(block.kind)) return undefined;
  const isAsked = isGradedBlock(block) && !isJudgedKind(block.kind);
  return isAsked ? OptionList : VIEWS[block.kind];
}

const STILL: readonly unknown[] = [
  Steps,
  CodeLines,
  Timer,
  Gauge,
  Counter,
  ProgressBar,
  Score,
  Divider,
  ReportedEvent,
];

/** Whether there is nothing in it to press. */
export const isStill = (block: Block): boolean => STILL.includes(viewOf(block));
