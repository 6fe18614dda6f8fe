import * as v from 'valibot';
import type { ApiFailure } from '#lib/bridge/api/apiResult.ts';
import { getWebApiClient } from '#lib/bridge/api/appClient.ts';
import { parseRetryAfter } from '#lib/bridge/api/retryAfter.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import type { Engine } from '#lib/bridge/wire/engineVersions.ts';
import { checkEngineOutdated, engineHeader } from './engineHeader.ts';
import {
  createTicketBroker,
  type MintAnswer,
  type RoomGrant,
  type TicketBroker,
  type TicketProvider,
  type TicketRefused,
  type TicketSource,
} from './ticketBroker.ts';

type SignedTicket = (RoomGrant & { ticket: string }) | TicketRefused | null;

/** A ticket together with what it allows, for whoever reads and writes the files of an artefact. */
export function signedTicketFor(artifactId: string, engine?: Engine): Promise<SignedTicket> {
  return brokerFor(fetching, engine, fetchedTicket).signed(artifactId);
}

/** What the person may do in the room; null where nothing is shared. */
export async function webRoomGrant(
  artifactId: string,
  engine?: Engine,
): Promise<RoomGrant | TicketRefused | null> {
  return isRelayAvailable() ? webBroker(engine).grant(artifactId) : null;
}

export async function webSignedTicket(artifactId: string, engine?: Engine): Promise<SignedTicket> {
  return isRelayAvailable() ? webBroker(engine).signed(artifactId) : null;
}

export function webTicketProvider(artifactId: string, engine?: Engine): TicketProvider {
  return async () => (isRelayAvailable() ? webBroker(engine).ticket(artifactId) : null);
}

/** What was refused may be granted now: somebody has signed in anew, or the room has begun anew. */
export function forgetTickets(artifactId?: string): void {
  for (const broker of [...fetching.values(), ...calling.values()]) broker.forget(artifactId);
}

/** One broker an engine, for as long as the page lives. */
type Brokers = Map<Engine | undefined, TicketBroker>;
const fetching: Brokers = new Map();
const calling: Brokers = new Map();

const webBroker = (engine: Engine | undefined) => brokerFor(calling, engine, calledTicket);

function brokerFor(
  brokers: Brokers,
  engine: Engine | undefined,
  sourceOf: (engine: Engine | undefined) => TicketSource,
): TicketBroker {
  const known = brokers.get(engine);
  if (known) return known;
  const broker = createTicketBroker(sourceOf(engine));
  brokers.set(engine, broker);
  return broker;
}

function isRelayAvailable(): boolean {
  const isServed = typeof location !== 'undefined' && /^https?:$/.test(location.protocol);
  return isServed && createTokenStore().isSignedIn() && getWebApiClient() !== null;
}

const addressOf = (artifactId: string) =>
  `/v1/artifact/${encodeURIComponent(artifactId)}/sync-token`;

const optional = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.fallback(v.optional(schema), undefined);

const ticketSchema = v.object({
  ticket: v.pipe(v.string(), v.minLength(1)),
  wsBase: v.pipe(v.string(), v.minLength(1)),
  canWrite: v.fallback(v.boolean(), false),
  canComment: v.fallback(v.boolean(), false),
  ticketExpiresIn: optional(v.number()),
  doc: optional(v.string()),
  roomEpoch: optional(v.number()),
});

/** An answer without a ticket or a relay means that nothing is shared. */
function answerOf(body: unknown): MintAnswer {
  const read = v.safeParse(ticketSchema, body);
  if (!read.success) return { noRelay: true };
  const { ticketExpiresIn, doc, roomEpoch, ...ticket } = read.output;
  return {
    ok: {
      ...ticket,
      ...(ticketExpiresIn !== undefined && { ticketExpiresIn }),
      ...(doc !== undefined && { doc }),
      ...(roomEpoch !== undefined && { roomEpoch }),
    },
  };
}

export function fetchedTicket(
  engine: Engine | undefined,
  fetch: typeof globalThis.fetch = credentialedFetch,
): TicketSource {
  return async (artifactId) => {
    const answer = await fetch(addressOf(artifactId), { headers: engineHeader(engine) });
    const { status } = answer;
    const body: unknown = await answer.json().catch(() => undefined);
    if (answer.ok) return answerOf(body);
    if (status === 400) {
      return { final: checkEngineOutdated(status, body) ? 'engine-outdated' : 'rejected' };
    }
    if (status === 404 || status === 410) return { final: 'absent' };
    if (status === 401) return { final: 'unauthorized' };
    if (status === 403) return { final: 'forbidden' };
    const wait = status === 429 ? parseRetryAfter(answer.headers.get('Retry-After')) : null;
    return { retry: wait === null ? {} : { retryAfterMs: wait } };
  };
}

export function calledTicket(engine: Engine | undefined): TicketSource {
  return async (artifactId) => {
    const options = { extraHeaders: engineHeader(engine), maxAttempts: 1 };
    const answer = await getWebApiClient()?.get(addressOf(artifactId), options);
    if (!answer) return { noRelay: true };
    return answer.err ? refusalOf(answer.err) : answerOf(answer.res);
  };
}

function refusalOf({ kind, details, retryAfterSeconds, status }: ApiFailure): MintAnswer {
  switch (kind) {
    case 'validation':
      return { final: checkEngineOutdated(400, details) ? 'engine-outdated' : 'rejected' };
    case 'not_found':
    case 'gone':
      return { final: 'absent' };
    case 'unauthorized':
      console.warn('[collab] sync-token refused — editing stays local, changes are not shared');
      return { final: 'unauthorized' };
    case 'sign_in_failed':
      return { final: 'unauthorized' };
    case 'forbidden':
      return { final: 'forbidden' };
    case 'payment_required':
    case 'conflict':
    case 'precondition_failed':
    case 'client_too_old':
      return { final: 'rejected' };
    case 'not_configured':
      return { noRelay: true };
    case 'rate_limited':
      return {
        retry: retryAfterSeconds === undefined ? {} : { retryAfterMs: retryAfterSeconds * 1000 },
      };
    case 'server':
      return status === 410 ? { final: 'absent' } : { retry: {} };
    default:
      return { retry: {} };
  }
}

export const credentialedFetch: typeof fetch = (address, options) =>
  fetch(address, { ...options, headers: new Headers(options?.headers), credentials: 'include' });

export const sameOriginFetch: typeof fetch = (address, options) =>
  fetch(address, {
    ...options,
    headers: new Headers(options?.headers),
    credentials: 'same-origin',
  });

/** The session has ended, or the person may no longer read this. */
export class SessionExpiredError extends Error {
  override name = 'SessionExpiredError';

  constructor(message = "Ta session a expiré ou tu n'as pas accès à ce contenu.") {
    super(message);
  }
}
