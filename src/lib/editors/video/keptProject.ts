import * as v from 'valibot';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { guardUnsaved, trackWrite } from '#lib/bridge/device/unsavedWork.ts';
import { fileExists } from '#lib/bridge/files/fileOperations.ts';
import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';
import { noteEdited } from './editedFilm.svelte.ts';
import { projectSchema, type VideoProject } from './project/project.ts';

/** The file beside a film in which its project is kept. */
export interface ProjectFile {
  threadId: string;
  sidecarPath: string;
}

const LABEL = 'video-editor.project.json';

/** What is still being stored, or could not be: the next opening goes on with it. By address. */
const unstored = new Map<string, VideoProject>();
let isGuarded = false;

const addressOf = ({ threadId, sidecarPath }: ProjectFile) =>
  threadFileAssetPath(threadId, sidecarPath);

/** What was made of the film is only on this page so far. */
export const isUnstored = (file: ProjectFile) => unstored.has(addressOf(file));

/** Null where none was ever kept; undefined when there may be one that cannot be read now. */
export async function readProject(file: ProjectFile): Promise<VideoProject | null | undefined> {
  const address = addressOf(file);
  const waiting = unstored.get(address);
  if (waiting) return waiting;
  // A plain read says of a missing file that it is on its way.
  const state = await fileExists(file.sidecarPath, file.threadId);
  if (!state.ok) return undefined;
  if (!state.exists) return state.reason === 'storage-unreachable' ? undefined : null;
  try {
    const answer = await fetch(address, { cache: 'no-cache' });
    const kept = v.safeParse(projectSchema, answer.ok ? await answer.json() : null);
    return kept.success ? kept.output : undefined;
  } catch {
    return undefined;
  }
}

/** Rejects when it cannot be stored; it then stays on this page. */
export async function keepProject(file: ProjectFile, project: VideoProject): Promise<void> {
  const address = addressOf(file);
  unstored.set(address, project);
  if (!isGuarded) guardUnsaved(() => unstored.size > 0);
  isGuarded = true;
  const { threadId, sidecarPath: path } = file;
  const content = JSON.stringify(project, null, 2);
  await trackWrite(
    getBridge().invoke('file:writeContent', { path, content, threadId, label: LABEL }),
  );
  noteEdited(address);
  // Unless somebody has gone on since.
  if (unstored.get(address) === project) unstored.delete(address);
}
