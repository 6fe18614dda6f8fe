import { readContent } from '../common/contents.ts';
import { loadSharp } from '../common/sharp.ts';
import type { Service } from '../common/service.ts';
import { findFile, type Workspace } from '../threads/threadFiles.ts';

/** A picture as every office program shows it. */
export interface Picture {
  bytes: Uint8Array;
  type: 'png' | 'jpeg';
  /** In pixels, as it is looked at. */
  width: number;
  height: number;
}

/** Sharp in print across the whole text. */
const WIDEST = 1_900;
/** Drawings are painted finer than the pixels that they count. */
const FINER = 2;
const USUAL_DENSITY = 72;

/** Pictures of the conversation by their paths, as a document can hold them; whatever is no picture is left out. */
export async function readyPictures(
  service: Service,
  workspace: Workspace,
  paths: readonly string[],
): Promise<Map<string, Picture>> {
  const pictures = new Map<string, Picture>();
  for (const path of new Set(paths)) {
    const file = findFile(service, workspace, path);
    const bytes = file && readContent(service, file.sha256);
    const picture = bytes && (await readyPicture(bytes));
    if (picture) pictures.set(path, picture);
  }
  return pictures;
}

/** Undefined for what is no picture. */
export async function readyPicture(bytes: Buffer): Promise<Picture | undefined> {
  const sharp = await loadSharp();
  try {
    const source = sharp(bytes, { density: USUAL_DENSITY * FINER });
    const { format } = await source.metadata();
    const type = format === 'jpeg' ? 'jpeg' : 'png';
    const { data, info } = await source
      .autoOrient()
      .resize({ width: WIDEST, withoutEnlargement: true })
      .toFormat(type)
      .toBuffer({ resolveWithObject: true });
    const scale = format === 'svg' ? FINER : 1;
    return { bytes: data, type, width: info.width / scale, height: info.height / scale };
  } catch {
    // Whatever the library says of broken bytes: it is no picture.
    return undefined;
  }
}
