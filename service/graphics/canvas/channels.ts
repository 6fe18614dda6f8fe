import { sniffImage } from '@dovrane/engines/office/sniffImage.ts';
import * as v from 'valibot';
import { canvasRoutes, isLayerImageType, layerPath } from '#lib/editors/graphics/channels.ts';
import { reachable } from '../../artifacts/assets.ts';
import { MEGABYTE } from '../../common/body.ts';
import { keepContent } from '../../common/contents.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { notFound, refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import type { Artifact } from '../../artifacts/artifacts.ts';
import { addLayer } from './layers.ts';
import { becomeGraphic, storeDrawing } from './storeDrawing.ts';

/** Also of a drawing whose pictures nobody could store: it holds them itself. */
const LONGEST_DRAWING = 64 * MEGABYTE;
const LARGEST_LAYER = 20 * MEGABYTE;

/** Base64 takes a third more than what it holds. */
const LONGEST_LAYER = (LARGEST_LAYER * 4) / 3 + 1024;

export const canvasChannels = answerChannels(canvasRoutes, {
  write: endpoint({
    limit: LONGEST_DRAWING,
    body: v.object({ canvasJson: v.string(), isAside: v.optional(v.boolean(), false) }),
    handle({ service, account, params: { artifactId }, body, ifMatch }) {
      const found = graphicToChange(service, account.id, artifactId);
      if (!found.ok) return found;
      const author = { kind: 'person', id: account.id } as const;
      const stored = storeDrawing(service, found.artifact, { ...body, ifMatch, author });
      return 'ok' in stored ? stored : reply(stored, { etag: stored.etag });
    },
  }),
  toDvg: endpoint({
    body: v.object({ kind: v.literal('dvg') }),
    handle({ service, account, params: { artifactId }, body: { kind } }) {
      const found = graphicToChange(service, account.id, artifactId);
      if (!found.ok) return found;
      const { artifact } = found;
      const changed = artifact.kind !== kind;
      if (changed) becomeGraphic(service, artifact);
      return reply({ artifactId: artifact.id, kind, changed });
    },
  }),
  addLayer: endpoint({
    limit: LONGEST_LAYER,
    body: v.object({ dataUrl: v.string() }),
    handle({ service, account, params: { artifactId }, body: { dataUrl } }) {
      const found = graphicToChange(service, account.id, artifactId);
      if (!found.ok) return found;
      const bytes = Buffer.from(dataUrl.slice(dataUrl.indexOf(',') + 1), 'base64');
      // Pictures are not always what they are called.
      const type = `image/${sniffImage(bytes)?.kind}`;
      if (!isLayerImageType(type)) {
        return refuse(415, 'It is no PNG, JPEG or WebP.', { reason: 'no_layer_picture' });
      }
      if (bytes.length > LARGEST_LAYER) {
        return refuse(413, 'The picture is larger than 20 MB.', { reason: 'layer_too_large' });
      }
      const sha256 = keepContent(service, bytes);
      const relPath = layerPath(sha256, type);
      addLayer(service, found.artifact.id, { path: relPath, sha256, size: bytes.length });
      return reply({ relPath, sha256 }, { status: 201 });
    },
  }),
});

/** A picture becomes one when somebody draws on it. */
const DRAWN_ON = new Set(['dvg', 'image']);

function graphicToChange(
  service: Service,
  accountId: string,
  id: string,
): { ok: true; artifact: Artifact } | Refusal {
  const found = reachable(service, accountId, id);
  if (!found || !DRAWN_ON.has(found.artifact.kind)) return notFound('graphic');
  const { artifact, access } = found;
  return access.canWrite
    ? { ok: true, artifact }
    : refuse(403, 'You may read this, and not change it.');
}
