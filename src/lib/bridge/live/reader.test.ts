/*
 * Tests when `LiveStreamReader` connects, waits, gives up and stops, without a network.
 * `openService` puts a hand-driven `connect` in place of the real one and records connections,
 * states and frame data. A test answers the latest connection by granting, refusing or failing it,
 * then moves the fake clock and looks at what the reader did. The clock starts at 0, so the
 * recorded times are milliseconds since the test began.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { ConnectionAnswer } from './connector.ts';
import { LiveStreamReader, type ReaderOptions, type ReaderState } from './reader.ts';

/**
 * One call of `connect` by the reader. It stays unanswered until the test calls `grant`, `refuse`
 * or `fail`, and only the first of these counts, since they settle the same promise.
 */
interface Connection {
  at: number;
  lastId: string | null;
  signal: AbortSignal;
  grant: () => { send: (text: string) => void; end: () => void };
  refuse: (status: number, retryAfterMs?: number) => void;
  fail: () => void;
}

/** A service whose every answer the test gives by hand. */
function openService(options: Partial<ReaderOptions> = {}) {
  const connections: Connection[] = [];
  const states: ReaderState[] = [];
  const frames: (string | null)[] = [];
  const reader = new LiveStreamReader({
    ready: () => true,
    from: null,
    onFrame: ({ data }) => frames.push(data),
    onState: (state) => states.push(state),
    // A constant draw makes the waits exact, so that tests can name the millisecond of the next
    // connection.
    random: () => 1,
    connect: (lastId, signal) =>
      new Promise<ConnectionAnswer>((resolve, reject) => {
        const answer = { status: 200, retryAfterMs: null, contentType: 'text/event-stream' };
        connections.push({
          at: Date.now(),
          lastId,
          signal,
          grant() {
            const { readable, writable } = new TransformStream<Uint8Array, Uint8Array>();
            const writer = writable.getWriter();
            resolve({ ...answer, body: readable });
            return {
              // A write may fail after the reader has cancelled the body; that must not surface as
              // an unhandled rejection.
              send: (text) => void writer.write(new TextEncoder().encode(text)).catch(() => {}),
              end: () => void writer.close().catch(() => {}),
            };
          },
          refuse: (status, retryAfterMs = 0) =>
            resolve({ status, retryAfterMs, contentType: null, body: null }),
          fail: () => reject(new Error('no answer')),
        });
      }),
    ...options,
  });
  const latest = () => {
    const connection = connections.at(-1);
    if (!connection) throw new Error('The reader has not connected');
    return connection;
  };
  return { reader, connections, states, frames, latest };
}

/**
 * Without a time it moves the clock by nothing and only lets pending promises run, which the
 * reader needs before it has taken in an answer or a chunk.
 */
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

