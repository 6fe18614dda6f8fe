import * as v from 'valibot';
import type { ApiFailure } from '#lib/bridge/api/apiResult.ts';
import { fillAddress } from '#lib/bridge/channels/address.ts';
import { pageChannel, type PageTools } from '#lib/bridge/channels/pageChannel.ts';
import { failureReason, failureStatus } from '#lib/bridge/failures/failure.ts';
import type { StoredBlob } from '#lib/bridge/files/awaitBlobVerified.ts';
import { storeBlob } from '#lib/bridge/files/storeBlob.ts';
import { fromBase64, toBase64 } from '#lib/core/base64.ts';
import {
  generatedImageSchema,
  IMAGE_LAYER_TIMEOUT_MS,
  imageRoutes,
  isLayerImageType,
  MADE_IMAGE,
  type ImageEngine,
  type ImageLayerRef,
} from './channels.ts';

interface ImageToMake {
  prompt: string;
  /** `<width>x<height>` */
  size: string;
}

export interface FailedImage {
  ok: false;
  /** What the service says, or the key of a text. */
  error: string;
  reason: string;
  /** The service's own word for what stands in the way, where pages have a text for it. */
  cause?: string;
}

export type ImageResult = { ok: true; dataUrl: string } | FailedImage;

/** What stands in the way, as far as a person can do something about it. */
export function imageFailureKind(status: number, reason: string | undefined) {
  if (reason === 'sources_too_large_for_engine') return 'too_large';
  if (reason === 'storage_quota_exceeded') return 'storage_full';
  if (status === 401 || status === 403) return 'refused';
  return status === 402 ? 'quota' : 'failure';
}

function failed(failure: ApiFailure): FailedImage {
  const cause = failureReason(failure);
  return {
    ok: false,
    error: failure.message,
    reason: imageFailureKind(failureStatus(failure), cause),
    ...(cause !== undefined && { cause }),
  };
}

/** Asked once only: a second picture may cost money as well. */
async function make(
  address: string,
  body: object,
  { client, signal }: PageTools,
): Promise<ImageResult> {
  const whileWanted = signal && { signal };
  const { err, res } = await client.post(address, body, {
    maxAttempts: 1,
    timeoutMs: IMAGE_LAYER_TIMEOUT_MS,
    ...whileWanted,
  });
  if (err) return failed(err);
  const made = v.safeParse(generatedImageSchema, res);
  if (!made.success) return { ok: false, error: 'the api answered no image', reason: 'failure' };
  const { sha256 } = made.output.image;
  const read = await client.getBlob(fillAddress(MADE_IMAGE, { sha256 }), whileWanted);
  if (read.err) return failed(read.err);
  const { blob } = read.res;
  const bytes = new Uint8Array(await blob.arrayBuffer());
  return { ok: true, dataUrl: `data:${blob.type};base64,${toBase64(bytes)}` };
}

async function storeLayer(
  { dataUrl }: { dataUrl: string },
  { client, signal }: PageTools,
): Promise<StoredBlob> {
  const [, type, base64] = /^data:([\w.+/-]+);base64,([\w+/=\s]+)$/.exec(dataUrl) ?? [];
  if (type === undefined || base64 === undefined) {
    return { ok: false, error: 'image:storeLayer takes a base64 data URL' };
  }
  if (!isLayerImageType(type)) {
    return { ok: false, error: `image:storeLayer takes a picture, not ${type}` };
  }
  const bytes = new Uint8Array(fromBase64(base64));
  return storeBlob(client, bytes.buffer, type, signal && { signal });
}

/** How pictures are made of words. */
export const imageHandlers = {
  'image:generateLayer': pageChannel<ImageToMake, ImageResult>(({ prompt, size }, tools) =>
    make(imageRoutes.generate.address, { prompt, size }, tools),
  ),
  'image:editLayer': pageChannel<ImageToMake & { images: readonly ImageLayerRef[] }, ImageResult>(
    ({ images, prompt, size }, tools) =>
      make(imageRoutes.edit.address, { images, prompt, size }, tools),
  ),
  'image:storeLayer': pageChannel(storeLayer),
  /** Who makes them; undefined when the service does not say. */
  'image:engine': pageChannel<object, ImageEngine | undefined>(async (_, { client }) => {
    const { res } = await client.get(imageRoutes.engine.address);
    const read = v.safeParse(
      v.object({ engine: v.picklist(['model', 'drawing', 'examples']) }),
      res,
    );
    return read.success ? read.output.engine : undefined;
  }),
};
