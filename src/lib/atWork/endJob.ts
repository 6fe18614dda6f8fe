import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';

/** Asks an agent to stop, or ends it at once. Its state changes when it has ended. */
export async function endJob(how: 'agent:stop' | 'agent:kill', agentId: string): Promise<void> {
  if (!hasBridge()) return;
  try {
    await getBridge().invoke(how, { agentId });
  } catch (failure) {
    // The agent still stands there as it is, with its buttons.
    console.warn('[agents] an agent could not be ended', failure);
  }
}
