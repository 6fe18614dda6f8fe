import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { JsonReader } from '#lib/bridge/loads/jsonFetcher.ts';

export { jsonFetcher, type JsonReader as ThreadReader } from '#lib/bridge/loads/jsonFetcher.ts';

/** For the desktop, where the shell has the connection: it reads lists, and takes their query alone. */
export const readThreadsPageOverBridge: JsonReader = async (path) => {
  const search = path.slice(path.indexOf('?') + 1);
  try {
    const answer = await getBridge().invoke('threads:page', { search });
    return answer.ok ? { status: 200, body: answer.data } : { status: 500, body: null };
  } catch {
    return null; // The same as a service that does not answer.
  }
};
