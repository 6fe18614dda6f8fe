import { once } from 'node:events';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { filesOfArtifact, type Artifact } from '../../artifacts/artifacts.ts';
import { reachable } from '../../artifacts/assets.ts';
import { artifactsMadeIn } from '../../artifacts/threadArtifacts.ts';
import { iso } from '../../common/clock.ts';
import { readContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';
import { nameOf } from '../../settings/profile.ts';
import { isLaidOut, placeLeft } from '../laidOut/placeLeft.ts';
import { openStored } from '../openStored.ts';
import { takeDeckSeat, type DeckSeat } from './deckSeat.ts';

/** An agent comes into the room of a deck for one call. */
export async function inRoom(
  call: ActingCall,
  id: string,
  act: (seat: DeckSeat, canWrite: boolean) => ToolResult | Promise<ToolResult>,
  { reads = false, begins = false } = {},
): Promise<ToolResult> {
  const { service, run, stepId, stopped } = call;
  // What a room stores must not depend on what the run does at the same time.
  await undefined;
  const titled = artifactsMadeIn(service, run).find(
    (one) => one.title === id && one.kind === 'dvp',
  );
  const found = reachable(service, run.accountId, titled?.id ?? id);
  if (found?.artifact.kind !== 'dvp') return { ok: false, output: 'There is no such deck.' };
  const { canWrite } = found.access;
  if (isLaidOut(service, found.artifact)) {
    if (found.artifact.writing === 'building') return { ok: false, output: STILL_LAID_OUT };
    if (reads || !canWrite) return readLaidOut(service, found.artifact, (seat) => act(seat, false));
    await placeLeft(call, found.artifact);
  }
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

const STILL_LAID_OUT = 'Its slides are still being laid out. Go on with design_slide.';

/** Nobody is in the room of slides that were never edited, and reading makes no deck of them. */
async function readLaidOut(
  service: Service,
  { id }: Artifact,
  act: (seat: DeckSeat) => ToolResult | Promise<ToolResult>,
): Promise<ToolResult> {
  const files = filesOfArtifact(service, id);
  const deck = await openStored(files, ({ sha256 }) => readContent(service, sha256));
  if (!deck) return { ok: false, output: 'It cannot be read.' };
  try {
    return await act({ deck, point() {}, isOver: () => false, leave() {} });
  } finally {
    deck.free();
  }
}
