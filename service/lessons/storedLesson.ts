import { filesOfLesson } from '@dovrane/engines/lessons/flow/files.ts';
import { metaOfFlow, writeFlowPackage } from '@dovrane/engines/lessons/flow/flowPackage.ts';
import { lessonInEntry } from '@dovrane/engines/lessons/flow/lesson.ts';
import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { LESSON_FILE, LESSON_FOLDER } from '#lib/bridge/wire/lessonFiles.ts';
import type { ArtifactExport, ReadFile } from '../area/artifactExport.ts';
import type { Artifact, ArtifactFile } from '../artifacts/artifacts.ts';

export interface StoredLesson extends Stored {
  sections: readonly unknown[];
}

/** Undefined for what is no lesson. */
export function lessonIn(bytes: Uint8Array | undefined): StoredLesson | undefined {
  if (!bytes) return undefined;
  try {
    const lesson = lessonInEntry(JSON.parse(new TextDecoder().decode(bytes)));
    const { sections } = lesson;
    return Array.isArray(sections) ? { ...lesson, sections } : undefined;
  } catch {
    // Whatever the parser says: nobody can play it.
    return undefined;
  }
}

/** A lesson with all files that it names, as people send it to each other; undefined when it cannot be read. */
export function packLesson(
  files: readonly ArtifactFile[],
  read: ReadFile,
  { title }: Pick<Artifact, 'title'>,
): Uint8Array<ArrayBuffer> | undefined {
  const bytesOf = (path: string) => {
    const file = files.find((one) => one.path === path);
    return file && read(file);
  };
  const lesson = lessonIn(bytesOf(LESSON_FILE));
  if (!lesson) return undefined;
  const assets = [...filesOfLesson(lesson)].flatMap((path) => {
    const bytes = bytesOf(`${LESSON_FOLDER}${path}`);
    return bytes ? { path, bytes } : [];
  });
  return writeFlowPackage(lesson, { title, ...metaOfFlow(lesson) }, assets);
}

export const lessonExport: ArtifactExport = {
  kind: 'dvf',
  format: 'dvf',
  isUsual: true,
  type: 'application/vnd.dovrane.dvf+zip',
  write: async (files, read, artifact) => packLesson(files, read, artifact),
};
