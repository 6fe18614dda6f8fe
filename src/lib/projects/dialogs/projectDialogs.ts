import { createOpenState } from '#lib/core/dialogState.svelte.ts';
import type { ProjectRow } from '../projectRow.ts';

export type NamedProject = Pick<ProjectRow, 'id' | 'name' | 'description' | 'archived'>;

/** What is asked about a project, wherever it is listed. */
export const renameDialog = createOpenState<NamedProject>();
export const descriptionDialog = createOpenState<NamedProject>();
export const archiveDialog = createOpenState<NamedProject>();
export const deleteDialog = createOpenState<NamedProject>();

const dialogs = [renameDialog, descriptionDialog, archiveDialog, deleteDialog];

export const asksAboutProject = () => dialogs.some((dialog) => dialog.isOpen());

export function closeProjectDialogs(): void {
  for (const dialog of dialogs) dialog.close();
}
