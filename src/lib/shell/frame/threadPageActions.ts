import { goto } from '$app/navigation';
import { icons } from '@dovrane/ui';
import { startHref, threadDetailsHref } from '#lib/core/routes/threads.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { chatViewHref, chatViewMode } from '#lib/threads/chatViewMode.ts';
import { threadActions } from '#lib/threads/changeThreads.ts';
import { isArchived, isMissing, titleOfThread } from '#lib/threads/unlistedThreads.svelte.ts';
import type { PageAction } from '../menus/pageAction.ts';

/** What can be done with the conversation that the page shows. Read while the page is drawn. */
export function threadPageActions(
  threadId: string,
  url: { pathname: string; search: string },
): PageAction[] {
  if (isMissing(threadId)) return [];
  const thread = { id: threadId, title: titleOfThread(threadId) ?? null };
  const archived = isArchived(threadId);
  const simple = chatViewMode(new URLSearchParams(url.search).get('view')) === 'simple';
  return [
    { label: t('sidebar.newThread'), icon: icons.create, href: startHref(null) },
    {
      label: t(simple ? 'chat.viewDetailed' : 'chat.viewSimple'),
      icon: icons.viewDense,
      href: chatViewHref(url, simple ? 'detailed' : 'simple'),
    },
    {
      label: t('threadDetails.title'),
      icon: icons.info,
      // The focus stays, to come back here when the details close.
      run: () => void goto(threadDetailsHref(threadId, true, url), { reset: false }),
    },
    {
      label: t('contextMenu.rename'),
      icon: icons.rename,
      run: () => threadActions.rename(thread),
    },
    {
      label: t(archived ? 'contextMenu.unarchive' : 'contextMenu.archive'),
      icon: icons.archive,
      run: () => threadActions.archive({ id: threadId, archived: !archived }),
    },
    {
      label: t('contextMenu.delete'),
      icon: icons.delete,
      danger: true,
      run: () => threadActions.remove(thread),
    },
  ];
}
