import { once } from 'node:events';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { reachable, type Reachable } from '../../artifacts/assets.ts';
import { takePageSeat, type PageSeat } from './pageSeat.ts';

/** Comes into the room for one call. */
export async function inRoom(
  { service, run, stopped }: ActingCall,
  id: string,
  act: (seat: PageSeat, found: Reachable) => ToolResult | Promise<ToolResult>,
): Promise<ToolResult> {
  // What a room stores must not depend on what the run does at the same time.
  await undefined;
  const found = reachable(service, run.accountId, id);
  if (found?.artifact.kind !== 'html') return fail('There is no such web page.');
  const { canWrite } = found.access;
  const mayStay = () => reachable(service, run.accountId, id)?.access.canWrite === canWrite;
  const seat = takePageSeat(service, found, run, mayStay);
  if (!seat) return fail('It cannot be opened right now.');
  try {
    const result = await act(seat, found);
    // A service that ends closes its rooms first. The next start goes on with the call.
    if (service.stopping.aborted && !stopped.aborted) await once(stopped, 'abort');
    return result;
  } finally {
    seat.leave();
  }
}

export const fail = (output: string): ToolResult => ({ ok: false, output });
