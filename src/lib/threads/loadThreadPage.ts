import type { LoadEvent } from '@sveltejs/kit';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depRunEvents, depThreadDetails, depThreadReminders } from '#lib/core/loadKeys.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import { readRunEvents, runIdFromUrl, type RunChain } from '#lib/runs/readRunEvents.ts';
import { bringConversationTexts } from './conversationTexts.ts';
import { prepareWindow } from './workspace/preparedWindow.ts';
import { turnsOf } from './workspace/turnsInAddress.ts';

/** What stands beside a conversation. Null where this service has none of it; nothing fails the page. */
interface ThreadPageData {
  details: { tasks: SettledLoad<unknown> | null };
  reminders: SettledLoad<unknown> | null;
  /** What the run told that the address names. */
  runChain: SettledLoad<RunChain> | null;
}

type Load = Pick<LoadEvent, 'url' | 'fetch' | 'depends' | 'untrack'>;

export async function loadThreadPage(
  threadId: string,
  { url, fetch, depends, untrack }: Load,
): Promise<ThreadPageData> {
  depends(depThreadDetails(threadId), depThreadReminders(threadId));
  const runId = runIdFromUrl(url.searchParams);
  if (runId !== null) depends(depRunEvents(runId));
  await bridgeReady;
  untrack(() => prepareWindow(threadId, turnsOf(url)));
  const bridge = loadBridge(fetch);
  const [tasks, reminders, runChain] = await Promise.all([
    ask(bridge, 'thread:tasks', threadId),
    ask(bridge, 'thread:waiting-reminders', threadId),
    readRunEvents(bridge ?? undefined, url.searchParams),
    bringConversationTexts(),
  ]);
  return { details: { tasks }, reminders, runChain };
}

async function ask(bridge: RouteBridge | null, channel: string, threadId: string) {
  if (!bridge || !isChannelAvailable(channel)) return null;
  return settleLoad(bridge.invoke(channel, { threadId }));
}
