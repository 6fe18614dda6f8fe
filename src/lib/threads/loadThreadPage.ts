import { preloadCodeFont } from '@dovrane/ui/styles/preloadFonts.ts';
import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import {
  depRunEvents,
  depThreadAgents,
  depThreadDetails,
  depThreadReminders,
} from '#lib/core/loadKeys.ts';
import { asksForDetails } from '#lib/core/routes/threads.ts';
import { readIfServed } from '#lib/loading/readIfServed.ts';
import type { SettledLoad } from '#lib/loading/settledLoad.ts';
import { tellLostPart } from '#lib/loading/tellLostPart.ts';
import { readRunEvents, runIdFromUrl, type RunChain } from '#lib/runs/readRunEvents.ts';
import { isSchedulerOpen } from './agents/openScheduler.svelte.ts';
import { bringConversationTexts } from './conversationTexts.ts';
import type { ReadDetails } from './details/details.ts';
import type { OpenDetails } from './details/openDetails.ts';
import { prepareWindow } from './workspace/preparedWindow.ts';
import { turnsOf } from './workspace/turnsInAddress.ts';

/** What stands beside a conversation. Null where this service has none of it; nothing fails the page. */
interface ThreadPageData {
  details: ReadDetails;
  /** Comes with its first opening; null while the details are closed. */
  detailsPanel: OpenDetails['detailsPanel'] | null;
  reminders: SettledLoad<unknown> | null;
  /** What the run told that the address names. */
  runChain: SettledLoad<RunChain> | null;
}

type Load = Pick<LoadEvent, 'url' | 'fetch' | 'depends' | 'untrack'>;

/** So many commands are shown in the details. */
const MOST_TASKS = 100;

export async function loadThreadPage(
  threadId: string,
  { url, fetch, depends, untrack }: Load,
): Promise<ThreadPageData> {
  depends(depThreadDetails(threadId), depThreadReminders(threadId));
  const runId = runIdFromUrl(url.searchParams);
  if (runId !== null) depends(depRunEvents(runId));
  const showsDetails = asksForDetails(url.searchParams);
  if (showsDetails) depends(depThreadAgents(threadId));
  await bridgeReady;
  untrack(() => prepareWindow(threadId, turnsOf(url)));
  preloadCodeFont();
  const bridge = loadBridge(fetch);
  const [tasks, reminders, runChain, opened] = await Promise.all([
    showsDetails || untrack(() => isSchedulerOpen(threadId))
      ? readIfServed(bridge, 'thread:tasks', (there) =>
          there.invoke('thread:tasks', { threadId, limit: MOST_TASKS }),
        )
      : null,
    readIfServed<unknown>(bridge, 'thread:waiting-reminders', (there) =>
      there.invoke('thread:waiting-reminders', { threadId }),
    ),
    readRunEvents(bridge ?? undefined, url.searchParams),
    showsDetails ? open(bridge, threadId, url) : null,
    bringConversationTexts(),
  ]);
  const { agents = null, files = null, artifacts = null, detailsPanel = null } = opened ?? {};
  return { details: { tasks, agents, files, artifacts }, detailsPanel, reminders, runChain };
}

async function open(bridge: RouteBridge | null, threadId: string, url: URL) {
  try {
    const { openDetails } = await import('./details/openDetails.ts');
    return await openDetails(bridge, threadId, url);
  } catch {
    await tellLostPart();
    return null;
  }
}
