import type { CardKind, LearnerBody } from '@dovrane/engines/lessons/cards/card.ts';

/** A judged card as it is asked, in a session or in a test. */
export interface ExerciseCard {
  id: string;
  /** Stands above the question. */
  subject: string;
  front: string;
  /** What there is to choose from; nothing where gaps are filled. */
  body?: LearnerBody | undefined;
}

export const KIND_LABELS = {
  basic: 'deckEditor.kindBasic',
  cloze: 'deckEditor.kindCloze',
  mcq: 'deckEditor.kindMcq',
  matching: 'deckEditor.kindMatching',
  sequence: 'deckEditor.kindSequence',
} as const satisfies Record<CardKind, string>;

export function kindOfBody(body: LearnerBody | undefined): CardKind {
  if (!body) return 'cloze';
  if ('choices' in body) return 'mcq';
  return 'left' in body ? 'matching' : 'sequence';
}
