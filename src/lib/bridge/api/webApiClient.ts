import {
  KEPT_HEADERS,
  type ApiFailure,
  type ApiRefusal,
  type ApiResult,
  type KeptHeaders,
} from './apiResult.ts';
import { classifyHttpFailure } from './classifyHttpFailure.ts';
import { API_MAX_ATTEMPTS, waitBeforeRepeat } from './repeating.ts';
import type { TokenStore } from './tokenStore.ts';
import { newTraceparent } from './traceContext.ts';

export const API_TIMEOUT_MS = 30_000;

export interface ApiRequestOptions {
  /** How many times the request may be sent; 1 means never again. */
  maxAttempts?: number;
  /** Allowed for each sending. */
  timeoutMs?: number;
  extraHeaders?: Record<string, string>;
  signal?: AbortSignal;
  /** Without the session. */
  anonymous?: boolean;
  /** The request may outlive the page. */
  keepalive?: boolean;
  /** The raw body, in place of a JSON one. */
  bytes?: BufferSource;
}

/** What the route table needs of a client; the desktop shell's tunnel has it too. */
export interface ApiClient {
  get(path: string, options?: ApiRequestOptions): Promise<ApiResult<unknown>>;
  post(path: string, body?: unknown, options?: ApiRequestOptions): Promise<ApiResult<unknown>>;
  patch(path: string, body?: unknown, options?: ApiRequestOptions): Promise<ApiResult<unknown>>;
  put(path: string, body?: unknown, options?: ApiRequestOptions): Promise<ApiResult<unknown>>;
  del(path: string, options?: ApiRequestOptions): Promise<ApiResult<unknown>>;
}

export interface ReadBlob {
  blob: Blob;
  /** What the service had to leave out of the file. */
  missing?: string[];
}

/** Lists, between commas, what a generated file lacks. */
const MISSING_HEADER = 'x-dovrane-missing';

interface ApiRequest extends ApiRequestOptions {
  method: string;
  path: string;
  body?: unknown;
}

/** Speaks HTTP to the API service. No call ever rejects: a failure is an answer too. */
export class WebApiClient implements ApiClient {
  /** Told when the service no longer knows the session; answers whether the page took it as over. */
  onSessionRefused: () => boolean = () => false;
  readonly #baseAddress: () => string;
  readonly #tokens: TokenStore;
  readonly #fetch: typeof fetch;

  constructor(
    baseAddress: () => string,
    tokens: TokenStore,
    fetch: typeof globalThis.fetch = (...request) => globalThis.fetch(...request),
  ) {
    this.#baseAddress = baseAddress;
    this.#tokens = tokens;
    this.#fetch = fetch;
  }

  get(path: string, options?: ApiRequestOptions): Promise<ApiResult<unknown>> {
    return this.#call({ ...options, method: 'GET', path }, readJson);
  }

  post(path: string, body?: unknown, options?: ApiRequestOptions): Promise<ApiResult<unknown>> {
    return this.#call({ ...options, method: 'POST', path, body }, readJson);
  }

  patch(path: string, body?: unknown, options?: ApiRequestOptions): Promise<ApiResult<unknown>> {
    return this.#call({ ...options, method: 'PATCH', path, body }, readJson);
  }

  put(path: string, body?: unknown, options?: ApiRequestOptions): Promise<ApiResult<unknown>> {
    return this.#call({ ...options, method: 'PUT', path, body }, readJson);
  }

  del(path: string, options?: ApiRequestOptions): Promise<ApiResult<unknown>> {
    return this.#call({ ...options, method: 'DELETE', path }, readJson);
  }

  getBlob(path: string, options?: ApiRequestOptions): Promise<ApiResult<ReadBlob>> {
    return this.#call({ ...options, method: 'GET', path }, readBlob);
  }

  postBlob(path: string, body: unknown, options?: ApiRequestOptions): Promise<ApiResult<ReadBlob>> {
    return this.#call({ ...options, method: 'POST', path, body }, readBlob);
  }

