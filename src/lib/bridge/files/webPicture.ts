import { pageChannel, type PageTools } from '../channels/pageChannel.ts';
import { toBridgeError } from '../failures/bridgeError.ts';

/** Large films take their time; the service gives up as soon as nothing more comes. */
const PATIENCE_MS = 600_000;

/** Has the service fetch a picture, a film or a sound from the web: no page asks another host for anything. */
async function fetchPicture(
  { address }: { address: string },
  { client }: PageTools,
): Promise<Blob> {
  const { err, res } = await client.postBlob(
    '/v1/pictures',
    { address },
    { timeoutMs: PATIENCE_MS },
  );
  if (err) throw toBridgeError(err);
  return res.blob;
}

export const pictureHandlers = { 'picture:fetch': pageChannel(fetchPicture) };
