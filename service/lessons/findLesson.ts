import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import type { ToolCall } from '../area/tool.ts';
import type { Artifact } from '../artifacts/artifacts.ts';
import { findMainFile, type FoundFile } from '../artifacts/findMainFile.ts';

export type FoundLesson = FoundFile & { artifact: Artifact };

export const lessonOf = ({ metadata }: Pick<Artifact, 'metadata'>): string | undefined =>
  metadata['primaryFile'] === LESSON_FILE ? LESSON_FILE : undefined;

/** By its id, or by its title when it was made in the conversation. */
export function findLesson(call: ToolCall, id: string): FoundLesson | undefined {
  const found = findMainFile(call, id, lessonOf);
  return found?.artifact && { ...found, artifact: found.artifact };
}
