import { SvelteMap } from 'svelte/reactivity';
import { fileExists } from '#lib/bridge/files/fileOperations.ts';
import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';

/** A film of a conversation that somebody edits. */
export interface EditedFilm {
  /** Where it lies in the conversation. */
  path: string;
  src: string;
  title: string;
  /** Where its project is kept. */
  sidecarPath: string;
  threadId: string;
}

let film = $state.raw<EditedFilm | null>(null);

export const editedFilm = () => film;

const projectFileOf = (path: string) => `${path}.video-editor.project.json`;

/** Opens a film of a thread to cut it and put titles over it. */
export function openVideoEditor(threadId: string, path: string, title: string): void {
  const src = threadFileAssetPath(threadId, path);
  film = { path, src, title, sidecarPath: projectFileOf(path), threadId };
}

export function closeVideoEditor(): void {
  film = null;
}

/** By the addresses of the project files; false until it is known. */
const edited = new SvelteMap<string, boolean>();
const asked = new Set<string>();

/** Whether a project is kept beside a film. */
export function isFilmEdited(threadId: string, path: string): boolean {
  const file = projectFileOf(path);
  const address = threadFileAssetPath(threadId, file);
  if (!asked.has(address)) void ask(threadId, file, address);
  return edited.get(address) ?? false;
}

async function ask(threadId: string, file: string, address: string): Promise<void> {
  asked.add(address);
  const state = await fileExists(file, threadId);
  if (!state.ok) asked.delete(address);
  else if (!edited.has(address)) edited.set(address, state.exists);
}

export function noteEdited(address: string): void {
  edited.set(address, true);
}
