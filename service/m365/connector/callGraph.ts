import { setTimeout as pause } from 'node:timers/promises';
import * as v from 'valibot';
import type { MicrosoftResource } from '#lib/m365/channels.ts';
import { accessToken, hasResource, TIMEOUT_MS } from './connections.ts';
import type { Connector } from './connector.ts';
import { refusedBy, refusedFor, type Refused } from './refusals.ts';

const UPLOAD_TIMEOUT_MS = 5 * 60_000;

export interface GraphCall {
  method?: 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE';
  /** Below the address of the API, or a whole address that it gave. */
  path: string;
  headers?: Record<string, string>;
  json?: unknown;
  bytes?: Uint8Array<ArrayBuffer>;
  /** What the person must have let us use; files, if nothing else is said. */
  needs?: MicrosoftResource;
  /** The answer is no JSON. */
  takes?: 'bytes';
}

interface Answered {
  ok: true;
  /** The JSON, or the bytes where these were asked for; undefined for an answer without a body. */
  body: unknown;
  /** Where an answer sends us on to. */
  location: string | null;
}

/**
 * Asks the file API for a person. While it wants to be left alone nothing is sent: whoever asks hears
 * how long that takes.
 */
export async function callGraph(
  connector: Connector,
  accountId: string,
  call: GraphCall,
): Promise<Answered | Refused> {
  const rest = restOf(connector, accountId);
  if (rest > 0) return refusedFor('throttled', Math.ceil(rest / 1000));
  const access = await accessToken(connector, accountId);
  if (!access.ok) return access;
  if (!hasResource(connector, accountId, call.needs ?? 'files')) return refusedFor('not_connected');
  const answer = await send(connector, call, access.token);
  if (answer.ok || answer.reason !== 'reconnect') return noteRest(connector, accountId, answer);
  // The token was taken back before its time.
  const renewed = await accessToken(connector, accountId, access.token);
  if (!renewed.ok) return renewed;
  return noteRest(connector, accountId, await send(connector, call, renewed.token));
}

/** An id as a part of a path. One that would lead out of it names nothing. */
export const pathPart = (id: string) => (/^\.\.?$/.test(id) ? '-' : encodeURIComponent(id));

/** Asks in the same way, and reads an answer whose form is known. */
export async function readGraph<Read>(
  connector: Connector,
  accountId: string,
  call: GraphCall,
  schema: v.GenericSchema<unknown, Read>,
): Promise<{ ok: true; read: Read } | Refused> {
  const answer = await callGraph(connector, accountId, call);
  if (!answer.ok) return answer;
  const { success, output } = v.safeParse(schema, answer.body);
  return success ? { ok: true, read: output } : refusedFor('unavailable');
}

async function send(
  { server }: Connector,
  { method = 'GET', path, headers, json, bytes, takes }: GraphCall,
  token: string,
): Promise<Answered | Refused> {
  try {
    const answer = await server.fetch(path.startsWith('/') ? server.api + path : path, {
      method,
      headers: {
        Authorization: `Bearer ${token}`,
        ...(json !== undefined && { 'Content-Type': 'application/json' }),
        ...headers,
      },
      body: bytes ?? (json === undefined ? null : JSON.stringify(json)),
      // A file's own address must not see the token.
      redirect: 'manual',
      signal: AbortSignal.timeout(bytes ? UPLOAD_TIMEOUT_MS : TIMEOUT_MS),
    });
    if (answer.ok && takes === 'bytes') {
      return { ok: true, body: new Uint8Array(await answer.arrayBuffer()), location: null };
    }
    const text = await answer.text();
    const body: unknown = text === '' ? undefined : JSON.parse(text);
    const retryAfter = answer.headers.get('Retry-After') ?? undefined;
    const refused = refusedBy({ status: answer.status, retryAfter, body });
    return refused ?? { ok: true, body, location: answer.headers.get('Location') };
  } catch {
    // No network, too slow, or no answer that can be read.
    return refusedFor('unavailable');
  }
}

function noteRest<Result extends Answered | Refused>(
  connector: Connector,
  accountId: string,
  answer: Result,
): Result {
  if (!answer.ok && answer.reason === 'throttled') {
    askedToRest(connector, accountId, answer.retryAfterSeconds ?? 0);
  }
  return answer;
}

export function askedToRest({ service, rests }: Connector, accountId: string, seconds: number) {
  const until = service.clock.now() + seconds * 1000;
  rests.set(accountId, Math.max(until, rests.get(accountId) ?? 0));
}

/** In milliseconds; 0 when the other side can be asked. */
export function restOf({ service, rests }: Connector, accountId: string): number {
  return Math.max(0, (rests.get(accountId) ?? 0) - service.clock.now());
}

/** Until the other side can be asked again; rejects when the service stops. */
export async function sitOutRest(connector: Connector, accountId: string): Promise<void> {
  // In short waits: somebody may move the clock meanwhile.
  for (let rest = restOf(connector, accountId); rest > 0; rest = restOf(connector, accountId)) {
    await pause(Math.min(rest, 250), undefined, { signal: connector.service.stopping });
  }
}
