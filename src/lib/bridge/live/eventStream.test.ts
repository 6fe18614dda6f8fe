/*
 * Follows a stream through the real connector and reader, with `fetch` stubbed and the timers
 * faked. `answers` is a queue of responses, one for each connection, and `asked` keeps the address
 * and last event id of each request. The stub must stand before `openEventStream` is called, which
 * picks up `fetch` as it makes its connector.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { openEventStream } from './eventStream.ts';

describe('a followed event stream', () => {
  const asked = vi.fn<(address: string, lastId: string | null) => void>();
  let answers: Response[] = [];

  beforeEach(() => {
    vi.useFakeTimers();
    vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
      asked(address, new Headers(init.headers).get('last-event-id'));
      // With the queue empty, the body neither sends nor ends, so the connection stays open.
      return answers.shift() ?? new Response(new ReadableStream());
    });
  });
  afterEach(() => {
    asked.mockClear();
    vi.unstubAllGlobals();
    vi.useRealTimers();
  });

  it('hands on its frames, tells when it is lost, and resumes', async () => {
    const text = 'id: 5\nevent: delta\ndata: {}\n\nid: 6\nevent: end\n\n';
    // The body ends after its two frames, which counts as a lost connection.
    answers = [new Response(text, { headers: { 'content-type': 'text/event-stream' } })];
    const frames: string[][] = [];
    const onLost = vi.fn<() => void>();
    const stream = openEventStream('/v1/run/r1/stream', (...frame) => frames.push(frame), onLost);
    await vi.advanceTimersByTimeAsync(0);
    expect(frames).toEqual([
      ['delta', '{}'],
      ['end', ''],
    ]);
    expect([stream.open, onLost.mock.calls.length]).toEqual([false, 1]);

    await vi.advanceTimersByTimeAsync(1_000);
    expect(asked.mock.calls).toEqual([
      ['/v1/run/r1/stream', null],
      ['/v1/run/r1/stream', '6'],
    ]);
    expect([stream.open, stream.refused]).toEqual([true, false]);
    stream.stop();
    expect([stream.open, onLost.mock.calls.length]).toEqual([false, 1]);
  });

  it('says that it was refused until it is let in', async () => {
    answers = [new Response(null, { status: 404 })];
    const onLost = vi.fn<() => void>();
    const stream = openEventStream('/v1/run/r1/stream', () => {}, onLost);
    await vi.advanceTimersByTimeAsync(0);
    expect([stream.open, stream.refused]).toEqual([false, true]);
    stream.resume();
    await vi.advanceTimersByTimeAsync(0);
    expect([stream.open, stream.refused]).toEqual([true, false]);
    // A refusal is no loss: `onLost` is called only when the stream was open before.
    expect(onLost).not.toHaveBeenCalled();
    stream.stop();
  });
});
