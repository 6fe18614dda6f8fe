import * as v from 'valibot';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { guardUnsaved, trackWrite } from '#lib/bridge/device/unsavedWork.ts';
import { failureStatus } from '#lib/bridge/failures/failure.ts';
import { fileExists } from '#lib/bridge/files/fileOperations.ts';
import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';
import { noteEdited } from './editedFilm.svelte.ts';
import { joinProjects } from './project/joinProjects.ts';
import { projectSchema, type VideoProject } from './project/project.ts';

/** The file beside a film in which its project is kept. */
export interface ProjectFile {
  threadId: string;
  sidecarPath: string;
}

/** A project as its file holds it. */
export interface StoredProject {
  project: VideoProject;
  etag: string;
}

/** A project, and what it was made from: null where none was stored. */
export interface KeptProject {
  project: VideoProject;
  base: StoredProject | null;
}

const LABEL = 'video-editor.project.json';

/** What is still being stored, or could not be: the next opening goes on with it. By address. */
const unstored = new Map<string, KeptProject>();
let isGuarded = false;

const addressOf = ({ threadId, sidecarPath }: ProjectFile) =>
  threadFileAssetPath(threadId, sidecarPath);

/** What was made of the film that is only on this page so far. */
export const unstoredProject = (file: ProjectFile) => unstored.get(addressOf(file));

/** Null where none was ever kept; undefined when there may be one that cannot be read now. */
export async function readProject(file: ProjectFile): Promise<StoredProject | null | undefined> {
  // A plain read says of a missing file that it is on its way.
  const state = await fileExists(file.sidecarPath, file.threadId);
  if (!state.ok) return undefined;
  if (!state.exists) return state.reason === 'storage-unreachable' ? undefined : null;
  try {
    const answer = await fetch(addressOf(file), { cache: 'no-cache' });
    const etag = /"(.*)"/.exec(answer.headers.get('ETag') ?? '')?.[1];
    const kept = v.safeParse(projectSchema, answer.ok ? await answer.json() : null);
    return kept.success && etag !== undefined ? { project: kept.output, etag } : undefined;
  } catch {
    return undefined;
  }
}

/** Joins it with what others have stored since. Rejects when it cannot be stored; it then stays on this page. */
export async function keepProject(file: ProjectFile, kept: KeptProject): Promise<void> {
  const address = addressOf(file);
  unstored.set(address, kept);
  if (!isGuarded) guardUnsaved(() => unstored.size > 0);
  isGuarded = true;
  await trackWrite(store(file, kept));
  noteEdited(address);
  // Unless somebody has gone on since.
  if (unstored.get(address) === kept) unstored.delete(address);
}

async function store(file: ProjectFile, { project, base }: KeptProject): Promise<void> {
  const { threadId, sidecarPath: path } = file;
  const content = JSON.stringify(project, null, 2);
  const known = base ? { ifMatch: base.etag } : { isNew: true };
  try {
    const written = { path, content, threadId, label: LABEL, ...known };
    await getBridge().invoke('file:writeContent', written);
  } catch (failure) {
    const now = failureStatus(failure) === 412 ? await readProject(file) : undefined;
    if (now === undefined) throw failure;
    const joined = now ? joinProjects(base?.project ?? null, project, now.project) : project;
    await store(file, { project: joined, base: now });
  }
}
