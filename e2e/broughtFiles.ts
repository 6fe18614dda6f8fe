import { createHash } from 'node:crypto';
import type { APIRequestContext } from '@playwright/test';
import * as v from 'valibot';

const madeSchema = v.object({ id: v.string() });

/** Puts something into the library; answers its id. */
export async function make(
  request: APIRequestContext,
  address: string,
  data: object,
): Promise<string> {
  const answer = await request.post(`/v1/library-artifacts${address}`, { data });
  return v.parse(madeSchema, await answer.json()).id.replace('art_', '');
}

/** The same with a file that somebody brings along. */
export async function bring(
  request: APIRequestContext,
  fileName: string,
  bytes: Uint8Array,
): Promise<string> {
  const sha256 = createHash('sha256').update(bytes).digest('hex');
  const blob = { sha256, sizeBytes: bytes.length, mimeType: 'application/octet-stream' };
  const place = await (await request.post('/v1/sync/blobs/upload-url', { data: blob })).json();
  if (place.uploadUrl) {
    const headers = place.uploadHeaders;
    await request.put(place.uploadUrl, { headers, data: Buffer.from(bytes) });
    await request.post(`/v1/sync/blobs/confirm/${sha256}`, { data: {} });
  }
  return make(request, '/documents', { sha256, fileName });
}
