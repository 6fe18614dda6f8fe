import type { InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { isJudgedKind, type JudgedKind } from '@dovrane/engines/lessons/kinds/judgedKinds.ts';

/** What is looked at, pressed, or answered for oneself. */
const SHOWN = [
  'flipCard',
  'accordion',
  'tabs',
  'carousel',
  'flashcards',
  'timeline',
  'beforeAfter',
  'process',
  'code',
  'openQuestion',
  'likert',
  'survey',
  'quiz',
  'scenario',
  'reflection',
  'button',
  'navArrows',
  'timer',
  'buttonStack',
  'hotspot',
  'tooltip',
  'draggable',
  'dropZone',
  'gauge',
  'counter',
  'progressBar',
  'result',
  'divider',
  'xapiEvent',
] as const satisfies readonly InteractiveKind[];

/** The kinds that have a view. Of others, players show what their shapes say. */
export type LiveKind = JudgedKind | (typeof SHOWN)[number];
export const isLiveKind = (kind: string): kind is LiveKind =>
  isJudgedKind(kind) || SHOWN.some((shown) => shown === kind);
