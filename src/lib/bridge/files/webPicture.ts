import { pageChannel, type PageTools } from '../channels/pageChannel.ts';
import { toBridgeError } from '../failures/bridgeError.ts';

/** Has the service fetch a picture from the web: no page asks another host for anything. */
async function fetchPicture(
  { address }: { address: string },
  { client }: PageTools,
): Promise<Blob> {
  const { err, res } = await client.postBlob('/v1/pictures', { address });
  if (err) throw toBridgeError(err);
  return res.blob;
}

export const pictureHandlers = { 'picture:fetch': pageChannel(fetchPicture) };
