import { startDraftKey } from '#lib/bridge/channels/draftKeys.ts';
import type { Service } from '../common/service.ts';
import { drafts } from './drafts.ts';
import { idsInProject } from './lists/listedThreads.ts';
import { threads } from './threads.ts';

/** The conversations of a project that is about to be deleted stay; what was begun there and not sent does not. */
export function leaveProject(service: Service, accountId: string, projectId: string): void {
  service.database.transaction(() => {
    for (const id of idsInProject(service, accountId, projectId)) {
      threads.change(service, accountId, id, (thread) => ({ ...thread, projectId: null }));
    }
    drafts.remove(service, accountId, startDraftKey(projectId));
  });
}
