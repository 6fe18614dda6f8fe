import { picturesIn, withPictures } from '@dovrane/engines/graphics/scene/picturesIn.ts';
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
export function inlineSceneImages(
  shapes: readonly DvgShape[],
  pictures: PictureMap,
  { bridge, artifactId }: Place,
): Promise<readonly DvgShape[]> {
  return changePictures(shapes, async (href) => {
    // Only files of this artefact are read, and nothing on the web: that would tell who looks.
    if (!isSafeRelativePath(href) || href.startsWith('data:')) return href;
    const read = await bridge.invoke('artifact:readAssetDataUrl', { artifactId, relPath: href });
    if (!read.ok) return href;
    pictures.set(read.dataUrl, href);
    return read.dataUrl;
  });
}

/** The file holds paths in place of pictures. One that cannot be stored stays in it. */
export function storeSceneImages(
  shapes: readonly DvgShape[],
  pictures: PictureMap,
  { bridge, artifactId }: Place,
): Promise<readonly DvgShape[]> {
  return changePictures(shapes, async (dataUrl) => {
    if (!dataUrl.startsWith('data:')) return dataUrl;
    if (!pictures.has(dataUrl)) {
      const answer = await bridge.invoke('artifact:writeAssetFromDataUrl', { artifactId, dataUrl });
      if (answer.ok) pictures.set(dataUrl, answer.relPath);
    }
    return pictures.get(dataUrl) ?? dataUrl;
  });
}

/** One after the other, and each once. */
async function changePictures(
  shapes: readonly DvgShape[],
  change: (href: string) => Promise<string>,
): Promise<readonly DvgShape[]> {
  const changed = new Map<string, string>();
  for (const href of new Set(shapes.flatMap(picturesIn))) changed.set(href, await change(href));
  return shapes.map((shape) => withPictures(shape, (href) => changed.get(href) ?? href));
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
