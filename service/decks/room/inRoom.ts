import { once } from 'node:events';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { reachable } from '../../artifacts/assets.ts';
import { artifactsMadeIn } from '../../artifacts/threadArtifacts.ts';
import { iso } from '../../common/clock.ts';
import { nameOf } from '../../settings/profile.ts';
import { takeDeckSeat, type DeckSeat } from './deckSeat.ts';

/** An agent comes into the room of a deck for one call. */
export async function inRoom(
  { service, run, stepId, stopped }: ActingCall,
  id: string,
  act: (seat: DeckSeat, canWrite: boolean) => ToolResult | Promise<ToolResult>,
  { reads = false, begins = false } = {},
): Promise<ToolResult> {
  // What a room stores must not depend on what the run does at the same time.
  await undefined;
  const titled = artifactsMadeIn(service, run).find(
    (one) => one.title === id && one.kind === 'dvp',
  );
  const found = reachable(service, run.accountId, titled?.id ?? id);
  if (found?.artifact.kind !== 'dvp') return { ok: false, output: 'There is no such deck.' };
  const { canWrite } = found.access;
  const writing = {
    run: run.id,
    call: stepId,
    by: nameOf(service, run.accountId)?.name ?? '',
    at: iso(service.clock.now()),
    begins,
  };
  const mayStay = () =>
    reachable(service, run.accountId, found.artifact.id)?.access.canWrite === canWrite;
  const seat = takeDeckSeat(service, found, reads || !canWrite ? undefined : writing, mayStay);
  if (!seat) return { ok: false, output: 'It cannot be opened right now.' };
  try {
    const result = await act(seat, canWrite);
    // A service that ends closes its rooms first. The next start goes on with the call.
    if (service.stopping.aborted && !stopped.aborted) await once(stopped, 'abort');
    return result;
  } finally {
    seat.leave();
  }
}
