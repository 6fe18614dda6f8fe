import { redirect, type LoadEvent } from '@sveltejs/kit';
import { page } from '$app/state';
import { toast } from '@dovrane/ui';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { loadZone } from '#lib/bridge/loads/zone.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_THREAD_LISTS, depProject, depProjectFiles } from '#lib/core/loadKeys.ts';
import { projectsHref } from '#lib/core/routes/projects.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { readProjectFiles, type ProjectFilesRead } from '#lib/knowledge/readProjectFiles.ts';
import { raiseAbsent, raiseLoadFailure } from '#lib/loading/pageError.ts';
import {
  readListView,
  readThreadsOfProject,
  type ProjectThreads,
  type ThreadListView,
} from '#lib/threads/threadsOfProject.ts';
import { projectHead, type ProjectHead } from './page/projectHead.ts';
import { readProjectEvents, type UpcomingEvent } from './page/readProjectEvents.ts';

export interface ProjectPageData {
  projectId: string;
  view: ThreadListView;
  zone: string;
  /** Null when it could not be read, as the other parts. */
  head: ProjectHead | null;
  threads: ProjectThreads | null;
  events: UpcomingEvent[] | null;
  files: ProjectFilesRead | null;
}

export async function loadProjectPage(
  { url, fetch, depends }: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>,
  projectId: string,
): Promise<ProjectPageData> {
  depends(depProject(projectId), depProjectFiles(projectId), DEP_THREAD_LISTS);
  const view = readListView(url);
  await bridgeReady;
  const zone = loadZone();
  const opened = { projectId, view, zone };
  const bridge = loadBridge(fetch);
  if (!bridge) return { ...opened, head: null, threads: null, events: null, files: null };

  const readHead = async () => {
    try {
      return await bridge.invoke('project:get', { projectId });
    } catch (failure) {
      raiseLoadFailure('project', failure);
      return undefined;
    }
  };
  const [project, threads, events, files] = await Promise.all([
    readHead(),
    readThreadsOfProject(fetch, projectId, view),
    readProjectEvents(bridge, projectId, Date.now(), zone),
    readProjectFiles(fetch, projectId),
  ]);
  if (project === null) leave(url);
  return { ...opened, head: project ? projectHead(project) : null, threads, events, files };
}

/** Whoever has the project open when it is deleted comes to the list; an address that leads nowhere says so. */
function leave(url: URL): never {
  const isOpen = page.url.pathname === url.pathname && page.route.id !== null && !page.error;
  if (!isOpen) raiseAbsent('project');
  toast(translate('projectPage.deleted'));
  redirect(307, projectsHref());
}
