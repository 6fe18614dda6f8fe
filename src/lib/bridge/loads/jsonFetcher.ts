import { parseRetryAfter } from '../api/retryAfter.ts';
import { fetchJson } from './fetchText.ts';

export interface JsonAnswer {
  status: number;
  body: unknown;
  /** How many seconds the service asks to wait. */
  retryAfter?: number;
}

/** Answers what a path of the service gives; null when nothing answered. */
export type JsonReader = (path: string) => Promise<JsonAnswer | null>;

/** Asks the service itself, with the fetch of a page load or the page's own. */
export function jsonFetcher(fetch: typeof globalThis.fetch): JsonReader {
  return async (path) => {
    const answer = await fetchJson(fetch, path, { headers: { accept: 'application/json' } });
    if (!answer) return null;
    const { status, body, headers } = answer;
    const wait = parseRetryAfter(headers.get('retry-after'));
    return { status, body, ...(wait !== null && { retryAfter: Math.ceil(wait / 1000) }) };
  };
}
