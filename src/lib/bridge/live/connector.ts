import { parseRetryAfter } from '../api/retryAfter.ts';

/** What the service answered to a request for a stream; `body` only when it granted one. */
export interface ConnectionAnswer {
  status: number;
  retryAfterMs: number | null;
  contentType: string | null;
  body: ReadableStream<Uint8Array> | null;
}

/** Asks for a stream that goes on after the given event; rejects when nothing answers. */
export type Connect = (
  lastEventId: string | null,
  signal: AbortSignal,
) => Promise<ConnectionAnswer>;

/** The id of this device, which the service keeps beside the connection; null when it has none. */
export type DeviceId = () => string | null;

export const EVENT_STREAM = 'text/event-stream';
export const LAST_EVENT_ID = 'last-event-id';
const DEVICE_HEADER = 'x-dovrane-device';
/** A socket cannot carry headers, so the device and the last id stand in its address. */
const DEVICE_QUERY = 'device';
/**
 * A browser hides why an upgrade was refused. The service therefore accepts a refused socket and
 * closes it with this plus the status, and with the `Retry-After` value as the reason.
 */
export const REFUSED_SOCKET = 4000;

/**
 * Connects to an event stream. Browsers open six plain-http connections to a host for all tabs
 * together, and every stream would keep one, so a page that came over http: uses sockets.
 */
export function eventStreamConnector(
  address: string,
  fetch?: typeof globalThis.fetch,
  device: DeviceId = () => null,
): Connect {
  if (!fetch && typeof location !== 'undefined' && location.protocol === 'http:') {
    return socketConnector(new URL(address, location.href), device);
  }
  return fetchConnector(address, fetch ?? globalThis.fetch, device);
}

/** The stream as a server-sent answer. */
export function fetchConnector(
  address: string,
  fetch: typeof globalThis.fetch,
  device: DeviceId,
): Connect {
  return async (lastEventId, signal) => {
    const deviceId = device();
    const answer = await fetch(address, {
      headers: {
        accept: EVENT_STREAM,
        ...(lastEventId === null ? {} : { [LAST_EVENT_ID]: lastEventId }),
        ...(deviceId ? { [DEVICE_HEADER]: deviceId } : {}),
      },
      cache: 'no-store',
      credentials: 'same-origin',
      signal,
    });
    return {
      status: answer.status,
      retryAfterMs: parseRetryAfter(answer.headers.get('retry-after')),
      contentType: answer.headers.get('content-type'),
      body: answer.ok ? answer.body : null,
    };
  };
}

/** The same stream over a socket, whose messages hold the text that the answer's body would. */
export function socketConnector(
  address: URL,
  device: DeviceId,
  open: (address: URL) => WebSocket = (url) => new WebSocket(url),
): Connect {
  return (lastEventId, signal) => {
    const url = new URL(address);
    url.protocol = url.protocol === 'https:' ? 'wss:' : 'ws:';
    if (lastEventId !== null) url.searchParams.set(LAST_EVENT_ID, lastEventId);
    const deviceId = device();
    if (deviceId) url.searchParams.set(DEVICE_QUERY, deviceId);
    return answerOfSocket(open(url), signal);
  };
}

function answerOfSocket(socket: WebSocket, signal: AbortSignal): Promise<ConnectionAnswer> {
  const encoder = new TextEncoder();
  return new Promise((resolve, reject) => {
    const hangUp = () => socket.close();
    let reading = true;
    const body = new ReadableStream<Uint8Array>({
      start(controller) {
        socket.addEventListener('message', ({ data }) => {
          if (reading) controller.enqueue(encoder.encode(String(data)));
          // The first message says that the service granted the stream.
          resolve({ status: 200, retryAfterMs: null, contentType: EVENT_STREAM, body });
        });
        socket.addEventListener('close', ({ code, reason }) => {
          signal.removeEventListener('abort', hangUp);
          if (reading) controller.close();
          reading = false;
          if (code > REFUSED_SOCKET) resolve(refusal(code - REFUSED_SOCKET, reason));
          else reject(new Error(`The socket closed with ${code}`));
        });
      },
      cancel() {
        reading = false;
        hangUp();
      },
    });
    signal.addEventListener('abort', hangUp);
    if (signal.aborted) hangUp();
  });
}

function refusal(status: number, wait: string): ConnectionAnswer {
  return { status, retryAfterMs: parseRetryAfter(wait), contentType: null, body: null };
}
