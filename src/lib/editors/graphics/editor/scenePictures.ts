import type { DvgShape, TableCell, TextSpan } from '@dovrane/engines/graphics/scene/shapes.ts';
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

/** One after the other, also those among the letters of texts and tables. */
async function changePictures(
  shapes: readonly DvgShape[],
  change: (href: string) => Promise<string>,
): Promise<readonly DvgShape[]> {
  const changeSpans = async <Of extends { spans?: TextSpan[] | undefined }>(
    of: Of,
  ): Promise<Of> => {
    if (!of.spans?.some(({ embed }) => embed)) return of;
    const spans: TextSpan[] = [];
    for (const span of of.spans) {
      spans.push(span.embed ? { ...span, embed: await change(span.embed) } : span);
    }
    return { ...of, spans };
  };
  const changed: DvgShape[] = [];
  for (const shape of shapes) {
    if (shape.kind === 'image') changed.push({ ...shape, href: await change(shape.href) });
    else if (shape.kind === 'text') changed.push(await changeSpans(shape));
    else if (shape.kind === 'table' && shape.cells) {
      const cells: TableCell[][] = [];
      for (const row of shape.cells) {
        const inRow: TableCell[] = [];
        for (const cell of row) inRow.push(await changeSpans(cell));
        cells.push(inRow);
      }
      changed.push({ ...shape, cells });
    } else changed.push(shape);
  }
  return changed;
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
