import { LESSON_FOLDER } from '#lib/bridge/wire/lessonFiles.ts';
import type { ToolCall } from '../area/tool.ts';
import { findArtifactFile, type ArtifactFile } from '../artifacts/artifacts.ts';
import { findFile } from '../threads/threadFiles.ts';

const MEDIA = 'media/';

/** How a lesson calls a file of the conversation that comes along with it. */
export const pathInLesson = (path: string): string =>
  path.startsWith(MEDIA) ? path : `${MEDIA}${path}`;

/**
 * Files of the conversation by their paths, as those of the lesson that names them, and the paths of those that are
 * nowhere. What the lesson has already stays there.
 */
export function broughtFiles(
  { service, run }: ToolCall,
  paths: Iterable<string>,
  lessonId?: string,
): { files: ArtifactFile[]; missing: string[] } {
  const files: ArtifactFile[] = [];
  const missing: string[] = [];
  for (const named of paths) {
    const path = `${LESSON_FOLDER}${pathInLesson(named)}`;
    const file = findFile(service, run, named);
    if (file) files.push({ path, sha256: file.sha256, size: file.size });
    else if (!lessonId || !findArtifactFile(service, lessonId, path)) missing.push(named);
  }
  return { files, missing };
}
