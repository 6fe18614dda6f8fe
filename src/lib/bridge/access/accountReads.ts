import * as v from 'valibot';
import { getWebApiClient } from '../api/appClient.ts';
import { modelSlotsSchema } from '../api/modelSlots.ts';
import { sessionAnswerSchema } from '../api/sessionAnswer.ts';
import type { ApiClient } from '../api/webApiClient.ts';
import { noBridgeResult, type ReadResult } from '../failures/envelope.ts';
import { getBridge, hasBridge } from './getBridge.ts';
import { singleFlight } from './sharedRuns.ts';
import { createTunnel } from './tunnel.ts';

/**
 * Who is signed in, and from where live events go on. Whoever asks while it is being read shares
 * the request, so a page that starts sends one.
 */
export const accountRead = singleFlight(() => read('/v1/session', sessionAnswerSchema));

/** The models that a run may use. */
export const modelSlotsRead = singleFlight(() => read('/v1/llm/slots', modelSlotsSchema));

const notificationStatusSchema = v.object({ pending: v.number(), failed: v.number() });

/** How many notices are on their way, and how many could not be delivered. */
export const readNotificationStatus = () =>
  read('/v1/notifications/status', notificationStatusSchema);

async function read<Data>(
  path: string,
  schema: v.GenericSchema<unknown, Data>,
): Promise<ReadResult<Data>> {
  const client = serviceClient();
  if (!client) return noBridgeResult();
  const { err, res } = await client.get(path);
  if (err) return { err };
  const answer = v.safeParse(schema, res);
  if (answer.success) return { res: answer.output };
  return { err: { kind: 'server', message: v.summarize(answer.issues) } };
}

function serviceClient(): ApiClient | null {
  return getWebApiClient() ?? (hasBridge() ? createTunnel(getBridge()) : null);
}
