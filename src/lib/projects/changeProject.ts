import { invalidate } from '$app/navigation';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { ProjectUpdates } from '#lib/bridge/channels/projects.ts';
import { DEP_PROJECTS, depProject } from '#lib/core/loadKeys.ts';
import { refreshProjectsAndThreads } from '#lib/threads/projectsAndThreads.svelte.ts';

/** Settles once the service has the change; the lists follow. */
export async function changeProject(projectId: string, updates: ProjectUpdates): Promise<void> {
  await getBridge().invoke('project:update', { projectId, updates });
  refreshLists(projectId);
}

/** As `changeProject`. The page of a deleted project leaves for the list by itself. */
export async function deleteProject(projectId: string): Promise<void> {
  await getBridge().invoke('project:delete', { projectId });
  refreshLists(projectId);
}

/** Live events bring the same a moment later; whoever made the change need not wait for them. */
function refreshLists(projectId: string): void {
  void refreshProjectsAndThreads();
  void invalidate(DEP_PROJECTS);
  void invalidate(depProject(projectId));
}
