/*
 * Pins down how server-sent event text becomes frames: the parsing of a single block, the cutting
 * of a byte stream into blocks, and the check of the content type. The stream cases build a
 * ReadableStream by hand, run `readSseStream` over it and compare the frames it delivered. Where
 * the bytes are cut, which line ends the sender uses and how long a block grows must not corrupt
 * the frames after it.
 */
import { describe, expect, it } from 'vitest';
import {
  isEventStreamType,
  parseSseFrame,
  readSseStream,
  writeSseFrame,
  type SseFrame,
} from './frames.ts';

const bytesOf = (text: string) => new TextEncoder().encode(text);

function streamOf(chunks: Iterable<Uint8Array>): ReadableStream<Uint8Array> {
  return new ReadableStream({
    start(controller) {
      for (const chunk of chunks) controller.enqueue(chunk);
      controller.close();
    },
  });
}

/**
 * Resolves only once the stream has ended, so a frame that is released by the end of the stream is
 * included.
 */
async function framesOf(...chunks: Uint8Array[]): Promise<SseFrame[]> {
  const frames: SseFrame[] = [];
  await readSseStream(streamOf(chunks), (frame) => frames.push(frame));
  return frames;
}

describe('parseSseFrame', () => {
  it.each<[string, string, SseFrame | null]>([
    [
      'joins data lines, with and without a space and a value',
      'data: one\ndata:two\ndata',
      { event: 'message', data: 'one\ntwo\n' },
    ],
    ['takes away one space only', 'data:  x', { event: 'message', data: ' x' }],
    [
      'reads every field',
      'id: 7\nevent: thread.run\nretry: 500\ndata: {"a":1}',
      { event: 'thread.run', data: '{"a":1}', id: '7', retry: 500 },
    ],
    ['has no data without a data line', 'event: resync', { event: 'resync', data: null }],
    [
      'leaves out a broken id and retry',
      'id: a\0b\nretry: 5s\ndata: x',
      { event: 'message', data: 'x' },
    ],
    ['is none for comments', ': still here\n:', null],
    ['is none for unknown fields', 'colour: blue\nsize', null],
  ])('%s', (_, block, frame) => {
    expect(parseSseFrame(block)).toEqual(frame);
  });

  it('reads what writeSseFrame wrote', () => {
    // The empty middle line is written as `data: ` and the colon in `third: 3` comes after the
    // first one, so both survive the way back. The slice takes off the blank line that ends a
    // block, because the parser expects only the text before it.
    const frame = { event: 'delta', data: 'first\n\nthird: 3', id: '12' };
    expect(parseSseFrame(writeSseFrame(frame).slice(0, -2))).toEqual(frame);
  });
});

describe('readSseStream', () => {
  // Mixes CR LF, lone CR and lone LF. After `data: y` come CR, CR LF and LF, which make three line
  // feeds: two end the block, and the third becomes an empty first line of the next one, which the
  // parser skips.
  const text =
    'id: 1\r\nevent: a\r\ndata: «é» 🦉\r\n\r\n: beat\r\rdata: x\rdata: y\r\r\n\nevent: b\ndata: z\n\n';
  const frames = [
    { event: 'a', data: '«é» 🦉', id: '1' },
    { event: 'message', data: 'x\ny' },
    { event: 'b', data: 'z' },
  ];

  it('gives the same frames wherever the bytes are cut', async () => {
    const bytes = bytesOf(text);
    // The first and last rounds hand over an empty chunk. The rounds between also cut inside the
    // letters of several bytes and between a CR and its LF.
    for (let cut = 0; cut <= bytes.length; cut += 1) {
      expect(await framesOf(bytes.slice(0, cut), bytes.slice(cut)), `cut at ${cut}`).toEqual(
        frames,
      );
    }
    expect(await framesOf(...Array.from(bytes, (byte) => Uint8Array.of(byte)))).toEqual(frames);
  });

  it('takes a carriage return at the very end for a line end, and drops an unfinished block', async () => {
    // The last CR is held back in case an LF follows; the end of the stream releases it as a line
    // end, which completes the blank line.
    expect(await framesOf(bytesOf('data: x\n\r'))).toEqual([{ event: 'message', data: 'x' }]);
    expect(await framesOf(bytesOf('data: x\n\ndata: half\n'))).toHaveLength(1);
  });

  it('drops a block that never ends, and goes on', async () => {
    // With `data: ` this is 1,000,007 characters, just over the limit of 1,000,000. The blank line
    // that follows then ends an empty block, which gives no frame.
    const endless = bytesOf(`data: ${'x'.repeat(1_000_001)}`);
    expect(await framesOf(endless, bytesOf('\n\ndata: next\n\n'))).toEqual([
      { event: 'message', data: 'next' },
    ]);
  });

  it('stops at once when it is aborted, also in the middle of a chunk', async () => {
    const abort = new AbortController();
    const seen: SseFrame[] = [];
    // It is never closed, so only the abort can end the reading. Both frames lie in one chunk, so
    // the signal has to be checked between frames and not only between reads.
    const endless = new ReadableStream<Uint8Array>({
      start: (controller) => controller.enqueue(bytesOf('data: 1\n\ndata: 2\n\n')),
    });
    const reading = readSseStream(
      endless,
      (frame) => {
        seen.push(frame);
        abort.abort();
      },
      { signal: abort.signal },
    );
    await expect(reading).rejects.toThrow('aborted');
    expect(seen).toHaveLength(1);
    expect(endless.locked).toBe(false);
  });

  it('lets the page have its turn during a burst', async () => {
    const burst = bytesOf('data: x\n\n'.repeat(2_000));
    let delivered = 0;
    const deliveredByTurn: number[] = [];
    // The timer can fire only when the reader lets go of the thread. As the burst is a single
    // chunk, a count between 0 and 2,000 proves a pause between frames, the first of which comes
    // after 256.
    const turns = setInterval(() => deliveredByTurn.push(delivered));
    await readSseStream(streamOf([burst]), () => (delivered += 1));
    clearInterval(turns);
    expect(delivered).toBe(2_000);
    expect(deliveredByTurn.some((count) => count > 0 && count < 2_000)).toBe(true);
  });
});

it.each([
  [null, true],
  ['text/event-stream', true],
  [' Text/Event-Stream ; charset=utf-8', true],
  ['text/event-streams', false],
  ['application/json', false],
])('isEventStreamType(%j) is %j', (type, expected) => {
  expect(isEventStreamType(type)).toBe(expected);
});
