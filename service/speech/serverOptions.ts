import { readGivenServer } from '../model/givenServer.ts';
import type { SpeechServerOptions } from './speechServer.ts';

/** What was given at the start, as it was written. */
interface Given {
  transcribe?: string | undefined;
  'transcribe-model'?: string | undefined;
  'transcribe-key-file'?: string | undefined;
  /** Counts where no file is given. */
  key?: string | undefined;
}

/** Reads how to reach what writes speech down, if there is such a server, or says what is wrong. */
export function readSpeechServerOptions(given: Given): SpeechServerOptions | string | undefined {
  const {
    transcribe: address,
    'transcribe-model': model,
    'transcribe-key-file': keyFile,
    key,
  } = given;
  if (address === undefined) {
    return (model ?? keyFile) === undefined
      ? undefined
      : 'Name the speech server too: --transcribe ADDRESS.';
  }
  const naming = { kind: 'speech server', keyOption: '--transcribe-key-file' };
  const server = readGivenServer({ address, key, keyFile }, naming);
  if (typeof server === 'string') return server;
  const path = server.url.pathname.replace(/\/+((transcriptions|translations)\/*)?$/, '');
  // People know the address of a server, or that of its language models: both lead there.
  const folder = path === '' || path === '/v1' ? '/v1/audio' : path;
  return { address: server.url.origin + folder, model, key: server.key };
}
