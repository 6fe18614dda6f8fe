import type { InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import * as icons from '@dovrane/ui/icons/blocks.ts';
import type { EditorText } from '../texts/editorTexts.ts';

/** Every kind, with the name of its card and its pictogram. */
export const CARDS = {
  mcq: { name: 'cardQcm', icon: icons.mcq },
  trueFalse: { name: 'insTrueFalse', icon: icons.trueFalse },
  fillBlank: { name: 'cardFillBlank', icon: icons.fillBlank },
  matching: { name: 'cardMatching', icon: icons.matching },
  sorting: { name: 'pnlOrdering', icon: icons.sorting },
  likert: { name: 'pnlLikertScale', icon: icons.likert },
  hotText: { name: 'cardClickableText', icon: icons.hotText },
  openQuestion: { name: 'cardOpenQuestion', icon: icons.openQuestion },
  sliderQuiz: { name: 'insSliderEstimate', icon: icons.sliderQuiz },
  draggable: { name: 'insDraggableToken', icon: icons.draggable },
  dropZone: { name: 'insDropZone', icon: icons.dropZone },
  imageHotspot: { name: 'pnlImageQuiz', icon: icons.imageHotspot },
  flipCard: { name: 'cardFlip', icon: icons.flipCard },
  carousel: { name: 'cardCarousel', icon: icons.carousel },
  beforeAfter: { name: 'cardBeforeAfter', icon: icons.beforeAfter },
  gauge: { name: 'insGaugeVariable', icon: icons.gauge },
  counter: { name: 'pnlCounterStat', icon: icons.counter },
  progressBar: { name: 'pnlProgressBar', icon: icons.progressBar },
  result: { name: 'pnlResultScore', icon: icons.result },
  code: { name: 'pnlBlockCode', icon: icons.code },
  button: { name: 'insButton', icon: icons.button },
  hotspot: { name: 'insHotspot', icon: icons.hotspot },
  tooltip: { name: 'insTooltip', icon: icons.tooltip },
  navArrows: { name: 'pnlNavArrows', icon: icons.navArrows },
  timer: { name: 'pnlTimer', icon: icons.timer },
  divider: { name: 'pnlDivider', icon: icons.divider },
  reflection: { name: 'cardReflection', icon: icons.reflection },
  xapiEvent: { name: 'cardXapiEvent', icon: icons.xapiEvent },
  dragDrop: { name: 'pnlDragDrop', icon: icons.dragDrop },
  quiz: { name: 'insQuizMulti', icon: icons.quiz },
  survey: { name: 'cardSurvey', icon: icons.survey },
  scenario: { name: 'cardScenario', icon: icons.scenario },
  accordion: { name: 'cardAccordion', icon: icons.accordion },
  tabs: { name: 'cardTabs', icon: icons.tabs },
  flashcards: { name: 'cardFlashcards', icon: icons.flashcards },
  timeline: { name: 'cardTimeline', icon: icons.timeline },
  process: { name: 'cardProcess', icon: icons.process },
  buttonStack: { name: 'cardButtonStack', icon: icons.buttonStack },
} as const satisfies Record<InteractiveKind, { name: EditorText; icon: IconSource }>;

export type CardKind = InteractiveKind;
