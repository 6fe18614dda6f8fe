import { Readable } from 'node:stream';
import { receiveContent } from '../../common/contents.ts';
import { markReceived, ticketFor } from '../../uploads/uploads.ts';
import { callGraph } from './callGraph.ts';
import type { Connector } from './connector.ts';
import { itemPath } from './listFiles.ts';
import { refusedFor, type Refused } from './refusals.ts';

export interface Fetched {
  ok: true;
  sha256: string;
  size: number;
}

/** Brings a file here, as if the person had sent it; `onBytes` hears how much of how much has come. */
export async function fetchFile(
  connector: Connector,
  accountId: string,
  { driveId, itemId }: { driveId: string; itemId: string },
  onBytes?: (received: number, size: number) => void,
): Promise<Fetched | Refused> {
  const { server, service } = connector;
  const path = `${itemPath(driveId, itemId)}/content`;
  const answer = await callGraph(connector, accountId, { path });
  if (!answer.ok) return answer;
  if (answer.location === null) return refusedFor('unavailable');
  try {
    // The address is good without the person's token, for a while.
    const { ok, body, headers } = await server.fetch(answer.location, { signal: service.stopping });
    const size = Number(headers.get('Content-Length'));
    if (!ok || !body) return refusedFor('unavailable');
    const stream = Readable.from(counted(body, (received) => onBytes?.(received, size)));
    const sha256 = await receiveContent(service, stream, { size });
    if (sha256 === undefined) return refusedFor('unavailable');
    ticketFor(service, accountId, { sha256, size });
    markReceived(service, accountId, sha256);
    return { ok: true, sha256, size };
  } catch {
    // It broke off; nothing of it stays here.
    return refusedFor('unavailable');
  }
}

async function* counted(
  body: AsyncIterable<Uint8Array>,
  onBytes: (received: number) => void,
): AsyncGenerator<Uint8Array> {
  let received = 0;
  for await (const bytes of body) {
    received += bytes.length;
    onBytes(received);
    yield bytes;
  }
}
