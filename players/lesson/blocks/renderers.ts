import type { FlowBlockType } from '@dovrane/engines/lessons/flow/blocks.ts';
import type { Component } from 'svelte';
import ReflectionPrompt from './asking/ReflectionPrompt.svelte';
import Survey from './asking/Survey.svelte';
import FlashcardGrid from './cards/FlashcardGrid.svelte';
import FlashcardStack from './cards/FlashcardStack.svelte';
import ChoiceQuestion from './checks/ChoiceQuestion.svelte';
import FillBlankCheck from './checks/FillBlankCheck.svelte';
import MatchingCheck from './checks/MatchingCheck.svelte';
import SortingCheck from './checks/SortingCheck.svelte';
import ChartBlock from './figures/ChartBlock.svelte';
import ComparisonMatrixBlock from './figures/ComparisonMatrixBlock.svelte';
import DiagramBlock from './figures/DiagramBlock.svelte';
import KeyFigureBlock from './figures/KeyFigureBlock.svelte';
import AccordionBlock from './folding/AccordionBlock.svelte';
import TabsBlock from './folding/TabsBlock.svelte';
import type { LessonBlockProps } from './lessonBlock.ts';
import AudioBlock from './media/AudioBlock.svelte';
import VideoBlock from './media/VideoBlock.svelte';
import BannerBlock from './pictures/BannerBlock.svelte';
import BeforeAfterSlider from './pictures/BeforeAfterSlider.svelte';
import CarouselBlock from './pictures/CarouselBlock.svelte';
import EmbedBlock from './pictures/EmbedBlock.svelte';
import GalleryGridBlock from './pictures/GalleryGridBlock.svelte';
import ImageBlock from './pictures/ImageBlock.svelte';
import ImageTextBlock from './pictures/ImageTextBlock.svelte';
import Quiz from './quiz/Quiz.svelte';
import LabeledGraphic from './scenes/LabeledGraphic.svelte';
import Scenario from './scenes/Scenario.svelte';
import AttachmentBlock from './small/AttachmentBlock.svelte';
import ButtonBlock from './small/ButtonBlock.svelte';
import ButtonStackBlock from './small/ButtonStackBlock.svelte';
import CalloutBlock from './small/CalloutBlock.svelte';
import DividerBlock from './small/DividerBlock.svelte';
import HeroCoverBlock from './small/HeroCoverBlock.svelte';
import ProgressMarkerBlock from './small/ProgressMarkerBlock.svelte';
import SectionDividerBlock from './small/SectionDividerBlock.svelte';
import SpacerBlock from './small/SpacerBlock.svelte';
import XapiEventBlock from './small/XapiEventBlock.svelte';
import ProcessBlock from './steps/ProcessBlock.svelte';
import TimelineBlock from './steps/TimelineBlock.svelte';
import CodeSnippetBlock from './text/CodeSnippetBlock.svelte';
import ContinueBlock from './text/ContinueBlock.svelte';
import HeadingBlock from './text/HeadingBlock.svelte';
import ListBlock from './text/ListBlock.svelte';
import NoteBlock from './text/NoteBlock.svelte';
import ParagraphBlock from './text/ParagraphBlock.svelte';
import QuoteBlock from './text/QuoteBlock.svelte';
import ReferencesBlock from './text/ReferencesBlock.svelte';
import StatementBlock from './text/StatementBlock.svelte';
import TableBlock from './text/TableBlock.svelte';
import TwoColumnBlock from './text/TwoColumnBlock.svelte';

/** What draws each type of block. One without a renderer shows its name, and the lesson goes on. */
export const RENDERERS: Readonly<Partial<Record<FlowBlockType, Component<LessonBlockProps>>>> = {
  heading: HeadingBlock,
  paragraph: ParagraphBlock,
  two_column: TwoColumnBlock,
  table: TableBlock,
  statement: StatementBlock,
  note: NoteBlock,
  quote: QuoteBlock,
  list: ListBlock,
  references: ReferencesBlock,
  code_snippet: CodeSnippetBlock,
  continue: ContinueBlock,

  image: ImageBlock,
  image_text: ImageTextBlock,
  banner: BannerBlock,
  carousel: CarouselBlock,
  gallery_grid: GalleryGridBlock,
  before_after: BeforeAfterSlider,
  embed: EmbedBlock,

  video: VideoBlock,
  audio: AudioBlock,

  accordion: AccordionBlock,
  tabs: TabsBlock,
  process: ProcessBlock,
  timeline: TimelineBlock,

  key_figure: KeyFigureBlock,
  comparison_matrix: ComparisonMatrixBlock,
  chart: ChartBlock,
  mermaid_diagram: DiagramBlock,

  divider: DividerBlock,
  spacer: SpacerBlock,
  button: ButtonBlock,
  button_stack: ButtonStackBlock,
  attachment: AttachmentBlock,
  hero_cover: HeroCoverBlock,
  section_divider: SectionDividerBlock,
  progress_marker: ProgressMarkerBlock,
  callout: CalloutBlock,
  xapi_event: XapiEventBlock,

  mcq: ChoiceQuestion,
  multiple_response: ChoiceQuestion,
  fill_blank: FillBlankCheck,
  matching: MatchingCheck,
  sorting: SortingCheck,
  quiz: Quiz,
  labeled_graphic: LabeledGraphic,
  scenario: Scenario,

  flashcard_grid: FlashcardGrid,
  flashcard_stack: FlashcardStack,
  reflection_prompt: ReflectionPrompt,
  survey: Survey,
};
