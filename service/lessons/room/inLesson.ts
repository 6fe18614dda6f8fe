import { once } from 'node:events';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { reachable } from '../../artifacts/assets.ts';
import { iso } from '../../common/clock.ts';
import { nameOf } from '../../settings/profile.ts';
import { findLesson } from '../findLesson.ts';
import { takeLessonSeat, type LessonSeat } from './lessonSeat.ts';

/** An agent comes into the room of a lesson for one call: to write there, or only to read. */
export async function inLesson(
  call: ActingCall,
  id: string,
  { reads = false }: { reads?: boolean },
  act: (seat: LessonSeat, artifactId: string) => ToolResult | Promise<ToolResult>,
): Promise<ToolResult> {
  const { service, run, stepId, stopped } = call;
  // What a room stores must not depend on what the run does at the same time.
  await undefined;
  const artifactId = findLesson(call, id)?.artifact.id ?? '';
  const found = reachable(service, run.accountId, artifactId);
  if (!found) return { ok: false, output: 'There is no such lesson.' };
  if (!reads && !found.access.canWrite)
    return { ok: false, output: 'The person may only read it.' };
  // What the same run has just written into its file stands in the room then.
  for (const { storeWriting } of service.handedIn) storeWriting?.(service, artifactId);
  const writing = {
    run: run.id,
    call: stepId,
    by: nameOf(service, run.accountId)?.name ?? '',
    at: iso(service.clock.now()),
  };
  const mayStay = () => reachable(service, run.accountId, artifactId)?.access.canWrite === true;
  const seat = takeLessonSeat(service, found, reads ? undefined : writing, mayStay);
  if (!seat) return { ok: false, output: 'It cannot be opened right now.' };
  try {
    const result = await act(seat, artifactId);
    // A service that ends closes its rooms first. The next start goes on with the call.
    if (service.stopping.aborted && !stopped.aborted) await once(stopped, 'abort');
    return result;
  } finally {
    seat.leave();
  }
}
