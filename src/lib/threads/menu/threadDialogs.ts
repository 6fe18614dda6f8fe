import { createOpenState } from '#lib/core/dialogState.svelte.ts';
import { sectionRequest } from './arranging.svelte.ts';

interface NamedThread {
  id: string;
  title: string | null;
}

/** What is asked before a thread is renamed or deleted. */
export const renameDialog = createOpenState<NamedThread>();
export const deleteDialog = createOpenState<NamedThread>();

export function asksAboutThread(): boolean {
  return renameDialog.isOpen() || deleteDialog.isOpen() || sectionRequest.get() !== null;
}

export function closeThreadDialogs(): void {
  renameDialog.close();
  deleteDialog.close();
  sectionRequest.set(null);
}
