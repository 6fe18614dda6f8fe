import type { HeardRunEvent } from '../access/bridgeEvents.ts';
import { getBridge } from '../access/getBridge.ts';

/** An event of an agent with everything about it in one record. */
export interface AgentEvent extends HeardRunEvent {
  agentId: string;
  payload: Record<string, unknown>;
}

/** Hands over every event of every followed run; gives the unsubscribe. */
export function onAgentEvents(callback: (event: AgentEvent) => void): () => void {
  return getBridge().on('agent:event', ({ agentId, event }) =>
    callback({ agentId, ...event, payload: event.payload ?? {} }),
  );
}

const ARTIFACT_CHANGES = new Set([
  'artifact.updated',
  'artifact.snapshot',
  'artifact.restored',
  'artifact.deleted',
  'artifact.pinned',
  'artifact.unpinned',
]);

/** The same for what agents do to artefacts. */
export function onArtifactEvents(callback: (event: AgentEvent) => void): () => void {
  return onAgentEvents((event) => {
    if (ARTIFACT_CHANGES.has(event.eventType)) callback(event);
  });
}
