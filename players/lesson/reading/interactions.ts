import type { CertificateRecord } from '@dovrane/engines/lessons/flow/lesson.ts';
import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';

/** One answered block, with its latest answer. */
export interface FlowInteraction {
  blockKey: string;
  blockIndex: number;
  sectionIndex: number;
  correct: boolean;
  score: number;
  maxScore: number;
  /** Milliseconds since 1970. */
  timestamp: number;
}

export interface Answer {
  interaction: FlowInteraction;
  payload: Stored;
}

/** What a check has told; nothing when it names no block. */
export function readAnswer(detail: unknown, currentSection: number): Answer | undefined {
  const { blockKey, blockIndex, sectionIndex, correct, payload: told } = recordIn(detail);
  if (typeof blockKey !== 'string') return undefined;
  const payload = recordIn(told);
  const isQuiz = payload['kind'] === 'quiz' && typeof payload['maxScore'] === 'number';
  const isRight = correct === true;
  const interaction = {
    blockKey,
    blockIndex: typeof blockIndex === 'number' ? blockIndex : 0,
    sectionIndex: typeof sectionIndex === 'number' ? sectionIndex : currentSection,
    correct: isRight,
    score: isQuiz ? Number(payload['score']) || 0 : Number(isRight),
    maxScore: isQuiz ? Number(payload['maxScore']) : 1,
    timestamp: Date.now(),
  };
  return { interaction, payload };
}

const RESPONSES = ['selected', 'answers', 'answer', 'order', 'matches'];

export function responseIn(payload: Stored, names: readonly string[] = RESPONSES): string {
  const name = names.find((one) => payload[one] !== undefined);
  return JSON.stringify(name ? payload[name] : null);
}

/** It stays where its block was first answered. */
export function withAnswer(
  answered: readonly FlowInteraction[],
  answer: FlowInteraction,
): FlowInteraction[] {
  const at = answered.findIndex(({ blockKey }) => blockKey === answer.blockKey);
  return at < 0 ? [...answered, answer] : answered.with(at, answer);
}

export const scoreOf = (answered: readonly FlowInteraction[]) => ({
  score: answered.reduce((sum, { score }) => sum + score, 0),
  maxScore: answered.reduce((sum, { maxScore }) => sum + maxScore, 0),
});

/** From 0 to 1. Where nothing is asked, everybody passes. */
export function scaledScore(answered: readonly FlowInteraction[]): number {
  const { score, maxScore } = scoreOf(answered);
  return maxScore > 0 ? score / maxScore : 1;
}

export const earnsCertificate = (
  certificate: CertificateRecord | undefined,
  scaled: number,
): boolean =>
  certificate !== undefined && (!certificate.requirePassing || scaled >= certificate.passingScore);
