import * as v from 'valibot';
import { phoneSystem } from '#lib/bridge/device/phoneSystem.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import {
  CONNECTIONS_PATH,
  connectionsSchema,
  noConnectionsSchema,
  type ConnectionItems,
} from './microsoftConnectorRoutes.ts';

/**
 * The person's accounts elsewhere, from the sign-in that this page came from; null in the apps, which
 * came from none, and when nobody answers.
 */
export async function readConnectionItems(
  fetch: typeof globalThis.fetch,
): Promise<ConnectionItems | null> {
  if (!isWebOrMobile || phoneSystem()) return null;
  try {
    const answer = await fetch(CONNECTIONS_PATH, { headers: { Accept: 'application/json' } });
    const body: unknown = await answer.json().catch(() => null);
    const read = v.safeParse(connectionsSchema, body);
    if (answer.ok && read.success) return read.output;
    return v.parse(noConnectionsSchema, Object(body));
  } catch {
    // Without a network the settings say that the connections cannot be read.
    return null;
  }
}
