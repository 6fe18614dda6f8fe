import type { ApiResult } from '../api/apiResult.ts';
import type { ApiClient, ApiRequestOptions } from '../api/webApiClient.ts';
import type { HttpMethod } from '../channels/route.ts';
import type { Bridge } from './bridge.ts';
import { cancelOnAbort } from './cancelOnAbort.ts';

/** A request that the desktop shell makes for the page. */
export interface TunnelledRequest {
  method: HttpMethod;
  path: string;
  body?: unknown;
  bytes?: BufferSource;
  headers?: Record<string, string>;
  anonymous?: true;
  timeoutMs?: number;
  /** Names the request for `api:cancel`. */
  requestId?: string;
}

interface TunnelOptions {
  /** Stops every request made through the tunnel. */
  signal?: AbortSignal | undefined;
  newRequestId?: () => string;
}

/** The API client of the desktop build: the shell holds the session and speaks to the service. */
export function createTunnel(
  shell: Pick<Bridge, 'invoke'>,
  { signal: shared, newRequestId = () => crypto.randomUUID() }: TunnelOptions = {},
): ApiClient {
  async function request(
    method: HttpMethod,
    path: string,
    body: unknown,
    { extraHeaders, bytes, anonymous, timeoutMs, signal = shared }: ApiRequestOptions = {},
  ): Promise<ApiResult<unknown>> {
    const requestId = signal && newRequestId();
    const answer = shell.invoke('api:request', {
      method,
      path,
      ...(body !== undefined && { body }),
      ...(bytes && { bytes }),
      ...(extraHeaders && { headers: extraHeaders }),
      ...(anonymous && { anonymous }),
      ...(timeoutMs !== undefined && { timeoutMs }),
      ...(requestId && { requestId }),
    });
    if (!signal || !requestId) return answer;
    return cancelOnAbort(answer, signal, () => shell.invoke('api:cancel', { requestId }));
  }

  return {
    get: (path, options) => request('GET', path, undefined, options),
    post: (path, body, options) => request('POST', path, body, options),
    patch: (path, body, options) => request('PATCH', path, body, options),
    put: (path, body, options) => request('PUT', path, body, options),
    del: (path, options) => request('DELETE', path, undefined, options),
  };
}
