import { createOpenState } from '#lib/core/dialogState.svelte.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { documentQuestion } from '../picker/documentQuestion.ts';
import type { ActTarget } from './picked.ts';

/** What is asked before something happens to things of the library, wherever they are listed. */

export interface PendingTrash extends ActTarget {
  /** Everything that goes, also from within folders, once it was counted. */
  total: number;
  /** How many of them other people would lose. */
  shared: number;
  /** A chosen folder is not empty. */
  holds: boolean;
}

export interface PendingMove extends ActTarget {
  /** Whose folders are offered; null for those outside any project. */
  projectId: string | null;
  /** The folder that they lie in, null at the root; undefined where they come from several. */
  from: string | null | undefined;
}

export const trashQuestion = createOpenState<PendingTrash>();
export const moveQuestion = createOpenState<PendingMove>();
export const duplicateQuestion = createOpenState<ArtifactRecord>();
export const projectQuestion = createOpenState<ArtifactRecord>();
/** Where no row of a list lets the person type it. */
export const nameQuestion = createOpenState<ArtifactRecord>();

const questions = [
  trashQuestion,
  moveQuestion,
  duplicateQuestion,
  projectQuestion,
  nameQuestion,
  documentQuestion,
];

export const asksAboutFiles = () => questions.some((question) => question.isOpen());

export function closeFileQuestions(): void {
  for (const question of questions) question.close();
}
