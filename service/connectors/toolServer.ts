import { lookup } from 'node:dns/promises';
import { setTimeout } from 'node:timers/promises';
import * as v from 'valibot';
import { isEventStreamType, readSseStream } from '#lib/bridge/live/frames.ts';
import type { StandingFault } from '#lib/bridge/wire/connectors.ts';
import { MEGABYTE, readBytes } from '../common/body.ts';
import { isPublicAddress } from '../common/publicAddress.ts';

export interface Access {
  address: string;
  key: string | null;
}

type Failure = { ok: false; why: StandingFault } | { ok: false; why: 'refused'; says: string };
export type Told<Result> = { ok: true; result: Result } | Failure;

/** A server that speaks the Model Context Protocol over HTTP. */
export interface ToolServer {
  /** What it calls itself. */
  name(): Promise<Told<string>>;
  request(method: string, params: object, signal: AbortSignal): Promise<Told<unknown>>;
  /** Tells it that nobody comes back. */
  end(): void;
}

/** It also speaks the versions before; they have dates for names. */
const VERSION = '2025-11-25';
const BEGIN_MS = 15_000;
const MOST_REDIRECTS = 3;
const MOST_BYTES = 8 * MEGABYTE;
/** Before it is asked for the rest of an answer, unless it says when. */
const RETURN_MS = 1_000;
const SOONEST_MS = 100;

interface Session {
  id: string | null;
  version: string;
  name: string;
}

interface Sent {
  method?: 'GET' | 'DELETE';
  session?: Session | undefined;
  message?: object;
  /** The last event that was heard of an answer, to hear those after it. */
  after?: string;
}

const messageSchema = v.object({
  id: v.nullish(v.union([v.string(), v.number()])),
  method: v.optional(v.string()),
  result: v.optional(v.unknown()),
  error: v.optional(v.object({ message: v.fallback(v.string(), '') })),
});
type Message = v.InferOutput<typeof messageSchema>;

const begunSchema = v.object({
  protocolVersion: v.pipe(v.string(), v.maxValue(VERSION)),
  serverInfo: v.object({ name: v.string(), title: v.optional(v.string()) }),
});

export function openToolServer(access: Access): ToolServer {
  let session: Promise<Told<Session>> | undefined;
  let asked = 0;

  const open = async () => {
    session ??= begin(access).catch(failureOf);
    const begun = await session;
    if (!begun.ok) session = undefined;
    return begun;
  };

  return {
    async name() {
      const begun = await open();
      return begun.ok ? { ok: true, result: begun.result.name } : begun;
    },
    async request(method, params, signal) {
      for (let tries = 1; ; tries += 1) {
        const begun = await open();
        if (!begun.ok) return begun;
        asked += 1;
        const question = { id: asked, method, params };
        const told = await exchange(access, question, signal, begun.result).catch(failureOf);
        // Once it was started anew, it knows nothing of us.
        const isForgotten = 'status' in told && (told.status === 404 || told.status === 400);
        if (!isForgotten || begun.result.id === null || tries > 1) return told;
        session = undefined;
      }
    },
    end() {
      const ended = session;
      session = undefined;
      void ended?.then((begun) => {
        if (begun.ok && begun.result.id !== null) {
          return tell(access, { method: 'DELETE', session: begun.result });
        }
        return undefined;
      });
    },
  };
}

async function begin(access: Access): Promise<Told<Session>> {
  const signal = AbortSignal.timeout(BEGIN_MS);
  const clientInfo = { name: 'dovrane', title: 'Dovrane', version: '1' };
  const params = { protocolVersion: VERSION, capabilities: {}, clientInfo };
  const told = await exchange(access, { id: 0, method: 'initialize', params }, signal);
  if (!told.ok && told.why !== 'refused') return told;
  const begun = v.safeParse(begunSchema, told.ok && told.result);
  if (!begun.success) return { ok: false, why: 'noTools' };
  const { protocolVersion: version, serverInfo } = begun.output;
  const session = { id: told.sessionId, version, name: serverInfo.title ?? serverInfo.name };
  await tell(access, { session, message: { method: 'notifications/initialized' } });
  return { ok: true, result: session };
}

interface Question {
  id: number;
  method: string;
  params: object;
}

/** Asks, and hears the answer to its end. */
async function exchange(
  access: Access,
  question: Question,
  signal: AbortSignal,
  session?: Session,
): Promise<Told<unknown> & { status: number; sessionId: string | null }> {
  const { id: requestId } = question;
  const callOff = () => {
    void tell(access, { session, message: { method: CANCELLED, params: { requestId } } });
  };
  if (session) signal.addEventListener('abort', callOff);
  try {
    let response = await send(access, { session, message: question }, signal);
    const { status, headers } = response;
    const about = { status, sessionId: headers.get('mcp-session-id') };
    if (status === 401 || status === 403) return { ok: false, why: 'keyRefused', ...about };
    let last: string | undefined;
    for (;;) {
      const heard = await hear(response, access, signal, (message) => {
        if (message.method === undefined) return message.id === requestId;
        if (message.id != null) void answer(access, session, message);
        return false;
      });
      const { error, result } = heard.message ?? {};
      if (error) return { ok: false, why: 'refused', says: error.message, ...about };
      if (heard.message) return { ok: true, result, ...about };
      last = heard.last ?? last;
      if (last === undefined || !response.ok) {
        const isThere = response.status < 500 && response.status !== 429;
        return { ok: false, why: isThere ? 'noTools' : 'unreachable', ...about };
      }
      // It may hang up during long work, and tells the rest to whoever comes back.
      await setTimeout(Math.max(heard.retry ?? RETURN_MS, SOONEST_MS), undefined, { signal });
      response = await send(access, { method: 'GET', session, after: last }, signal);
    }
  } finally {
    signal.removeEventListener('abort', callOff);
  }
}

