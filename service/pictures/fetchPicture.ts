import type { IncomingMessage } from 'node:http';
import { MEGABYTE } from '../common/body.ts';
import { bodyOf, guardedRequest, type Connection } from '../common/guardedRequest.ts';
import { refuse, type Refusal } from '../common/refusal.ts';

export interface FetchedPicture {
  ok: true;
  type: string;
  bytes: Buffer;
}

const MOST_BYTES = 20 * MEGABYTE;
const TIMEOUT_MS = 15_000;

const refusal = (detail: string) => refuse(422, detail, { reason: 'no_picture' });

/** Fetches a picture from the web for somebody who asked to see it. Only the address is told there. */
export async function fetchPicture(
  address: string,
  connection?: Connection,
  stopped?: AbortSignal,
): Promise<FetchedPicture | Refusal> {
  const late = AbortSignal.timeout(TIMEOUT_MS);
  const signal = stopped ? AbortSignal.any([stopped, late]) : late;
  try {
    const headers = { accept: 'image/*' };
    const reached = await guardedRequest(address, { headers, signal, connection });
    return reached.ok ? await pictureIn(reached.answer) : refusal(reached.why);
  } catch (failure) {
    return refuse(502, String(failure), { reason: 'picture_unreachable' });
  }
}

async function pictureIn(answer: IncomingMessage): Promise<FetchedPicture | Refusal> {
  const type = answer.headers['content-type']?.split(';')[0]?.trim().toLowerCase() ?? '';
  const isPicture = answer.statusCode === 200 && /^image\/[\w.+-]+$/.test(type);
  if (!isPicture) answer.destroy();
  if (!isPicture) return refusal('There is no picture at the address.');
  const bytes = await bodyOf(answer, MOST_BYTES);
  return bytes
    ? { ok: true, type, bytes }
    : refuse(413, 'The picture is too large.', { reason: 'no_picture' });
}
