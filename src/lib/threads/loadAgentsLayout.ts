import type { LoadEvent } from '@sveltejs/kit';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { ThreadAgent } from '#lib/bridge/channels/threadAgents.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depThreadAgents } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { loadFailureOf, type LoadFailure } from '#lib/loading/loadFailure.ts';
import { shareInflightGets } from '#lib/loading/shareInflightGets.ts';
import { agentTexts } from './agentTexts.ts';
import { detailsTexts } from './detailsTexts.ts';

/** The helpers of a conversation's agent; none when they could not be read. */
export interface AgentsLayoutData {
  agents: readonly ThreadAgent[];
  agentsFailure: LoadFailure | null;
}

export async function loadAgentsLayout(
  threadId: string,
  { fetch, depends }: Pick<LoadEvent, 'fetch' | 'depends'>,
): Promise<AgentsLayoutData> {
  depends(depThreadAgents(threadId));
  await Promise.all([bridgeReady, bringTexts(agentTexts, detailsTexts)]);
  const bridge = loadBridge(shareInflightGets(fetch));
  if (!bridge || !isChannelAvailable('thread:agents')) return { agents: [], agentsFailure: null };
  try {
    const { agents } = await bridge.invoke('thread:agents', { threadId });
    return { agents, agentsFailure: null };
  } catch (failure) {
    return { agents: [], agentsFailure: loadFailureOf(failure) };
  }
}
