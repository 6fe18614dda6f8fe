import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { fetchJson } from '#lib/bridge/loads/fetchText.ts';

/** Answers what a path of the service gives; null when nothing answered. */
export type ThreadReader = (path: string) => Promise<{ status: number; body: unknown } | null>;

/** Asks the service itself, with the fetch of a page load or the page's own. */
export function jsonFetcher(fetch: typeof globalThis.fetch): ThreadReader {
  return (path) => fetchJson(fetch, path, { headers: { accept: 'application/json' } });
}

/** For the desktop, where the shell has the connection: it reads lists, and takes their query alone. */
export const readThreadsPageOverBridge: ThreadReader = async (path) => {
  const search = path.slice(path.indexOf('?') + 1);
  try {
    const answer = await getBridge().invoke('threads:page', { search });
    return answer.ok ? { status: 200, body: answer.data } : { status: 500, body: null };
  } catch {
    return null; // The same as a service that does not answer.
  }
};
