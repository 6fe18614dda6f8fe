import { upgradeWebSocket } from '@hono/node-server';
import type { Context } from 'hono';
import { WebSocket } from 'ws';
import { EVENT_STREAM, LAST_EVENT_ID } from '#lib/bridge/live/connector.ts';
import { writeSseFrame } from '#lib/bridge/live/frames.ts';
import { isSocketRequest } from '../common/guards.ts';
import { problem, refuse } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';

/** A stream of frames to one page. After its end, sending does nothing. */
export interface FrameStream {
  /** A frame with an id is where the page goes on after a lost connection. */
  send(event: string, data: unknown, id?: string): void;
  end(): void;
  /** Acts when the stream ends, whoever ended it; at once when it has. */
  onEnd(act: () => void): void;
}

/** What frames are written into: the body of an answer, or a socket. */
interface Pipe {
  write(text: string): void;
  /** Whether the other side reads too slowly for what was written. */
  isFull(): boolean;
  close(): void;
}

/** Pages give a connection up after 45 s of silence, and doubt it after 20. */
const HEARTBEAT_MS = 15_000;
const LARGEST_MESSAGE = 64 * 1024;
/** A page that does not read is let go instead of filling the memory; it resumes by its last id. */
const MOST_UNREAD = 8 * 1024 * 1024;

/**
 * Answers with a stream of frames: as server-sent events, or over a socket when one is asked for.
 * `follow` begins to send, from after the id when the page names one. The stream ends with the
 * session and with the service.
 */
export function answerStream(
  c: Context<Env>,
  service: Service,
  follow: (stream: FrameStream, lastEventId: string | null) => void,
): Response | Promise<Response> {
  if (service.stopping.aborted) {
    return problem(c, refuse(503, 'The service is stopping.', { retryAfterSeconds: 1 }));
  }
  const lastEventId = c.req.header(LAST_EVENT_ID) ?? c.req.query(LAST_EVENT_ID) ?? null;
  const session = c.get('session');
  const begin: Begin = (pipe) => {
    const { stream, gone } = openStream(pipe, service, session);
    follow(stream, lastEventId);
    return gone;
  };
  return isSocketRequest(c) ? answerSocket(c, begin) : answerBody(begin);
}

/** Gives what is to be called when the other side has gone. */
type Begin = (pipe: Pipe) => () => void;

function answerBody(begin: Begin): Response {
  const encoder = new TextEncoder();
  let gone = () => {};
  const body = new ReadableStream<Uint8Array>(
    {
      start(controller) {
        gone = begin({
          write: (text) => controller.enqueue(encoder.encode(text)),
          isFull: () => (controller.desiredSize ?? 0) <= 0,
          close: () => controller.close(),
        });
      },
      cancel: () => gone(),
    },
    new ByteLengthQueuingStrategy({ highWaterMark: MOST_UNREAD }),
  );
  return new Response(body, {
    headers: {
      'Content-Type': EVENT_STREAM,
      'Cache-Control': 'no-store',
      // Kept for another request, the connection would hold up the service when it stops.
      Connection: 'close',
    },
  });
}

function answerSocket(c: Context<Env>, begin: Begin): Response | Promise<Response> {
  let gone = () => {};
  return upgradeWebSocket(c, {
    onOpen(_, { raw: socket }) {
      if (!(socket instanceof WebSocket)) return;
      gone = begin({
        write: (text) => socket.send(text),
        isFull: () => socket.bufferedAmount > MOST_UNREAD,
        close: () => socket.close(1000),
      });
    },
    onClose: () => gone(),
  });
}

function openStream(
  pipe: Pipe,
  { accounts, stopping }: Service,
  session: string,
): { stream: FrameStream; gone: () => void } {
  const acts: (() => void)[] = [];
  let over = false;
  let unsent = '';

  // Frames of one moment go out together: thousands of small messages would keep a page busy.
  const flush = () => {
    if (!over && unsent !== '') pipe.write(unsent);
    unsent = '';
  };
  const write = (text: string) => {
    if (unsent === '') queueMicrotask(flush);
    unsent += text;
    if (unsent.length >= LARGEST_MESSAGE) flush();
  };
  const gone = () => {
    over = true;
    for (const act of acts.splice(0)) act();
  };
  const end = () => {
    if (over) return;
    flush();
    gone();
    pipe.close();
  };
  const onEnd = (act: () => void) => {
    if (over) act();
    else acts.push(act);
  };

  // The first bytes tell the page that the stream was granted.
  write(': open\n\n');
  const heartbeat = setInterval(() => write(':\n\n'), HEARTBEAT_MS);
  onEnd(() => clearInterval(heartbeat));
  onEnd(accounts.onSignOut((ended) => ended === session && end()));
  stopping.addEventListener('abort', end);
  onEnd(() => stopping.removeEventListener('abort', end));

  const stream: FrameStream = {
    send(event, data, id) {
      if (over) return;
      const frame = { event, data: JSON.stringify(data) };
      write(writeSseFrame(id === undefined ? frame : { ...frame, id }));
      if (pipe.isFull()) end();
    },
    end,
    onEnd,
  };
  return { stream, gone };
}
