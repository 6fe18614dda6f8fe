import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import * as v from 'valibot';
import type { ApiFailure } from '#lib/bridge/api/apiResult.ts';
import { getWebApiClient } from '#lib/bridge/api/appClient.ts';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import {
  pageWrittenSchema,
  type PagePayload,
  type PageWritten,
} from '#lib/bridge/wire/pagePayload.ts';
import { pageAddress } from './readPageManifest.ts';

/** "moved": somebody else has stored the page since. "room_moved": it is written in another room now. */
export type PageRefusal = 'moved' | 'room_moved' | 'unreachable' | 'signed_out' | 'refused';

export type PageWriteAnswer =
  ({ ok: true } & PageWritten) | { ok: false; reason: PageRefusal; cause?: string };

/** Stores the whole page over the version that is known here. */
export async function putPage(
  artifactId: string,
  page: PageDoc,
  version: number,
  roomEpoch?: number,
): Promise<PageWriteAnswer> {
  const client = getWebApiClient();
  if (!client) return { ok: false, reason: 'refused', cause: 'no_api_client' };
  const answer = await client.put(pageAddress(artifactId, 'page'), payloadOf(page, roomEpoch), {
    extraHeaders: { 'If-Match': quoteEtag(String(version)) },
  });
  if (answer.err) return { ok: false, ...refusalOf(answer.err) };
  return { ok: true, ...v.parse(pageWrittenSchema, answer.res) };
}

export function payloadOf(page: PageDoc, roomEpoch?: number): PagePayload {
  const files = page.files();
  return {
    entry: page.meta.entry,
    texts: files.flatMap((file) =>
      'text' in file ? [{ relPath: file.path, content: file.text }] : [],
    ),
    assets: files.flatMap((file) =>
      'asset' in file ? [{ relPath: file.path, sha256: file.asset.sha256 }] : [],
    ),
    ...(roomEpoch !== undefined && { roomEpoch }),
  };
}

function refusalOf({ kind, details }: ApiFailure): { reason: PageRefusal; cause: string } {
  const { reason }: { reason?: unknown } = Object(details);
  switch (kind) {
    case 'conflict':
    case 'precondition_failed':
      return { reason: reason === 'room_moved' ? 'room_moved' : 'moved', cause: kind };
    case 'network':
    case 'server':
    case 'rate_limited':
      return { reason: 'unreachable', cause: kind };
    case 'unauthorized':
      return { reason: 'signed_out', cause: kind };
    default:
      return { reason: 'refused', cause: kind };
  }
}
