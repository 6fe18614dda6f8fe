import { Readable } from 'node:stream';
import { setTimeout as pause } from 'node:timers/promises';
import { streamContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';
import type { Item } from './items.ts';

/** So many bytes come in a second. */
const PACE = 5_000_000;

export function openFile(service: Service, { sha256, size }: Item): Readable {
  const parts = sha256 === null ? toneOf(size) : streamContent(service, sha256);
  return Readable.from(atPace(service, parts));
}

async function* atPace(
  { clock, stopping }: Service,
  parts: Iterable<Uint8Array> | AsyncIterable<Uint8Array>,
): AsyncGenerator<Uint8Array> {
  const since = clock.now();
  let sent = 0;
  for await (const bytes of parts) {
    sent += bytes.length;
    const due = since + (sent / PACE) * 1000;
    // In short waits: somebody may move the clock meanwhile.
    for (let left = due - clock.now(); left > 0; left = due - clock.now()) {
      await pause(Math.min(left, 100), undefined, { signal: stopping });
    }
    yield bytes;
  }
}

const HEADER = 44;
const RATE = 22_050;
/** Whole swings, so that one block follows the other without a click. */
const SWING = 50;
const BLOCK = SWING * 2 * 650;

/** A sound file of any length, which nobody has to store. */
function* toneOf(size: number): Generator<Uint8Array> {
  const header = Buffer.alloc(HEADER);
  header.write('RIFF', 0);
  header.writeUInt32LE(size - 8, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(RATE, 24);
  header.writeUInt32LE(RATE * 2, 28);
  header.writeUInt16LE(2, 32);
  header.writeUInt16LE(16, 34);
  header.write('data', 36);
  header.writeUInt32LE(size - HEADER, 40);
  yield header;

  const block = Buffer.alloc(BLOCK);
  for (let at = 0; at < BLOCK / 2; at += 1) {
    block.writeInt16LE(Math.round(3000 * Math.sin((2 * Math.PI * at) / SWING)), at * 2);
  }
  for (let left = size - HEADER; left > 0; left -= BLOCK) yield block.subarray(0, left);
}
