import {
  DEFAULT_SIZE,
  emptyCarry,
  type EditedScene,
  type SceneCarry,
} from '@dovrane/engines/graphics/scene/scene.ts';
import type { ImageShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { readMediaManifest } from '#lib/artifacts/mediaManifest.ts';
import { redrawn } from '../board/pictures/insertPicture.ts';
import type { GraphicBridge } from './graphicBridge.ts';
import type { PictureMap } from './scenePictures.ts';

/** A picture that somebody opens to draw on it. */
export interface Photograph {
  /** Its path within the artefact. */
  file: string;
  /** The file that tells whose it is. */
  credits?: string | undefined;
}

interface Place {
  bridge: GraphicBridge;
  artifactId: string;
}

export const emptyScene = (): EditedScene =>
  withBoard({ shapes: [], guides: [], ...DEFAULT_SIZE, carry: emptyCarry() });

/** One board around everything. */
function withBoard(scene: EditedScene): EditedScene {
  const { width: w, height: h, carry } = scene;
  const board = { id: 'board', name: '', x: 0, y: 0, w, h };
  return { ...scene, carry: { ...carry, artboards: [board] } };
}

/** A photograph as the only shape of a drawing in its size. Rejects when it cannot be read. */
export async function photographScene(
  { file, credits }: Photograph,
  pictures: PictureMap,
  { bridge, artifactId }: Place,
): Promise<EditedScene> {
  const [read, carry] = await Promise.all([
    bridge.invoke('artifact:readAssetDataUrl', { artifactId, relPath: file }),
    credits === undefined ? emptyCarry() : readCredits(credits, bridge),
  ]);
  if (!read.ok) throw new Error(`${file} cannot be read.`);
  const { href, width, height } = await keepable(read.dataUrl);
  if (href === read.dataUrl) pictures.set(href, file);
  const shape: ImageShape = {
    id: 'bg',
    kind: 'image',
    href,
    x: 0,
    y: 0,
    w: width,
    h: height,
    stroke: 'none',
    strokeWidth: 0,
    fill: 'none',
  };
  return withBoard({ shapes: [shape], guides: [], width, height, carry });
}

async function readCredits(path: string, bridge: GraphicBridge): Promise<SceneCarry> {
  const carry = emptyCarry();
  const read = await bridge.invoke('file:read', { path });
  const { attribution, generated } = (read.ok && readMediaManifest(read.content)) || {};
  const { license, ...others } = attribution ?? {};
  return {
    ...carry,
    ...(attribution && { attribution: { ...others, ...(license !== null && { license }) } }),
    ...(generated && { generated }),
  };
}

/** Drawings keep neither SVG nor moving pictures: these are drawn once. */
async function keepable(dataUrl: string) {
  const image = new Image();
  image.src = dataUrl;
  await image.decode();
  const { naturalWidth: width, naturalHeight: height } = image;
  const isKept = /^data:image\/(png|jpeg|webp);/.test(dataUrl);
  const scale = dataUrl.startsWith('data:image/svg') ? 2 : 1;
  return { href: isKept ? dataUrl : redrawn(image, scale), width, height };
}

/** Whoever draws on somebody's picture changes it, and its credits say so. */
export function asModified(carry: SceneCarry): SceneCarry {
  const { attribution } = carry;
  return !attribution || attribution.modified
    ? carry
    : { ...carry, attribution: { ...attribution, modified: true } };
}
