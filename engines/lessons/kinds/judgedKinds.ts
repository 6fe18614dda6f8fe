import type { InteractiveKind } from './blockKinds.ts';

/** Those that are right or wrong once somebody has answered them. */
const JUDGED = [
  'mcq',
  'trueFalse',
  'fillBlank',
  'matching',
  'sorting',
  'sliderQuiz',
  'hotText',
  'dragDrop',
  'imageHotspot',
] as const satisfies readonly InteractiveKind[];

export type JudgedKind = (typeof JUDGED)[number];

export const isJudgedKind = (kind: string): kind is JudgedKind =>
  JUDGED.some((judged) => judged === kind);
