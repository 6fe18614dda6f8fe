import { readGivenServer } from '../model/givenServer.ts';
import type { PictureServerOptions } from './pictureServer.ts';

/** What was given at the start, as it was written. */
interface Given {
  images?: string | undefined;
  'images-model'?: string | undefined;
  'images-key-file'?: string | undefined;
  /** Counts where no file is given. */
  key?: string | undefined;
}

/** Reads how to reach what makes pictures, if there is such a server, or says what is wrong. */
export function readPictureServerOptions(given: Given): PictureServerOptions | string | undefined {
  const { images: address, 'images-model': model, 'images-key-file': keyFile, key } = given;
  if (address === undefined) {
    return (model ?? keyFile) === undefined
      ? undefined
      : 'Name the picture server too: --images ADDRESS.';
  }
  const naming = { kind: 'picture server', keyOption: '--images-key-file' };
  const server = readGivenServer({ address, key, keyFile }, naming);
  if (typeof server === 'string') return server;
  // People may know the whole address, or that of the server alone.
  const path = server.url.pathname.replace(/\/+(images(\/(generations|edits))?\/*)?$/, '');
  return { address: `${server.url.origin}${path || '/v1'}`, model, key: server.key };
}
