import { toast } from '@dovrane/ui';
import { goto } from '$app/navigation';
import { startDraftKey } from '#lib/bridge/channels/draftKeys.ts';
import { startHref } from '#lib/core/routes/threads.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { knownAway, tellArchived } from '../changeThreads.ts';
import { isArchived } from '../unlistedThreads.svelte.ts';
import { pageDrafts } from './pageDrafts.ts';

/**
 * Leaves the page of a thread that was archived or deleted. Whoever did that in another window, or on
 * another device, is told, and keeps the words that they had not sent. What is said stays until it is read.
 */
export async function leaveThread(threadId: string): Promise<void> {
  if (!knownAway.has(threadId)) {
    knownAway.add(threadId);
    if (isArchived(threadId)) tellArchived([threadId], true);
    else tellDeleted(pageDrafts.moveWords(threadId, startDraftKey(null)));
  }
  // Going back would only lead here again.
  await goto(startHref(null), { replace: true });
}

function tellDeleted(hadWords: boolean): void {
  const detail = hadWords ? translate('chat.notice.wordsKept') : undefined;
  toast(translate('chat.notice.threadWithdrawn'), 'info', undefined, { detail, sticky: true });
}
