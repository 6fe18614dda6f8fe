import * as v from 'valibot';
import { unmarked } from '#lib/core/unmarked.ts';
import type { Service } from '../common/service.ts';
import { guardedRequest, type Connection } from '../common/guardedRequest.ts';
import { lookAgain } from '../common/lookAgain.ts';
import type { Seal } from '../settings/seal.ts';
import { itemHref } from './followRuns.ts';

const LONGEST_MS = 10_000;
/** In milliseconds, before the second try and the third one. */
const PAUSES = [60_000, 10 * 60_000];

const hookRow = v.object({
  id: v.string(),
  taskId: v.string(),
  outcome: v.string(),
  name: v.string(),
  url: v.nullable(v.string()),
  token: v.nullable(v.string()),
  origin: v.nullable(v.string()),
  tries: v.number(),
  result: v.nullable(
    v.pipe(
      v.string(),
      v.parseJson(),
      v.object({ itemId: v.string(), title: v.string(), summary: v.string() }),
    ),
  ),
});

/** Tells the addresses that people have set for their tasks how a run went. What waits outlives a restart. */
export const openWebhooks = (service: Service, seal: Seal): { stop(): void } =>
  lookAgain(async () => {
    while (!service.stopping.aborted && (await sendNext(service, seal)));
  }, 'An address could not be told of a planned run:');

/** Makes the next try that is due; false when there is none. */
export async function sendNext(
  service: Service,
  seal: Seal,
  connection?: Connection,
): Promise<boolean> {
  const { sql } = service.database;
  const now = service.clock.now();
  const row = sql.get`SELECT scheduled_runs.id, task_id AS taskId, outcome, name, webhook_url AS url,
      webhook_token AS token, webhook_origin AS origin, hook_tries AS tries, result
    FROM scheduled_runs JOIN scheduled_tasks ON scheduled_tasks.id = task_id
    WHERE hook_at <= ${now} ORDER BY hook_at LIMIT 1`;
  if (!row) return false;
  const { id, taskId, outcome, name, url, token, origin, tries, result } = v.parse(hookRow, row);
  // Written down before it is sent: an address that ends the service is not asked for ever.
  const pause = PAUSES[tries];
  sql.run`UPDATE scheduled_runs SET hook_tries = ${tries + 1},
    hook_at = ${pause === undefined ? null : now + pause} WHERE id = ${id}`;
  const told = {
    outcome,
    title: result?.title ?? name,
    summary: unmarked(result?.summary ?? ''),
    url: result ? `${origin ?? ''}${itemHref(result.itemId, taskId)}` : null,
  };
  const isTold = url === null || (await send(url, token && seal.open(token), told, connection));
  if (isTold) sql.run`UPDATE scheduled_runs SET hook_at = NULL WHERE id = ${id}`;
  return true;
}

async function send(
  url: string,
  token: string | null,
  told: object,
  connection: Connection | undefined,
): Promise<boolean> {
  try {
    const reached = await guardedRequest(url, {
      method: 'POST',
      headers: {
        'content-type': 'application/json',
        ...(token !== null && { authorization: `Bearer ${token}` }),
      },
      body: Buffer.from(JSON.stringify(told)),
      signal: AbortSignal.timeout(LONGEST_MS),
      mostRedirects: 0,
      connection,
    });
    if (!reached.ok) return false;
    reached.answer.destroy();
    const { statusCode = 0 } = reached.answer;
    return statusCode >= 200 && statusCode < 300;
  } catch {
    // Nobody answers there at the moment: the next try comes.
    return false;
  }
}
