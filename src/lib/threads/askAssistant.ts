import { goto } from '$app/navigation';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { NO_ROLE } from '#lib/bridge/channels/assistant.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';
import { threadHref } from '#lib/core/routes/threads.ts';
import { refreshProjectsAndThreads } from './projectsAndThreads.svelte.ts';
import { handOverFirstRequest } from './start/handOvers.ts';
import { openTitledThread, startThreadWithFirstRequest } from './start/startConversation.ts';
import { threadTitleFromRequest } from './start/threadTitleFromRequest.ts';

export interface AssistantOptions {
  /** What the message is about. */
  goalId?: string;
  /** Of the thread that is started where the person has no assistant. */
  title?: string;
}

/**
 * Sends a message to the person's assistant and opens the conversation that answers. For a person
 * without one, `request`, or else the message, starts an ordinary thread.
 */
export async function askAssistant(
  message: string,
  { goalId, title }: AssistantOptions = {},
  request: string = message,
): Promise<void> {
  if (!hasBridge()) return;
  const answer = await getBridge().invoke('assistant:chat', {
    message,
    ...(goalId !== undefined && { goalId }),
  });
  if (answer.ok) {
    void refreshProjectsAndThreads();
    await goto(threadHref(answer.data.dovrane.threadId));
    return;
  }
  const { error } = answer;
  if (error.kind !== 'conflict' || failureReason(error) !== NO_ROLE) {
    throw new Error(`assistant:chat refused: ${error.kind}`);
  }
  if (isChannelAvailable('thread:start')) {
    await startThreadWithFirstRequest(request, title === undefined ? {} : { title });
    return;
  }
  const threadId = await getBridge().invoke('thread:create', {});
  await openTitledThread(threadId, title ?? threadTitleFromRequest(request), () =>
    handOverFirstRequest(threadId, request),
  );
}
