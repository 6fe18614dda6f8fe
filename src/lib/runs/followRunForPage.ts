import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { textAt } from '#lib/bridge/runEvents/payload.ts';

interface Follower {
  /** The run has told more than its history held. */
  onStep: () => void;
  onEnd: () => void;
}

/** Runs that are shown apart from any conversation. */
const apart = new Set<string>();

export const isFollowedApart = (runId: string) => apart.has(runId);

/** From now on the bridge tells of a run that is shown apart. */
export async function attachApart(runId: string): Promise<void> {
  apart.add(runId);
  await getBridge().invoke('agent:attach', { runId });
}

/** Follows a run for as long as a page shows it; gives what ends that. */
export function followRunForPage(runId: string, { onStep, onEnd }: Follower): () => void {
  if (!hasBridge()) return () => {};
  const bridge = getBridge();
  const leave = [
    bridge.on('agent:event', ({ runId: told, event }) => {
      if (told !== runId) return;
      const { eventType, payload = {} } = event;
      const ended = eventType === 'step.update' && textAt(payload, 'status') !== 'running';
      if (ended || eventType === 'say.read') onStep();
    }),
    // What it told before anybody listened stands in its history alone.
    bridge.on('agent:followed', (followed) => {
      if (followed.runId === runId) onStep();
    }),
    bridge.on('agent:done', (done) => {
      if (done.runId === runId) onEnd();
    }),
  ];
  // A run that cannot be reached now is told of by the live events of the account.
  attachApart(runId).catch(() => {});
  return () => {
    for (const stop of leave) stop();
  };
}
