/*
 * Finds an open interrupt with two requests in sequence: the thread's runs, then the interrupts of
 * the first run whose status is active. Both pass through read, which checks the body against a
 * schema and yields undefined for a refusal or a mismatch, so null means either that nothing waits
 * or that it could not be learned.
 */
import * as v from 'valibot';
import { fillAddress } from '#lib/bridge/channels/address.ts';
import { fetchJson } from '#lib/bridge/loads/fetchText.ts';
import { isUuidLike } from '#lib/bridge/wire/identifiers.ts';
import { isActiveRunStatus } from '#lib/bridge/wire/runStatus.ts';
import { pathWithQuery, threadPath } from './threadPaths.ts';

export interface PendingInterrupt {
  threadId: string;
  runId: string;
  interruptId: string;
  payload: Record<string, unknown>;
}

const runsSchema = v.array(v.object({ id: v.string(), status: v.string() }));
const interruptsSchema = v.object({
  interrupts: v.array(
    v.object({ interruptId: v.string(), payload: v.record(v.string(), v.unknown()) }),
  ),
});

/** The question that a thread's run waits on, for pages that follow no run. Never rejects. */
export async function findPendingInterrupt(
  fetch: typeof globalThis.fetch,
  threadId: string,
): Promise<PendingInterrupt | null> {
  if (!isUuidLike(threadId)) return null;
  const { path } = threadPath(threadId);
  // An active run beyond the first 20 listed is not found.
  const runs = await read(
    fetch,
    pathWithQuery({ path: `${path}/runs`, query: { start: 0, limit: 20 } }),
    runsSchema,
  );
  const runId = runs?.find(({ id, status }) => id !== '' && isActiveRunStatus(status))?.id;
  if (runId === undefined) return null;
  const address = fillAddress('/v1/run/:runId/interrupts', { runId });
  const found = (await read(fetch, address, interruptsSchema))?.interrupts[0];
  // The schema drops keys it does not name, so the spread adds interruptId and payload and cannot
  // overwrite the two ids.
  return found ? { threadId, runId, ...found } : null;
}

async function read<Answer>(
  fetch: typeof globalThis.fetch,
  address: string,
  schema: v.GenericSchema<unknown, Answer>,
): Promise<Answer | undefined> {
  const answer = await fetchJson(fetch, address);
  // Neither schema accepts undefined, so a failed request ends like a malformed body. One bad
  // entry fails the whole list.
  const { success, output } = v.safeParse(schema, answer?.ok ? answer.body : undefined);
  return success ? output : undefined;
}
