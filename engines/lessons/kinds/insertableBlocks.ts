import type { InteractiveKind } from './blockKinds.ts';

export type BlockCategory = 'quiz' | 'content' | 'data' | 'nav';

/** How those who speak to people call a kind. */
type Speaks = (key: string) => string;

export interface InsertableBlock {
  v: InteractiveKind;
  label: (t: Speaks) => string;
  /** Among those of Font Awesome. */
  icon: string;
  cat: BlockCategory;
}

const block = (v: InteractiveKind, key: string, icon: string, cat: BlockCategory) => {
  const label: InsertableBlock['label'] = (t) => t(key);
  return { v, label, icon, cat };
};

/** All kinds, in the order in which they are offered. */
export const insertableBlocks: readonly InsertableBlock[] = [
  { v: 'mcq', label: () => 'QCM', icon: 'list-check', cat: 'quiz' },
  block('trueFalse', 'insTrueFalse', 'toggle-on', 'quiz'),
  block('fillBlank', 'cardFillBlank', 'i-cursor', 'quiz'),
  block('matching', 'cardMatching', 'link', 'quiz'),
  block('openQuestion', 'cardOpenQuestion', 'pen', 'quiz'),
  block('sorting', 'pnlOrdering', 'arrow-down-1-9', 'quiz'),
  block('likert', 'pnlLikertScale', 'sliders', 'quiz'),
  block('sliderQuiz', 'insSliderEstimate', 'ruler-horizontal', 'quiz'),
  block('hotText', 'cardClickableText', 'hand-pointer', 'quiz'),
  block('dragDrop', 'pnlDragDrop', 'hand-back-fist', 'quiz'),
  block('draggable', 'insDraggableToken', 'grip', 'quiz'),
  block('dropZone', 'insDropZone', 'inbox', 'quiz'),
  block('imageHotspot', 'pnlImageQuiz', 'location-dot', 'quiz'),
  block('flipCard', 'cardFlip', 'clone', 'content'),
  block('accordion', 'cardAccordion', 'bars-staggered', 'content'),
  block('tabs', 'cardTabs', 'table-columns', 'content'),
  block('carousel', 'cardCarousel', 'images', 'content'),
  block('flashcards', 'cardFlashcards', 'clone', 'content'),
  block('timeline', 'cardTimeline', 'timeline', 'content'),
  block('beforeAfter', 'cardBeforeAfter', 'left-right', 'content'),
  block('gauge', 'insGaugeVariable', 'gauge-high', 'data'),
  block('counter', 'pnlCounterStat', 'hashtag', 'data'),
  block('progressBar', 'pnlProgressBar', 'bars-progress', 'data'),
  block('result', 'pnlResultScore', 'trophy', 'data'),
  block('code', 'pnlBlockCode', 'code', 'data'),
  block('button', 'insButton', 'square', 'nav'),
  block('hotspot', 'insHotspot', 'circle-dot', 'nav'),
  block('tooltip', 'insTooltip', 'comment', 'nav'),
  block('navArrows', 'pnlNavArrows', 'arrows-left-right', 'nav'),
  block('timer', 'pnlTimer', 'hourglass-half', 'nav'),
  block('divider', 'pnlDivider', 'grip-lines', 'nav'),
  block('quiz', 'insQuizMulti', 'list-ol', 'quiz'),
  block('survey', 'cardSurvey', 'square-poll-vertical', 'quiz'),
  block('scenario', 'cardScenario', 'code-branch', 'quiz'),
  block('reflection', 'cardReflection', 'lightbulb', 'content'),
  block('process', 'cardProcess', 'diagram-project', 'content'),
  block('buttonStack', 'cardButtonStack', 'layer-group', 'nav'),
  block('xapiEvent', 'cardXapiEvent', 'satellite-dish', 'data'),
];
