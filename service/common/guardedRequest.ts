import { lookup as resolve } from 'node:dns';
import type { IncomingMessage } from 'node:http';
import { request } from 'node:https';
import { isIP, type LookupFunction } from 'node:net';
import type { SecureContextOptions } from 'node:tls';
import { isPublicAddress } from './publicAddress.ts';

/** How hosts are reached; tests have their own. */
export interface Connection {
  isPublic?: (address: string) => boolean;
  tls?: SecureContextOptions & { rejectUnauthorized?: boolean };
}

export interface Guarded {
  method?: string;
  headers?: Readonly<Record<string, string>>;
  body?: Uint8Array | undefined;
  signal: AbortSignal;
  /** 0 takes whatever answers first. */
  mostRedirects?: number;
  connection?: Connection | undefined;
  /** Asked for the address, and for each to which it leads on: a sentence refuses it. */
  refuses?(url: URL): string | undefined;
  /** Further headers for a host, which no other one gets. */
  headersFor?(url: URL): Readonly<Record<string, string>>;
}

/** The answer as it comes in, or why nothing was asked. */
export type Reached = { ok: true; url: URL; answer: IncomingMessage } | { ok: false; why: string };

const MOST_REDIRECTS = 5;

/**
 * Makes a request to the web for somebody. No host inside our own network can be reached, whatever a name or a redirect
 * says. Rejects when nobody answers.
 */
export async function guardedRequest(address: string, asked: Guarded): Promise<Reached> {
  let url = URL.parse(address);
  let { method = 'GET', headers = {}, body } = asked;
  const { mostRedirects = MOST_REDIRECTS } = asked;
  for (let steps = 0; steps <= mostRedirects; steps += 1) {
    if (url?.protocol !== 'https:') {
      return { ok: false, why: 'Only addresses with https are fetched.' };
    }
    const why = asked.refuses?.(url);
    if (why !== undefined) return { ok: false, why };
    const own = { ...headers, ...asked.headersFor?.(url) };
    const answer = await open(url, { ...asked, method, headers: own, body });
    const { statusCode = 0, headers: said } = answer;
    const next = statusCode >= 300 && statusCode < 400 ? said.location : undefined;
    if (next === undefined) return { ok: true, url, answer };
    answer.destroy();
    const from = url;
    url = URL.parse(next, from);
    // As browsers do it: only these repeat what was sent.
    if (statusCode !== 307 && statusCode !== 308 && method !== 'HEAD') {
      method = 'GET';
      body = undefined;
      headers = without(headers, ['content-type', 'content-length']);
    }
    if (url?.host !== from.host) headers = without(headers, ['authorization', 'cookie']);
  }
  return { ok: false, why: 'The address leads on and on.' };
}

function without(headers: Readonly<Record<string, string>>, names: readonly string[]) {
  const kept = Object.entries(headers).filter(([name]) => !names.includes(name.toLowerCase()));
  return Object.fromEntries(kept);
}

function open(url: URL, asked: Guarded): Promise<IncomingMessage> {
  const { method, headers, body, signal, connection = {} } = asked;
  const { isPublic = isPublicAddress, tls } = connection;
  const host = url.hostname.replace(/^\[|\]$/g, '');
  // An address that is written out is never looked up.
  if (isIP(host) > 0 && !isPublic(host)) throw new Error('The host is not on the web.');
  return new Promise((answered, failed) => {
    const all = { 'accept-encoding': 'identity', ...headers };
    const lookup = lookupAmong(isPublic);
    const options = { method, headers: all, signal, lookup, agent: false, ...tls };
    request(url, options, answered).on('error', failed).end(body);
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

/** Everything that an answer holds; undefined when that is more than allowed. */
export async function bodyOf(answer: IncomingMessage, most: number): Promise<Buffer | undefined> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of answer) {
    size += part.length;
    // Leaving the loop ends the connection.
    if (size > most) return undefined;
    parts.push(part);
  }
  return Buffer.concat(parts);
}
