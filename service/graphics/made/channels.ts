import { sniffImage } from '@dovrane/engines/office/sniffImage.ts';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { Hono } from 'hono';
import * as v from 'valibot';
import { sha256Schema } from '#lib/bridge/channels/messageAttachment.ts';
import {
  imageLayerRefSchema,
  imagePromptSchema,
  imageRoutes,
  imageSizeSchema,
  layerPath,
  isLayerImageType,
  MADE_IMAGE,
  type GeneratedImage,
  type ImageLayerRef,
} from '#lib/editors/graphics/channels.ts';
import { findArtifactFile } from '../../artifacts/artifacts.ts';
import { reachable } from '../../artifacts/assets.ts';
import type { Account } from '../../common/accounts.ts';
import { keepContent, readContent } from '../../common/contents.ts';
import { answerChannels, endpoint, reply, type Reply } from '../../common/endpoints.ts';
import { notFound, problem, refuse, type Refusal } from '../../common/refusal.ts';
import { sendContent } from '../../common/sendContent.ts';
import type { Env, Service } from '../../common/service.ts';
import { markReceived, ticketFor, uploadedSize } from '../../uploads/uploads.ts';
import { findLayer } from '../canvas/layers.ts';
import { engineOf, makePicture, type Wanted } from './makePicture.ts';

/** One to change, and up to four beside it. */
const MOST_SOURCES = 5;
const wanted = { prompt: imagePromptSchema, size: imageSizeSchema };

export const imageChannels = answerChannels(imageRoutes, {
  engine: endpoint({ handle: ({ service }) => reply({ engine: engineOf(service) }) }),
  generate: endpoint({
    body: v.object(wanted),
    handle: ({ service, account, body, left }) =>
      make(service, account, { ...body, sources: [] }, left),
  }),
  edit: endpoint({
    body: v.object({
      ...wanted,
      images: v.pipe(v.array(imageLayerRefSchema), v.minLength(1), v.maxLength(MOST_SOURCES)),
    }),
    handle({ service, account, body: { images, ...asked }, left }) {
      const sources = images.flatMap((image) => {
        const isTheirs = mayRead(service, account.id, image);
        return (isTheirs && readContent(service, image.sha256)) || [];
      });
      // Nobody learns whether there is such a picture.
      if (sources.length < images.length) {
        return refuse(403, 'You may not read one of these pictures.', { reason: 'not_yours' });
      }
      return make(service, account, { ...asked, sources }, left);
    },
  }),
});

function mayRead(service: Service, accountId: string, image: ImageLayerRef): boolean {
  if (!('artifactId' in image)) return uploadedSize(service, accountId, image.sha256) !== undefined;
  const { artifactId, relPath } = image;
  const artifact = reachable(service, accountId, artifactId)?.artifact;
  return (
    artifact !== undefined &&
    (findArtifactFile(service, artifact.id, relPath) ?? findLayer(service, artifact.id, relPath))
      ?.sha256 === image.sha256
  );
}

async function make(
  service: Service,
  account: Account,
  asked: Omit<Wanted, 'locale'>,
  left: AbortSignal,
): Promise<Reply<GeneratedImage> | Refusal> {
  const made = await makePicture(
    service,
    { ...asked, locale: resolveLocale(account.locale) },
    left,
  );
  if (!made.ok) return made;
  const { bytes, revisedPrompt } = made;
  const sha256 = keepContent(service, bytes);
  // It is theirs, as if they had brought it: the next change can name it.
  ticketFor(service, account.id, { sha256, size: bytes.length });
  markReceived(service, account.id, sha256);
  const image = { sha256, sizeBytes: bytes.length };
  return reply({ image, ...(revisedPrompt && { revisedPrompt }) });
}

/** Hands over a picture to whoever had it made. */
export function serveMadeImages(app: Hono<Env>, service: Service): void {
  app.get(MADE_IMAGE, (c) => {
    const sha256 = c.req.param('sha256');
    const isTheirs =
      v.is(sha256Schema, sha256) && uploadedSize(service, c.get('account').id, sha256);
    const bytes = isTheirs ? readContent(service, sha256) : undefined;
    const type = bytes && `image/${sniffImage(bytes)?.kind}`;
    if (!type || !isLayerImageType(type)) return problem(c, notFound('picture'));
    return sendContent(c, service, { path: layerPath(sha256, type), sha256 });
  });
}
