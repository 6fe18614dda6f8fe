import { lookup as resolve } from 'node:dns';
import type { IncomingMessage } from 'node:http';
import { request } from 'node:https';
import { isIP, type LookupFunction } from 'node:net';
import type { SecureContextOptions } from 'node:tls';
import { MEGABYTE } from '../common/body.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import { isPublicAddress } from './publicAddress.ts';

export interface FetchedPicture {
  ok: true;
  type: string;
  bytes: Buffer;
}

/** How hosts are reached; tests have their own. */
interface Connection {
  isPublic?: (address: string) => boolean;
  tls?: SecureContextOptions & { rejectUnauthorized?: boolean };
}

const MOST_BYTES = 20 * MEGABYTE;
const MOST_REDIRECTS = 5;
const TIMEOUT_MS = 15_000;

const refusal = (detail: string) => refuse(422, detail, { reason: 'no_picture' });

/**
 * Fetches a picture from the web for somebody who asked to see it. Only the address is told there, and no host inside
 * our own network can be reached, whatever a name or a redirect says.
 */
export async function fetchPicture(
  address: string,
  connection: Connection = {},
): Promise<FetchedPicture | Refusal> {
  const signal = AbortSignal.timeout(TIMEOUT_MS);
  let url = URL.parse(address);
  try {
    for (let steps = 0; steps <= MOST_REDIRECTS; steps += 1) {
      if (url?.protocol !== 'https:') return refusal('Only addresses with https are fetched.');
      const answer = await open(url, connection, signal);
      const { statusCode = 0, headers } = answer;
      const next = statusCode >= 300 && statusCode < 400 ? headers.location : undefined;
      if (next === undefined) return await pictureIn(answer);
      answer.destroy();
      url = URL.parse(next, url);
    }
    return refusal('The address leads on and on.');
  } catch (failure) {
    return refuse(502, String(failure), { reason: 'picture_unreachable' });
  }
}

function open(url: URL, connection: Connection, signal: AbortSignal): Promise<IncomingMessage> {
  const { isPublic = isPublicAddress, tls } = connection;
  const host = url.hostname.replace(/^\[|\]$/g, '');
  // An address that is written out is never looked up.
  if (isIP(host) > 0 && !isPublic(host)) throw new Error('The host is not on the web.');
  return new Promise((answered, failed) => {
    const headers = { accept: 'image/*', 'accept-encoding': 'identity' };
    const options = { headers, signal, lookup: lookupAmong(isPublic), agent: false, ...tls };
    request(url, options, answered).on('error', failed).end();
  });
}

/** The connection goes to the very address that was looked at. */
function lookupAmong(isPublic: (address: string) => boolean): LookupFunction {
  return (host, options, found) => {
    resolve(host, { ...options, all: true }, (failure, addresses) => {
      const allowed = addresses?.filter(({ address }) => isPublic(address)) ?? [];
      const first = allowed[0];
      if (failure || !first) found(failure ?? new Error('The host is not on the web.'), '');
      else if (options.all) found(null, allowed);
      else found(null, first.address, first.family);
    });
  };
}

async function pictureIn(answer: IncomingMessage): Promise<FetchedPicture | Refusal> {
  const type = answer.headers['content-type']?.split(';')[0]?.trim().toLowerCase() ?? '';
  const isPicture = answer.statusCode === 200 && /^image\/[\w.+-]+$/.test(type);
  if (!isPicture) answer.destroy();
  if (!isPicture) return refusal('There is no picture at the address.');
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of answer) {
    size += part.length;
    // Leaving the loop ends the connection.
    if (size > MOST_BYTES)
      return refuse(413, 'The picture is too large.', { reason: 'no_picture' });
    parts.push(part);
  }
  return { ok: true, type, bytes: Buffer.concat(parts) };
}
