import type { BlockShape } from '@dovrane/engines/icons/blockGlyphs.ts';
import type { InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import type { Component } from 'svelte';
import BlockGlyph from './BlockGlyph.svelte';

const SHAPES: Readonly<Record<InteractiveKind, BlockShape>> = {
  mcq: 'options',
  trueFalse: 'truefalse',
  fillBlank: 'blank',
  matching: 'pairs',
  openQuestion: 'field',
  sorting: 'ordered',
  likert: 'timeline',
  sliderQuiz: 'slider',
  hotText: 'tokens',
  dragDrop: 'dropzone',
  draggable: 'tokens',
  dropZone: 'dropzone',
  imageHotspot: 'hotspot',
  flipCard: 'cards',
  accordion: 'rows',
  tabs: 'tabs',
  carousel: 'arrows',
  flashcards: 'cards',
  timeline: 'timeline',
  beforeAfter: 'split',
  gauge: 'gauge',
  counter: 'number',
  progressBar: 'slider',
  result: 'score',
  code: 'code',
  button: 'button',
  hotspot: 'hotspot',
  tooltip: 'bubble',
  navArrows: 'arrows',
  timer: 'timer',
  divider: 'rule',
  quiz: 'options',
  survey: 'bars',
  scenario: 'branch',
  reflection: 'bubble',
  process: 'ordered',
  buttonStack: 'buttons',
  xapiEvent: 'signal',
};

/** The small picture of a kind, for menus and whoever else takes a drawing as an icon. */
export const kindGlyph =
  (kind: InteractiveKind): Component<Record<string, unknown>> =>
  (anchor, props) =>
    BlockGlyph(anchor, { ...props, shape: SHAPES[kind] });
