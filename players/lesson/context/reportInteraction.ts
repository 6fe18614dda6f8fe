import { blockKeyOf } from '@dovrane/engines/lessons/flow/scored.ts';

export const INTERACTION_EVENT = 'dv:interaction';

/** What a check says of a final answer. */
export interface InteractionReport {
  type: string;
  sectionIndex: number | undefined;
  blockIndex: number | undefined;
  correct: boolean;
  payload: Readonly<Record<string, unknown>>;
  /** Of a quiz: its points, from 0 to 1. */
  fraction?: number;
}

export interface InteractionDetail {
  blockKey: string;
  blockIndex: number;
  sectionIndex: number;
  correct: boolean;
  payload: Readonly<Record<string, unknown>>;
}

/** The one way in which checks tell an answer. Those whose context is inert do not call it. */
export function reportInteraction(report: InteractionReport): void {
  const { sectionIndex = 0, blockIndex = 0, correct, payload } = report;
  const blockKey = blockKeyOf(sectionIndex, blockIndex);
  const detail: InteractionDetail = { blockKey, blockIndex, sectionIndex, correct, payload };
  window.dispatchEvent(new CustomEvent(INTERACTION_EVENT, { detail }));
}
