import type { LoadEvent } from '@sveltejs/kit';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { ThreadAgent } from '#lib/bridge/channels/threadAgents.ts';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { FileArtifacts } from '#lib/artifacts/channels.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { readIfServed } from '#lib/loading/readIfServed.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depArtifact, depThreadAgents } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { loadFailureOf, type LoadFailure } from '#lib/loading/loadFailure.ts';
import { shareInflightGets } from '#lib/loading/shareInflightGets.ts';
import { agentTexts } from './agentTexts.ts';
import { detailsTexts } from './detailsTexts.ts';

/** The helpers of a conversation's agent; none when they could not be read. */
export interface AgentsLayoutData {
  agents: readonly ThreadAgent[];
  agentsFailure: LoadFailure | null;
  /** The files of the conversation that are artefacts too. */
  fileArtifacts: FileArtifacts['items'];
  /** Null when nobody knows. */
  unfinishedArtefacts: FileArtifacts['unfinished'] | null;
}

export async function loadAgentsLayout(
  threadId: string,
  { fetch, depends }: Pick<LoadEvent, 'fetch' | 'depends'>,
): Promise<AgentsLayoutData> {
  depends(depThreadAgents(threadId));
  await Promise.all([bridgeReady, bringTexts(agentTexts, detailsTexts)]);
  const bridge = loadBridge(shareInflightGets(fetch));
  const [agents, made] = await Promise.all([
    readAgents(bridge, threadId),
    readIfServed(bridge, 'thread:fileArtifacts', (there) =>
      there.invoke('thread:fileArtifacts', { threadId }),
    ),
  ]);
  const { items = [], unfinished = null } = made?.ok ? made.value : {};
  for (const { artifactId } of unfinished ?? []) depends(depArtifact(bareArtifactId(artifactId)));
  return { ...agents, fileArtifacts: items, unfinishedArtefacts: unfinished };
}

async function readAgents(
  bridge: RouteBridge | null,
  threadId: string,
): Promise<Pick<AgentsLayoutData, 'agents' | 'agentsFailure'>> {
  if (!bridge || !isChannelAvailable('thread:agents')) return { agents: [], agentsFailure: null };
  try {
    const { agents } = await bridge.invoke('thread:agents', { threadId });
    return { agents, agentsFailure: null };
  } catch (failure) {
    return { agents: [], agentsFailure: loadFailureOf(failure) };
  }
}
