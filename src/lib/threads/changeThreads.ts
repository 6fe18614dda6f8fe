import { goto } from '$app/navigation';
import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { THREAD_BATCH_MAX } from '#lib/bridge/channels/listedThreads.ts';
import { startHref } from '#lib/core/routes/threads.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { refreshProjectsAndThreads } from './projectsAndThreads.svelte.ts';
import { editThreadMenu } from './menu/menuEdits.ts';
import { changeInMenu, removeThreadFromMenu } from './menu/placeInMenu.ts';
import type { ThreadActions } from './threadActions.ts';
import { deleteDialog, renameDialog } from './menu/threadDialogs.ts';
import { invalidateThreadLists } from './threadMenu.svelte.ts';

export const threadActions: ThreadActions = {
  archive: ({ id, archived }) => void archiveThreads([id], archived),
  rename: renameDialog.open,
  remove: deleteDialog.open,
  create: () => void goto(startHref(null)),
};

/** Threads that are archived or deleted, as the person knows already. */
export const knownAway = new Set<string>();

/** Archives threads, which can be taken back for a moment, or brings them back. */
export async function archiveThreads(ids: readonly string[], archived: boolean): Promise<void> {
  for (const id of ids) {
    if (archived) knownAway.add(id);
    else knownAway.delete(id);
  }
  const changed = await changeThreads(ids, { action: archived ? 'archive' : 'unarchive' });
  if (archived && changed.length > 0) tellArchived(changed);
}

export function tellArchived(ids: readonly string[], sticky = false): void {
  const bringBack = {
    label: translate('contextMenu.unarchive'),
    run: () => void archiveThreads(ids, false),
  };
  toast(translate('threads.archived', { n: ids.length }), 'good', bringBack, { sticky });
}

/** Puts threads into a project, or with null out of theirs. */
export async function moveThreads(ids: readonly string[], projectId: string | null): Promise<void> {
  await changeThreads(ids, { action: 'move', projectId });
}

/** Settles once the service has the title; the lists follow. */
export async function renameThread(threadId: string, title: string): Promise<void> {
  await getBridge().invoke('thread:update-title', { threadId, title });
  void editThreadMenu(
    (menu) => changeInMenu(menu, (one) => (one.id === threadId ? { ...one, title } : one)),
    refreshLists,
  );
}

/** As `renameThread`: whoever was asked need not wait for the lists. */
export async function deleteThread(threadId: string): Promise<void> {
  knownAway.add(threadId);
  await getBridge().invoke('thread:delete', { threadId });
  void editThreadMenu((menu) => removeThreadFromMenu(menu, threadId), refreshLists);
}

type Change = { action: 'archive' | 'unarchive' } | { action: 'move'; projectId: string | null };

/** Sends as many requests as it takes. Answers which threads were changed, and tells of the others. */
async function changeThreads(ids: readonly string[], change: Change): Promise<string[]> {
  const changed: string[] = [];
  await editThreadMenu(
    (menu) => (change.action === 'archive' ? ids.reduce(removeThreadFromMenu, menu) : menu),
    async () => {
      for (let start = 0; start < ids.length; start += THREAD_BATCH_MAX) {
        const some = ids.slice(start, start + THREAD_BATCH_MAX);
        const { results } = await getBridge().invoke('thread:batch', { ...change, ids: some });
        changed.push(...results.flatMap(({ id, refusal }) => (refusal === null ? [id] : [])));
      }
      const refused = ids.length - changed.length;
      if (refused > 0) toast(translate('threads.selection.refused', { n: refused }), 'bad');
    },
  );
  await refreshLists();
  return changed;
}

/** Live events bring the same a moment later; whoever made the change need not wait for them. */
async function refreshLists(): Promise<void> {
  invalidateThreadLists();
  await refreshProjectsAndThreads();
}
