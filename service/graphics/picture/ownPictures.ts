import { withPictures } from '@dovrane/engines/graphics/scene/picturesIn.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { isSafeRelativePath } from '#lib/bridge/wire/assetPaths.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import type { ReadFile } from '../../area/artifactExport.ts';
import type { ArtifactFile } from '../../artifacts/artifacts.ts';

export interface OwnPicture {
  type: string;
  bytes: Uint8Array;
}

/**
 * A picture that a drawing names: a file of the same artefact, or one that the drawing holds itself. Somebody else may
 * have written the name, so it opens nothing beside these, here or on the web.
 */
export function ownPicture(
  href: string,
  files: readonly ArtifactFile[],
  read: ReadFile,
): OwnPicture | undefined {
  const held = /^data:(image\/[\w.+-]+);base64,/i.exec(href);
  if (held) {
    const [start, type = ''] = held;
    return { type, bytes: Buffer.from(href.slice(start.length), 'base64') };
  }
  const file = isSafeRelativePath(href) ? files.find(({ path }) => path === href) : undefined;
  const type = file && sentTypeOf(file.path);
  const bytes = type?.startsWith('image/') ? file && read(file) : undefined;
  return type && bytes ? { type, bytes } : undefined;
}

/** A shape with the pictures among its letters; one that is not there leaves its place empty. */
export const withOwnPictures = (
  shape: DvgShape,
  files: readonly ArtifactFile[],
  read: ReadFile,
): DvgShape =>
  withPictures(shape, (href) => {
    const picture = ownPicture(href, files, read);
    return picture ? dataUrlOf(picture) : href;
  });

export const dataUrlOf = ({ type, bytes }: OwnPicture) =>
  `data:${type};base64,${Buffer.from(bytes).toString('base64')}`;
