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

/** One that is made takes long, and longer still on somebody's own computer. */
export const IMAGE_LAYER_TIMEOUT_MS = 135_000;

export const imageSizeSchema = v.pipe(
  v.string(),
  v.regex(/^\d{2,5}x\d{2,5}$/, 'a size is `<width>x<height>`'),
  v.check(
    (size) => sidesOf(size).every((side) => side % 32 === 0 && side >= 256 && side <= 1536),
    'each side is a multiple of 32 between 256 and 1536',
  ),
);

export function sidesOf(size: string): [width: number, height: number] {
  const [width = 0, height = 0] = size.split('x').map(Number);
  return [width, height];
}

export const imagePromptSchema = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(4000));

/** Names a picture for the service: one of a drawing, or one that was uploaded. */
export const imageLayerRefSchema = v.union([
  v.strictObject({ sha256: sha256Schema }),
  v.pipe(
    v.strictObject({
      artifactId: v.pipe(v.string(), v.minLength(1), v.maxLength(64)),
      relPath: v.pipe(v.string(), v.regex(LAYER_PATH, 'the path the api minted for this layer')),
      sha256: sha256Schema,
    }),
    v.check(
      ({ relPath, sha256 }) => relPath.includes(sha256),
      'the path and the digest name two different pictures',
    ),
  ),
]);
export type ImageLayerRef = v.InferOutput<typeof imageLayerRefSchema>;

export const generatedImageSchema = v.object({
  image: v.object({
    sha256: sha256Schema,
    sizeBytes: v.pipe(v.number(), v.integer(), v.minValue(1)),
    relPath: v.optional(v.string()),
    artifactId: v.optional(v.string()),
    url: v.optional(v.pipe(v.string(), v.url())),
  }),
  /** What the server made of the words. */
  revisedPrompt: v.optional(v.string()),
});
export type GeneratedImage = v.InferOutput<typeof generatedImageSchema>;

interface ImageToMake {
  prompt: string;
  size: string;
}

/** Who makes pictures here: a model for them, the language model, or nobody but the examples. */
export type ImageEngine = 'model' | 'drawing' | 'examples';

/** The requests by which pictures are made of words. */
export const imageRoutes = {
  generate: route<ImageToMake, GeneratedImage>()({
    method: 'POST',
    address: '/v1/canvas-images/generations',
  }),
  edit: route<ImageToMake & { images: readonly ImageLayerRef[] }, GeneratedImage>()({
    method: 'POST',
    address: '/v1/canvas-images/edits',
  }),
  engine: route<void, { engine: ImageEngine }>()({
    method: 'GET',
    address: '/v1/canvas-images',
  }),
};

/** Where whoever asked for a picture finds it. */
export const MADE_IMAGE = '/v1/library-artifacts/media/:sha256';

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

export const toDvgResultSchema = v.object({
  artifactId: v.string(),
  kind: v.literal('dvg'),
  /** It was something else before. */
  changed: v.boolean(),
});
export type ToDvgResult = v.InferOutput<typeof toDvgResultSchema>;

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
  /** Makes a graphic of a photograph; its files stay. */
  toDvg: route<{ artifactId: string; kind: 'dvg' }, ToDvgResult>()({
    method: 'PUT',
    address: '/v1/library-artifacts/:artifactId/kind',
  }),
  /** A picture of at most 20 MB. It stays when a drawing that names it is saved within a day. */
  addLayer: route<{ artifactId: string; dataUrl: string }, LayerFile>()({
    method: 'POST',
    address: '/v1/library-artifacts/:artifactId/canvas/layers',
  }),
};
