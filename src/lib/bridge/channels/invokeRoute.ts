import type { ApiResult } from '../api/apiResult.ts';
import type { ApiClient, ApiRequestOptions } from '../api/webApiClient.ts';
import { toBridgeError } from '../failures/bridgeError.ts';
import { envelopeError } from '../failures/envelope.ts';
import { rowOf } from './areaChannels.ts';
import type { AnyRoute, RouteContext } from './route.ts';

/** Answers a channel with one request, as its row says. */
export async function invokeRoute(
  client: ApiClient,
  context: RouteContext,
  channel: string,
  payload: unknown,
): Promise<unknown> {
  const entry = await rowOf(channel);
  if (!entry) throw new Error(`canal indisponible en mode web: ${channel}`);
  const input = payload ?? {};
  return shape(await send(client, context, entry, input), context, entry, input);
}

function send(
  client: ApiClient,
  context: RouteContext,
  entry: AnyRoute,
  payload: unknown,
): Promise<ApiResult<unknown>> {
  const path = withQuery(entry.path(payload, context), entry.query?.(payload, context));
  const options = requestOptions(entry, payload, context);
  const body = entry.body?.(payload, context);
  switch (entry.method) {
    case 'GET':
      return client.get(path, options);
    case 'POST':
      return client.post(path, body, options);
    case 'PATCH':
      return client.patch(path, body, options);
    case 'PUT':
      return client.put(path, body, options);
    case 'DELETE':
      return client.del(path, options);
  }
}

async function shape(
  result: ApiResult<unknown>,
  context: RouteContext,
  entry: AnyRoute,
  payload: unknown,
): Promise<unknown> {
  if (entry.map) return entry.map(result, payload, context);
  const { err, res } = result;
  if (err?.kind === 'not_found' && entry.notFoundAsNull) return null;
  if (err && entry.enveloped) return { ok: false, error: envelopeError(err) };
  if (err) throw toBridgeError(err);
  const data = entry.transform ? await entry.transform(res, payload, context) : res;
  return entry.enveloped ? { ok: true, data } : data;
}

function withQuery(path: string, members: Record<string, unknown> = {}): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(members)) {
    if (value !== undefined) query.append(name, String(value));
  }
  if (query.size === 0) return path;
  return `${path}${path.includes('?') ? '&' : '?'}${query}`;
}

/** Only what is set, and nothing at all when nothing is. */
function requestOptions(
  entry: AnyRoute,
  payload: unknown,
  context: RouteContext,
): ApiRequestOptions | undefined {
  const { anonymous, timeoutMs } = entry;
  const extraHeaders = entry.headers?.(payload, context);
  const bytes = entry.bytes?.(payload);
  const options = {
    ...(anonymous && { anonymous }),
    ...(extraHeaders && { extraHeaders }),
    ...(entry.keepalive?.(payload) && { keepalive: true }),
    ...(bytes && { bytes }),
    ...(timeoutMs !== undefined && { timeoutMs }),
  };
  return Object.keys(options).length > 0 ? options : undefined;
}