describe('the live stream reader', () => {
  beforeEach(() => vi.useFakeTimers({ now: 0 }));
  afterEach(() => vi.useRealTimers());

  it('resumes after the last id that it saw', async () => {
    const { reader, latest, frames, states } = openService({ from: '7' });
    reader.start();
    expect(latest().lastId).toBe('7');
    const stream = latest().grant();
    // Frame `b` has no id, so 8 remains the last one. Id 9 belongs to a block that never ended,
    // and resuming after it would lose that frame.
    stream.send('id: 8\ndata: a\n\ndata: b\n\nid: 9\ndata: unfinished');
    await pass();
    stream.end();
    await pass(1_000);
    expect(frames).toEqual(['a', 'b']);
    expect(latest()).toMatchObject({ lastId: '8', at: 1_000 });
    expect(states).toEqual(['connecting', 'open', 'waiting', 'connecting']);
  });

  it('doubles its waits up to a minute, whatever the failure, and never gives up', async () => {
    const { reader, latest } = openService();
    reader.start();
    const waits: number[] = [];
    for (let attempt = 0; attempt < 12; attempt += 1) {
      // Refusals and failed requests take turns, to show that both lengthen the same row of waits.
      if (attempt % 2 === 0) latest().refuse(503);
      else latest().fail();
      await pass();
      const failedAt = Date.now();
      await vi.advanceTimersToNextTimerAsync();
      waits.push(latest().at - failedAt);
    }
    // The seventh wait would be 64 s and is held at 60.
    expect(waits.map((ms) => ms / 1000)).toEqual([1, 2, 4, 8, 16, 32, 60, 60, 60, 60, 60, 60]);
  });

  it('starts anew with short waits after a connection that held', async () => {
    const { reader, latest } = openService();
    reader.start();
    for (const wait of [1_000, 2_000, 4_000]) {
      latest().fail();
      await pass(wait);
    }
    const stream = latest().grant();
    await pass(30_000);
    stream.end();
    await pass(1_000);
    // The three failures take 1 + 2 + 4 = 7 s and the connection holds for 30 s. A reconnection at
    // 38 s therefore means a wait of 1 s, where a fourth doubling would have made it 8.
    expect(latest().at).toBe(38_000);
  });

  it('keeps to the wait that the service asked for, also when it is nudged', async () => {
    const { reader, connections, latest } = openService();
    reader.start();
    latest().refuse(429, 20_000);
    await pass(19_999);
    reader.nudge();
    expect(connections).toHaveLength(1);
    await pass(1);
    expect(connections).toHaveLength(2);
    latest().fail();
    await pass();
    // This failure named no wait of its own, so the nudge may cut it short and connects at once.
    reader.nudge();
    expect(connections).toHaveLength(3);
  });

  it('gives up a connection without a byte for 45 s; a heartbeat is enough to keep it', async () => {
    const { reader, connections, latest } = openService();
    reader.start();
    const stream = latest().grant();
    for (let beat = 0; beat < 5; beat += 1) {
      await pass(40_000);
      // A comment gives no frame, but its bytes restart the 45 s of silence.
      stream.send(':\n\n');
    }
    await pass(44_999);
    expect(connections).toHaveLength(1);
    // Covers the last millisecond of the silence and the wait before the next connection.
    await pass(2_000);
    expect(connections).toHaveLength(2);
    expect(connections[0]?.signal.aborted).toBe(true);
    await pass(45_000); // the service accepts the connection and never answers
    expect(connections[1]?.signal.aborted).toBe(true);
  });

  it('replaces a connection that was silent while the computer slept, when it is nudged', async () => {
    const { reader, connections, latest } = openService();
    reader.start();
    latest().grant();
    await pass(20_000);
    // Silence of exactly 20 s is still accepted; one millisecond more makes a nudge replace the
    // connection, long before the 45 s are over.
    reader.nudge();
    expect(connections).toHaveLength(1);
    await pass(1);
    reader.nudge();
    expect(connections).toHaveLength(2);
  });

  it('connects only when it is ready, and not while it is paused', async () => {
    let ready = false;
    const { reader, connections, latest, frames, states } = openService({ ready: () => ready });
    reader.start();
    await pass(2_000);
    expect(connections).toHaveLength(0);
    ready = true;
    await pass(2_000);
    const stream = latest().grant();
    await pass();
    reader.pause();
    // Sent after the pause, so it must not reach `onFrame`, and the nudge below must not connect
    // either.
    stream.send('data: late\n\n');
    reader.nudge();
    await pass(100_000);
    expect(connections).toHaveLength(1);
    expect(frames).toEqual([]);
    reader.resume();
    expect(connections).toHaveLength(2);
    reader.stop();
    // Stopping is final: unlike after a pause, resuming does not connect again.
    reader.resume();
    await pass(100_000);
    expect(connections).toHaveLength(2);
    expect(states.at(-1)).toBe('stopped');
  });

  it('refuses an answer that is no event stream', async () => {
    const { reader, latest, frames } = openService({
      // Replaces the recording `connect`, so `connections` stays empty and `latest` throws at the
      // end. The status is a good 200; the content type alone causes the refusal.
      connect: () =>
        Promise.resolve(new Response('data: page\n\n')).then((page) => ({
          status: 200,
          retryAfterMs: null,
          contentType: 'text/html',
          body: page.body,
        })),
    });
    reader.start();
    await pass();
    expect(reader.stats()).toMatchObject({ state: 'waiting', refusedWith: 200 });
    expect(frames).toEqual([]);
    expect(latest).toThrow();
  });

  it('tells once when the service sends no ids', async () => {
    const onUnmarked = vi.fn<() => void>();
    const { reader, latest } = openService({ onUnmarked });
    reader.start();
    const stream = latest().grant();
    stream.send('data: a\n\n');
    await pass(2_999);
    expect(onUnmarked).not.toHaveBeenCalled();
    stream.send('data: b\n\n');
    // The silence lasts long enough to end the first connection, so `latest` is now a second one.
    // It sends no id either, and still the warning is not repeated.
    await pass(60_000);
    latest().grant().send('data: c\n\n');
    await pass(10_000);
    expect(onUnmarked).toHaveBeenCalledTimes(1);
  });

  it('survives a frame that its listener cannot handle, and does not ask for it again', async () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    const seen: (string | null)[] = [];
    const { reader, latest } = openService({
      onFrame({ data }) {
        if (data === 'bad') throw new Error('unreadable');
        seen.push(data);
      },
    });
    reader.start();
    // Both frames come in one chunk, so the error from the first must not end the reading. The
    // last id moves on to 2, and a reconnection would ask only for what follows.
    latest().grant().send('id: 1\ndata: bad\n\nid: 2\ndata: good\n\n');
    await pass();
    expect(seen).toEqual(['good']);
    expect(reader.stats().lastId).toBe('2');
    expect(log).toHaveBeenCalledOnce();
  });
});