  async #call<Answer>(
    request: ApiRequest,
    read: (answer: Response) => Promise<Answer>,
  ): Promise<ApiResult<Answer>> {
    const { method, signal, maxAttempts = API_MAX_ATTEMPTS } = request;
    const conditional = isConditional(request);
    for (let repeats = 0; ; repeats += 1) {
      const result = await this.#send(request, read);
      if (!result.err) return result;
      const failure = result.err;
      // What an earlier sending removed, without its answer getting here, is gone as it should be.
      if (method === 'DELETE' && repeats > 0 && isGone(failure)) {
        return { res: await read(new Response()), status: 204 };
      }
      const last = repeats + 1 >= maxAttempts;
      const wait = last ? null : waitBeforeRepeat({ method, conditional, failure, repeats });
      if (wait === null || !(await pause(wait, signal))) return this.#refused(request, result);
    }
  }

  async #send<Answer>(
    request: ApiRequest,
    read: (answer: Response) => Promise<Answer>,
  ): Promise<ApiResult<Answer>> {
    const { path, signal, timeoutMs = API_TIMEOUT_MS } = request;
    const timeout = AbortSignal.timeout(timeoutMs);
    try {
      const answer = await this.#fetch(this.#baseAddress() + path, {
        method: request.method,
        headers: this.#headers(request),
        body: request.bytes ?? (request.body === undefined ? null : JSON.stringify(request.body)),
        signal: signal ? AbortSignal.any([signal, timeout]) : timeout,
        credentials: request.anonymous ? 'omit' : 'same-origin',
        keepalive: request.keepalive ?? false,
      });
      const { status, headers } = answer;
      if (answer.ok) return { res: await read(answer), status, ...keptHeaders(headers) };
      const body = await readJson(answer).catch(() => undefined);
      return { err: classifyHttpFailure({ status, body, headers }) };
    } catch (cause) {
      return {
        err: classifyHttpFailure(cause instanceof Error ? cause : new Error(String(cause))),
      };
    }
  }

  #headers({ extraHeaders, anonymous, body, bytes }: ApiRequest): Headers {
    const headers = new Headers({ traceparent: newTraceparent() });
    if (bytes) headers.set('content-type', 'application/octet-stream');
    else if (body !== undefined) headers.set('content-type', 'application/json');
    const token = anonymous ? null : this.#tokens.getAccess();
    if (token !== null) headers.set('authorization', `Bearer ${token}`);
    for (const [name, value] of Object.entries(extraHeaders ?? {})) headers.set(name, value);
    return headers;
  }

  #refused(request: ApiRequest, refusal: ApiRefusal): ApiRefusal {
    if (refusal.err.kind === 'unauthorized' && !request.anonymous) this.onSessionRefused();
    return refusal;
  }
}

/** Whether a path reads a file of an artefact rather than a record. */
export function readsAFile(path: string): boolean {
  return path.split('?', 1)[0]?.includes('/asset/') ?? false;
}

async function readJson(answer: Response): Promise<unknown> {
  const text = await answer.text();
  return text === '' ? undefined : JSON.parse(text);
}

async function readBlob(answer: Response): Promise<ReadBlob> {
  const missing = answer.headers.get(MISSING_HEADER);
  return {
    blob: await answer.blob(),
    ...(missing && { missing: missing.split(',').map((part) => part.trim()) }),
  };
}

function keptHeaders(headers: Headers): { headers?: KeptHeaders } {
  const kept = KEPT_HEADERS.flatMap((name) => {
    const value = headers.get(name);
    return value ? [[name, value]] : [];
  });
  return kept.length > 0 ? { headers: Object.fromEntries(kept) } : {};
}

function isConditional({ extraHeaders = {} }: ApiRequest): boolean {
  return Object.keys(extraHeaders).some((name) => /^if-(none-)?match$/i.test(name));
}

function isGone({ kind }: ApiFailure): boolean {
  return kind === 'not_found' || kind === 'gone';
}

/** Resolves to false as soon as the signal fires. */
function pause(ms: number, signal?: AbortSignal): Promise<boolean> {
  if (signal?.aborted) return Promise.resolve(false);
  return new Promise((resolve) => {
    const timer = setTimeout(end, ms, true);
    const stop = () => end(false);
    signal?.addEventListener('abort', stop);
    function end(waited: boolean) {
      clearTimeout(timer);
      signal?.removeEventListener('abort', stop);
      resolve(waited);
    }
  });
}