const CANCELLED = 'notifications/cancelled';

/** It wants to know whether somebody is there, or something that nobody has promised. */
function answer(access: Access, session: Session | undefined, { id, method }: Message) {
  const outcome =
    method === 'ping' ? { result: {} } : { error: { code: -32_601, message: 'Not supported' } };
  return tell(access, { session, message: { id, ...outcome } });
}

/** Says something to which there is no answer. */
async function tell(access: Access, sent: Sent): Promise<void> {
  try {
    await (await send(access, sent, AbortSignal.timeout(BEGIN_MS))).body?.cancel();
  } catch {
    // Whoever is not there any more finds out by the next question.
  }
}

class Insecure extends Error {}

/** What a network says of a failure helps nobody, and may name the key. */
const failureOf = (failure: unknown): Failure => ({
  ok: false,
  why: failure instanceof Insecure ? 'insecure' : 'unreachable',
});

async function send(
  { address, key }: Access,
  { method, session, message, after }: Sent,
  signal: AbortSignal,
): Promise<Response> {
  const headers = {
    Accept: 'application/json, text/event-stream',
    ...(message && { 'Content-Type': 'application/json' }),
    ...(key !== null && { Authorization: `Bearer ${key}` }),
    ...(session && { 'MCP-Protocol-Version': session.version }),
    ...(session?.id && { 'Mcp-Session-Id': session.id }),
    ...(after !== undefined && { 'Last-Event-ID': after }),
  };
  const body = message ? JSON.stringify({ jsonrpc: '2.0', ...message }) : null;
  const url = new URL(address);
  if (url.protocol === 'http:' && !(await isNear(url))) throw new Insecure();
  for (let steps = 0; ; steps += 1) {
    const redirect = 'manual';
    const response = await fetch(url, {
      method: method ?? 'POST',
      headers,
      body,
      signal,
      redirect,
    });
    const leads = response.status === 307 || response.status === 308;
    const place = leads ? response.headers.get('location') : null;
    const next = place === null ? null : URL.parse(place, url);
    // The key goes to no other host.
    if (next?.host !== url.host || steps === MOST_REDIRECTS) return response;
    await response.body?.cancel();
    url.pathname = next.pathname;
    url.search = next.search;
  }
}

/** Whether a host is this computer or in its network, where nobody from outside reads along. */
async function isNear({ hostname }: URL): Promise<boolean> {
  const found = await lookup(hostname.replace(/^\[|\]$/g, ''), { all: true });
  return found.every(({ address }) => !isPublicAddress(address));
}

interface Heard {
  message?: Message | undefined;
  last?: string | undefined;
  retry?: number | undefined;
}

/** Reads an answer up to the message that is wanted. */
async function hear(
  response: Response,
  { key }: Access,
  signal: AbortSignal,
  isWanted: (message: Message) => boolean,
): Promise<Heard> {
  if (!isEventStreamType(response.headers.get('content-type')) || !response.body) {
    const text = (await readBytes(response, MOST_BYTES))?.toString() ?? '';
    return { message: messagesIn(text, key).find(isWanted) };
  }
  const heard: Heard = {};
  const over = new AbortController();
  const reading = readSseStream(
    response.body,
    ({ data, id, retry }) => {
      heard.last = id ?? heard.last;
      heard.retry = retry ?? heard.retry;
      heard.message ??= messagesIn(data ?? '', key).find(isWanted);
      if (heard.message) over.abort();
    },
    { signal: AbortSignal.any([signal, over.signal]) },
  );
  await reading.catch((failure: unknown) => {
    // A line that breaks is taken up again where that is possible.
    if (signal.aborted || (!heard.message && heard.last === undefined)) throw failure;
  });
  return heard;
}

/** One message or several. A server may repeat the key in what it says: there it is left out. */
function messagesIn(text: string, key: string | null): Message[] {
  const hidden = key !== null && key.length >= SHORTEST_KEY ? key : undefined;
  try {
    const read: unknown = JSON.parse(text, (_, value: unknown) =>
      hidden !== undefined && typeof value === 'string' ? value.replaceAll(hidden, '…') : value,
    );
    return [read].flat().flatMap((one) => {
      const { success, output } = v.safeParse(messageSchema, one);
      return success ? output : [];
    });
  } catch {
    // Whatever that is, it is no answer.
    return [];
  }
}

/** Anything shorter is in many words by chance. */
const SHORTEST_KEY = 6;
