import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { credentialedFetch } from './syncTickets.ts';

/** What the service has of a room, for formats whose files do not tell it. Rejects when it cannot be had. */
export async function readRoomCopy(artifactId: string): Promise<Uint8Array> {
  const address = `/v1/artifact/${encodeURIComponent(artifactId)}/room`;
  const [answer] = await Promise.all([credentialedFetch(address), loadTogether()]);
  if (!answer.ok) throw new Error(`The room answered ${answer.status}`);
  return new Uint8Array(await answer.arrayBuffer());
}
