import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { isSafeRelativePath } from '#lib/bridge/wire/assetPaths.ts';
import { LAYER_PATH, type ImageLayerRef } from '../channels.ts';
import type { GraphicBridge } from './graphicBridge.ts';

/** The paths of stored pictures, by their data: none is sent twice. */
export type PictureMap = Map<string, string>;

interface Place {
  bridge: GraphicBridge;
  artifactId: string;
}

/** While a drawing is edited it holds its pictures itself. One that cannot be read keeps its path. */
export async function inlineSceneImages(
  shapes: readonly DvgShape[],
  pictures: PictureMap,
  { bridge, artifactId }: Place,
): Promise<readonly DvgShape[]> {
  const inlined: DvgShape[] = [];
  for (const shape of shapes) {
    // Only files of this artefact are read, and nothing on the web: that would tell who looks.
    const isStored = shape.kind === 'image' && isSafeRelativePath(shape.href);
    const read =
      isStored && !shape.href.startsWith('data:')
        ? await bridge.invoke('artifact:readAssetDataUrl', { artifactId, relPath: shape.href })
        : { ok: false as const };
    if (!read.ok || shape.kind !== 'image') {
      inlined.push(shape);
      continue;
    }
    pictures.set(read.dataUrl, shape.href);
    inlined.push({ ...shape, href: read.dataUrl });
  }
  return inlined;
}

/** The file holds paths in place of pictures. One that cannot be stored stays in it. */
export async function storeSceneImages(
  shapes: readonly DvgShape[],
  pictures: PictureMap,
  { bridge, artifactId }: Place,
): Promise<readonly DvgShape[]> {
  const stored: DvgShape[] = [];
  for (const shape of shapes) {
    if (shape.kind !== 'image' || !shape.href.startsWith('data:')) {
      stored.push(shape);
      continue;
    }
    const dataUrl = shape.href;
    if (!pictures.has(dataUrl)) {
      const answer = await bridge.invoke('artifact:writeAssetFromDataUrl', { artifactId, dataUrl });
      if (answer.ok) pictures.set(dataUrl, answer.relPath);
    }
    stored.push({ ...shape, href: pictures.get(dataUrl) ?? dataUrl });
  }
  return stored;
}

/** How the service finds a picture of the drawing, which is stored for that where it was not yet. */
export async function nameImageForEdit(
  picture: string,
  pictures: PictureMap,
  { bridge, artifactId }: Place,
): Promise<ImageLayerRef | undefined> {
  const known = refOf(artifactId, pictures.get(picture) ?? picture);
  if (known) return known;
  let dataUrl = picture;
  if (!picture.startsWith('data:')) {
    const read = await bridge.invoke('artifact:readAssetDataUrl', { artifactId, relPath: picture });
    if (!read.ok) return undefined;
    dataUrl = read.dataUrl;
  }
  const stored = await bridge.invoke('artifact:writeAssetFromDataUrl', { artifactId, dataUrl });
  return stored.ok ? refOf(artifactId, stored.relPath) : undefined;
}

function refOf(artifactId: string, relPath: string): ImageLayerRef | undefined {
  const [, sha256] = LAYER_PATH.exec(relPath) ?? [];
  return sha256 === undefined ? undefined : { artifactId, relPath, sha256 };
}
