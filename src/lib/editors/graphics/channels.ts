import * as v from 'valibot';
import { sha256Schema } from '#lib/bridge/channels/messageAttachment.ts';
import { route } from '#lib/bridge/channels/route.ts';

/** The pictures that a drawing can hold, with the endings of their files. */
export const LAYER_ENDINGS = { 'image/png': 'png', 'image/jpeg': 'jpg', 'image/webp': 'webp' };
export type LayerType = keyof typeof LAYER_ENDINGS;

export const isLayerImageType = (type: string): type is LayerType =>
  Object.hasOwn(LAYER_ENDINGS, type);

/** Where the service keeps a picture that was put into a drawing; its digest names it. */
export const LAYER_PATH = /^current\/m-([a-f0-9]{64})\.(?:png|jpg|webp)$/;

export const layerPath = (sha256: string, type: LayerType) =>
  `current/m-${sha256}.${LAYER_ENDINGS[type]}`;

export const layerFileSchema = v.object({
  relPath: v.pipe(v.string(), v.regex(LAYER_PATH)),
  sha256: sha256Schema,
});
export type LayerFile = v.InferOutput<typeof layerFileSchema>;

const version = v.pipe(v.number(), v.integer(), v.minValue(1));
export const canvasWriteResultSchema = v.object({
  /** Of what is stored now. */
  etag: sha256Schema,
  version,
  /** The one that stood there before. */
  fromVersion: version,
  changed: v.boolean(),
});
export type CanvasWriteResult = v.InferOutput<typeof canvasWriteResultSchema>;

interface CanvasToStore {
  canvasJson: string;
  /** Puts it among the versions for good, and the one that stands there stays the newest. */
  isAside?: boolean;
}

/** The requests by which drawings are saved; no page calls them. */
export const canvasRoutes = {
  /** Refused with "etag_mismatch" when the drawing has changed since, and with 428 when nobody says on which it stands. */
  write: route<{ artifactId: string } & CanvasToStore, CanvasWriteResult>()({
    method: 'PUT',
    address: '/v1/library-artifacts/:artifactId/canvas',
  }),
  /** A picture of at most 20 MB. It stays when a drawing that names it is saved within a day. */
  addLayer: route<{ artifactId: string; dataUrl: string }, LayerFile>()({
    method: 'POST',
    address: '/v1/library-artifacts/:artifactId/canvas/layers',
  }),
};
