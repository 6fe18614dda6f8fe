import type { IncomingMessage } from 'node:http';
import { MEGABYTE } from '../common/body.ts';
import { guardedRequest, type Connection } from '../common/guardedRequest.ts';
import { refuse, type Refusal } from '../common/refusal.ts';

export interface OpenedMedia {
  ok: true;
  type: string;
  /** Breaks off when nothing more comes, or too much. */
  body: ReadableStream<Uint8Array>;
}

interface Asked {
  connection?: Connection;
  /** How long nothing may come, in milliseconds. */
  patience?: number;
}

const MOST_BYTES = 200 * MEGABYTE;
const KINDS = /^((image|audio|video)\/[\w.+-]+|text\/vtt)$/;

/**
 * Fetches a picture, a film, a sound or its captions from the web for somebody who asked for it, and hands it on as it comes. Only
 * the address is told there.
 */
export async function openMedia(
  address: string,
  { connection, patience = 15_000 }: Asked = {},
): Promise<OpenedMedia | Refusal> {
  const silence = new AbortController();
  const wait = () => setTimeout(() => silence.abort(new Error('Nothing more came.')), patience);
  const first = wait();
  try {
    const headers = { accept: 'image/*, video/*, audio/*, text/vtt' };
    const { signal } = silence;
    const reached = await guardedRequest(address, { headers, signal, connection });
    if (!reached.ok) return refuse(422, reached.why, { reason: 'no_picture' });
    const { answer } = reached;
    const type = answer.headers['content-type']?.split(';')[0]?.trim().toLowerCase() ?? '';
    const refused = refusalOf(answer, type);
    if (refused) answer.destroy();
    return refused ?? { ok: true, type, body: streamOf(partsOf(answer, wait)) };
  } catch (failure) {
    return refuse(502, String(failure), { reason: 'picture_unreachable' });
  } finally {
    clearTimeout(first);
  }
}

function refusalOf({ statusCode, headers }: IncomingMessage, type: string): Refusal | undefined {
  if (statusCode !== 200 || !KINDS.test(type))
    return refuse(422, 'There is nothing to see or hear at the address.', { reason: 'no_picture' });
  if (Number(headers['content-length']) > MOST_BYTES)
    return refuse(413, 'The file is too large.', { reason: 'no_picture' });
  return undefined;
}

/** Time runs while the host is waited for, not while the page takes in what has come. */
async function* partsOf(
  answer: IncomingMessage,
  wait: () => NodeJS.Timeout,
): AsyncGenerator<Uint8Array, void> {
  let size = 0;
  let timer = wait();
  try {
    for await (const part of answer) {
      clearTimeout(timer);
      size += part.length;
      if (size > MOST_BYTES) throw new Error('The file is too large.');
      yield part;
      timer = wait();
    }
  } finally {
    clearTimeout(timer);
  }
}

const streamOf = (parts: AsyncGenerator<Uint8Array, void>): ReadableStream<Uint8Array> =>
  new ReadableStream<Uint8Array>({
    async pull(controller) {
      const { done, value } = await parts.next();
      if (done) controller.close();
      else controller.enqueue(value);
    },
    // Leaving the parts ends the connection.
    async cancel() {
      await parts.return();
    },
  });
