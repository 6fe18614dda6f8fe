import { createHash } from 'node:crypto';
import * as v from 'valibot';
import { generateRequestDetails, generateVAPIDKeys } from 'web-push';
import type { WirePushDevice } from '#lib/agenda/channels.ts';
import type { Account } from '../common/accounts.ts';
import { iso } from '../common/clock.ts';
import type { Migrations } from '../common/database.ts';
import { recordKind, type Stored } from '../common/records.ts';
import type { Service } from '../common/service.ts';

/** The keys prove to the push services of browsers that a message comes from here. */
export const pushMigrations: Migrations = {
  area: 'push',
  steps: ['CREATE TABLE push_keys (public_key TEXT NOT NULL, private_key TEXT NOT NULL) STRICT;'],
};

const keysRow = v.object({ publicKey: v.string(), privateKey: v.string() });

const deviceSchema = v.object({
  endpoint: v.string(),
  p256dh: v.string(),
  auth: v.string(),
  failing: v.optional(v.boolean(), false),
});
type PushDevice = Stored<v.InferOutput<typeof deviceSchema>>;

/** The browsers that show pushes to a person; a browser's id follows from its endpoint. */
export const pushDevices = recordKind('push-device', deviceSchema, () => [
  { type: 'settings.changed', data: { about: 'push' } },
]);

/** Made once a data folder: with other keys, all browsers would have to subscribe anew. */
export function pushKeys({ database: { sql, transaction } }: Service) {
  return transaction(() => {
    const known = sql.get`SELECT public_key AS publicKey, private_key AS privateKey FROM push_keys`;
    if (known) return v.parse(keysRow, known);
    const keys = generateVAPIDKeys();
    sql.run`INSERT INTO push_keys VALUES (${keys.publicKey}, ${keys.privateKey})`;
    return keys;
  });
}

export function deviceIdOf(endpoint: string): string {
  return createHash('sha256').update(endpoint).digest('hex').slice(0, 16);
}

/** The push services of the browsers, by the end of their host's name. */
const SERVICES = [
  ['googleapis.com', 'google'],
  ['mozilla.com', 'mozilla'],
  ['apple.com', 'apple'],
  ['windows.com', 'microsoft'],
] as const;

export function wireDevice({ id, createdAt, data }: PushDevice): WirePushDevice {
  const host = `.${new URL(data.endpoint).hostname}`;
  const service = SERVICES.find(([name]) => host.endsWith(`.${name}`))?.[1] ?? 'other';
  return { id, service, since: iso(createdAt), endpointHash: id, failing: data.failing };
}

/** What the push worker of the client shows. */
export interface PushMessage {
  title: string;
  body: string;
  tag: string;
  url?: string;
  id: string;
}

/** Pushes to every browser of a person; answers how many there are, and how many took it. */
export async function pushToAll(service: Service, account: Account, message: PushMessage) {
  const devices = pushDevices.all(service, account.id);
  const taken = await Promise.all(devices.map((device) => push(service, account, device, message)));
  return { devices: devices.length, taken: taken.filter(Boolean).length };
}

const GONE = new Set([404, 410]);
const TIMEOUT_MS = 10_000;
const DAY_SECONDS = 24 * 60 * 60;

async function push(
  service: Service,
  { id: accountId, email }: Account,
  { id, data }: PushDevice,
  message: PushMessage,
): Promise<boolean> {
  const status = await send(data, message, { ...pushKeys(service), subject: `mailto:${email}` });
  if (service.stopping.aborted) return false;
  const taken = status >= 200 && status < 300;
  if (GONE.has(status)) pushDevices.remove(service, accountId, id);
  else if (data.failing === taken) {
    pushDevices.change(service, accountId, id, (device) => ({ ...device, failing: !taken }));
  }
  return taken;
}

/** The answer's status; 0 when nobody answered. */
async function send(
  { endpoint, p256dh, auth }: PushDevice['data'],
  message: PushMessage,
  vapidDetails: { subject: string; publicKey: string; privateKey: string },
): Promise<number> {
  try {
    const { headers, body } = generateRequestDetails(
      { endpoint, keys: { p256dh, auth } },
      JSON.stringify(message),
      { vapidDetails, TTL: DAY_SECONDS },
    );
    const answer = await fetch(endpoint, {
      method: 'POST',
      headers: Object.fromEntries(
        Object.entries(headers).map(([name, value]) => [name, String(value)]),
      ),
      body: body && new Uint8Array(body),
      redirect: 'manual',
      signal: AbortSignal.timeout(TIMEOUT_MS),
    });
    await answer.body?.cancel();
    return answer.status;
  } catch {
    return 0;
  }
}
