import type { Failure } from '#lib/bridge/failures/bridgeError.ts';
import { failureFromProblem } from '#lib/bridge/failures/failure.ts';
import type { UploadTicket } from '../channels.ts';

/** Sends the bytes of a file to where they go. `fetch` would not tell how far they are. */
export function putBytes(
  { uploadUrl, headers }: Pick<UploadTicket, 'uploadUrl' | 'headers'>,
  body: Blob,
  onProgress: (fraction: number) => void,
  signal: AbortSignal,
): Promise<void> {
  return new Promise((resolve, reject: (failure: unknown) => void) => {
    if (signal.aborted) return reject(signal.reason);
    const request = new XMLHttpRequest();
    request.open('PUT', uploadUrl);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.upload.addEventListener('progress', ({ loaded, total }) =>
      onProgress(total > 0 ? loaded / total : 0),
    );
    request.addEventListener('load', () => {
      const { status } = request;
      if (status >= 200 && status < 300) resolve();
      else reject(failureFromProblem({ status }));
    });
    request.addEventListener('error', () => {
      const failure: Failure = { kind: 'network', message: 'The upload broke off.' };
      reject(failure);
    });
    request.addEventListener('abort', () => reject(signal.reason));
    signal.addEventListener('abort', () => request.abort(), { once: true });
    request.send(body);
  });
}
