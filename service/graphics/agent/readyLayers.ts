import { layerPath } from '#lib/editors/graphics/channels.ts';
import type { ActingCall } from '../../area/tool.ts';
import type { ArtifactFile } from '../../artifacts/artifacts.ts';
import { keepContent } from '../../common/contents.ts';
import { readyPictures } from '../../documents/readyPictures.ts';
import type { LooseShape } from './editDrawing.ts';

/** Pictures of the conversation that an agent puts on a board. */
export interface ReadyLayers {
  /** By the paths that the agent names. */
  files: ReadonlyMap<string, ArtifactFile>;
  /** What to tell of those that are not there. */
  missing: readonly string[];
}

const pathOf = ({ kind, href }: LooseShape) =>
  (kind === undefined || kind === 'image') && typeof href === 'string' ? href : undefined;

/** A path that a drawing has already stays as it is. */
const isPlaced = (path: string) => /^(current\/|data:)/.test(path);

export async function layersFor(
  { service, run }: ActingCall,
  shapes: readonly LooseShape[],
): Promise<ReadyLayers> {
  const paths = [...new Set(shapes.flatMap((shape) => pathOf(shape) ?? []))].filter(
    (path) => !isPlaced(path),
  );
  const pictures = await readyPictures(service, run, paths);
  const files = new Map(
    Array.from(pictures, ([path, { bytes, type }]) => {
      const sha256 = keepContent(service, bytes);
      const file = { path: layerPath(sha256, `image/${type}`), sha256, size: bytes.length };
      return [path, file];
    }),
  );
  const missing = paths.filter((path) => !files.has(path));
  return {
    files,
    missing: missing.map((path) => `There is no picture “${path}” in the conversation.`),
  };
}

/** The shapes with the places that their pictures have beside the drawing. */
export const placeLayers = (shapes: readonly LooseShape[], { files }: ReadyLayers): LooseShape[] =>
  shapes.map((shape) => {
    const file = files.get(pathOf(shape) ?? '');
    return file ? { ...shape, href: file.path } : shape;
  });
